/*
 * Lets three buyers ask a price each and answers their calls by hand, oldest first. Each buyer
 * writes down what its own payment tells it, so a mixed-up answer would show.
 */
#include "engine/core/SceneObject.h"
#include "screen/LavastonePayment.h"
#include "world/NewVillage.h"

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
}

TEST(Payments, EachBuyerHearsItsOwnAnswer)
{
    SceneObject::Create("Backend").Add<ClockOnly>();
    Buyer& first = SceneObject::Create("First").Add<Buyer>();
    Buyer& second = SceneObject::Create("Second").Add<Buyer>();
    Buyer& third = SceneObject::Create("Third").Add<Buyer>();
    first.Ask(10);
    first.Ask(10); // a second tap
    second.Ask(20);
    third.Ask(30);
    // Four requests make three calls, as the second tap adds none.
    ASSERT_EQ(ClockOnly::calls.size(), 3u);
    EXPECT_EQ(ClockOnly::calls[2].argument["amount"].AsInt(), 30);
    // An answer without a result is a refusal.
    ClockOnly::Answer();
    EXPECT_EQ(first.heard + second.heard + third.heard, "refused ");
    second.Object().Destroy();
    EXPECT_FALSE(ClockOnly::calls[0].asker.isThere()) << "the price of somebody who is gone would buy nothing";
    // This answers the call of the destroyed buyer, so the third still hears nothing.
    ClockOnly::Answer(Json());
    EXPECT_EQ(third.heard, "");
    ClockOnly::Answer(Json());
    EXPECT_EQ(first.heard + third.heard, "refused paid ");
}
