#include "engine/core/SceneObject.h"
#include "foundation/EventManager.h"
#include "screen/LavastonePayment.h"

#include <gtest/gtest.h>

namespace
{
struct Buyer : Component
{
    void Ask(int price)
    {
        payment.Ask(*this, price, [this] { heard += "paid "; }, [this] { heard += "refused "; });
    }
    LavastonePayment payment;
    std::string heard;
};

struct Cashier : Component
{
    void Awake() override { EventManager::Cloud::CurrencyTransactionRequest.Subscribe(this, &Cashier::Hear); }
    void Hear(const std::string&, int price) { prices.push_back(price); }
    std::vector<int> prices;
};

void Answer(bool success) { EventManager::Cloud::OnCurrencyTransactionResponse("LS", success, 0); }
}

TEST(Payments, EachBuyerHearsItsOwnAnswer)
{
    const Cashier& cashier = SceneObject::Create("Cashier").Add<Cashier>();
    Buyer& first = SceneObject::Create("First").Add<Buyer>();
    Buyer& second = SceneObject::Create("Second").Add<Buyer>();
    Buyer& third = SceneObject::Create("Third").Add<Buyer>();
    first.Ask(10);
    first.Ask(10); // a second tap
    second.Ask(20);
    third.Ask(30);
    EXPECT_EQ(cashier.prices, std::vector{10}) << "an answer doesn't say whose it is";
    Answer(false);
    EXPECT_EQ(first.heard + second.heard + third.heard, "refused ");
    // The answer to somebody who is gone pays for nobody else.
    second.Object().Destroy();
    Answer(true);
    EXPECT_EQ(third.heard, "");
    Answer(true);
    EXPECT_EQ(third.heard, "paid ");
    EXPECT_EQ(cashier.prices, (std::vector{10, 20, 30}));
    Answer(true);
    EXPECT_EQ(first.heard + third.heard, "refused paid ") << "nobody had asked";
}
