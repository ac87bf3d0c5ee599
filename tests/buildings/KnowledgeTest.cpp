#include "world/OpenVillage.h"

#include "buildings/TechHolder.h"
#include "liveops/GameSwrveBridge.h"

namespace
{
class Knowledge : public OpenVillage
{
protected:
    class Payments : public Component
    {
    public:
        void Awake() override { EventManager::Cloud::CurrencyTransactionRequest.Subscribe(this, &Payments::Hear); }
        void Hear(const std::string& currency, int amount) { asked += fmt::format("{}{} ", amount, currency); }
        std::string asked;
    };

    void SetUp() override
    {
        OpenVillage::SetUp();
        DataStorage::Technologies().farming = {10, 20};
        DataStorage::TechChapters().farming = {1, 2};
        card = Scenes::InstantiateFrom(Json::Parse(R"({"name":"card","components":[{"type":"TechHolder","skillType":"farming"}]})"))->Get<TechHolder>();
    }
    void TearDown() override
    {
        GameSwrveBridge::techMenuRes = {};
        OpenVillage::TearDown();
    }
    static int Level() { return GameSave::GetResearchState(SkillType::farming); }
    TechHolder* card = nullptr;
};
}

TEST_F(Knowledge, CostsTechPointsAndWaitsForItsChapter)
{
    GameSave::SetCurrency("TP", 9);
    card->HandleUpgradePressed();
    EXPECT_EQ(Level(), 0);
    GameSave::SetCurrency("TP", 35);
    card->HandleUpgradePressed();
    card->HandleUpgradePressed();
    EXPECT_EQ(Level(), 1) << "the second level belongs to the second chapter";
    GameSave::IslandGeneric().chapter = 2;
    card->HandleUpgradePressed();
    card->HandleUpgradePressed();
    EXPECT_EQ(Level(), 2);
    EXPECT_EQ(GameSave::GetCurrency("TP"), 5);
}

TEST_F(Knowledge, LavastonesPayOnceAndOnlyWhenTheBackendAgrees)
{
    auto& tuned = GameSwrveBridge::techMenuRes;
    tuned.isInit = tuned.isAvailable = true;
    tuned.tpTechCosts.farming = {100, 200};
    tuned.lavaTechCosts.farming = {3, 4};
    EXPECT_EQ(TechHolder::GetTechCost(SkillType::farming), 100);
    DataStorage::Technologies().breeding = {50};
    EXPECT_EQ(TechHolder::GetTechCost(SkillType::breeding), 50) << "what has no tuned price is not free";
    const Payments& payments = SceneObject::Create("Payments").Add<Payments>();
    GameSave::SetCurrency("LS", 5);
    card->HandleUpgradeLSPressed();
    card->HandleUpgradeLSPressed();
    EXPECT_EQ(payments.asked, "3LS ");
    EventManager::Cloud::OnCurrencyTransactionResponse("LS", false, 5);
    EXPECT_EQ(Level(), 0);
    card->HandleUpgradeLSPressed();
    EventManager::Cloud::OnCurrencyTransactionResponse("LS", true, 2);
    EventManager::Cloud::OnCurrencyTransactionResponse("LS", true, 2);
    EXPECT_EQ(Level(), 1) << "somebody else's payment raises nothing";
}
