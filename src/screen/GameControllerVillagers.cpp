// The first people of a new village.
#include "data/GameSettings.h"
#include "engine/text/PlainText.h"
#include "foundation/RandomController.h"
#include "foundation/Utils.h"
#include "liveops/AnalyticSystem.h"
#include "liveops/GameSwrveBridge.h"
#include "persistence/GameSaveFlags.h"
#include "persistence/GameSaveProfile.h"
#include "persistence/GameSaveVillagers.h"
#include "persistence/SaveController.h"
#include "persistence/VillagerNaming.h"
#include "presentation/tutorial/TutorialProgress.h"
#include "presentation/TutorialController.h"
#include "screen/AlertPop.h"
#include "screen/GameController.h"
#include "survival/AfflictionController.h"
#include "villagers/VillagerManager.h"
#include "world/Island.h"

namespace
{
constexpr int youngest = 2, adult = 18, oldest = 30; // years; nobody is as old as the last

// "20", or "18-25" for any age from the first to below the second.
int ReadAge(const std::string& text)
{
    const std::vector<std::string> parts = SplitText(text, '-');
    // The upper bound comes first and is itself left out: "18-25" draws from 18 to 24. A part that
    // is not a number counts as 0.
    if (parts.size() == 2)
        return RandomController::GetInt(ParseWhole(parts[1]).value_or(0), ParseWhole(parts[0]).value_or(0));
    // A text with more than two parts, or one that is no number, gets a random age instead of
    // failing.
    const std::optional<int> age = parts.size() == 1 ? ParseWhole(text) : std::nullopt;
    return age ? *age : GameController::RandomAge();
}

// The -1 serves twice: PickStartVillagers takes it as a sign that a lone word is an age, and
// GenerateNewVillagerSave as a wish for a random gender.
int ReadGender(const std::string& word) { return word == "MALE" ? 0 : word == "FEMALE" ? 1 : -1; }
}

int GameController::RandomAge()
{
    // Gives 2 to 29, as the upper bound is left out.
    return RandomController::GetInt(oldest, youngest);
}

// Builds a record without storing it. Its id stays 0 until AddNewVillager gives it a free one, so
// anybody else who calls this has to see to the ids as well.
std::shared_ptr<VillagerSave> GameController::GenerateNewVillagerSave(int gender, int age)
{
    if (gender == -1)
        gender = RandomController::GetBool(0.5f) ? 0 : 1;
    auto villager = std::make_shared<VillagerSave>();
    villager->BeginLife(static_cast<float>(age));
    villager->gender = static_cast<VillagerGender>(gender);
    villager->name = VillagerNaming::Draw(villager->gender, VillagerNaming::DrawFamily());
    villager->id = 0;
    villager->audioTone = RandomController::GetInt(4);
    if (RandomController::GetInt(100) > GameSettings::chanceOfNaturalSkill)
    {
        // `none` is one of the six entries, so even here one draw in six ends without a talent.
        constexpr SkillType talents[] = {SkillType::none, SkillType::farming, SkillType::research, SkillType::construction,
            SkillType::healing, SkillType::crafting};
        const SkillType talent = talents[RandomController::GetInt(static_cast<int>(std::size(talents)))];
        if (talent != SkillType::none)
            villager->skills.Set(talent, RandomController::GetInt(GameSettings::chanceOfNaturalSkillLevel));
    }
    villager->SetNewLikesAndDislikes();
    return villager;
}

void GameController::AddNewVillager(int gender, int age, const std::string& skin)
{
    const auto villager = GenerateNewVillagerSave(gender, age);
    // One skin covers all five parts. An empty one leaves the record as it was generated.
    if (!skin.empty())
        villager->hairSkin = villager->headSkin = villager->torsoSkin = villager->hatSkin = villager->legSkin = skin;
    // The ids are asked for just before the record is stored, one villager at a time, so that each
    // request sees those added before.
    villager->id = GameSave::GetFreeVillagerID();
    villager->uniqueId = GameSave::GetFreeVillagerUniqueID();
    GameSave::Villagers().SetObject(villager);
}

// There are three ways to the first people: the player chooses them in a popup, the configuration
// lists them, or survival rules preset them. A configured list goes before the survival rules.
void GameController::PopulateNewVillage()
{
    const bool picked = GameSwrveBridge::islandGenericRes.autoPickVillagers;
    if (!picked && !VillageInPlay::IsSurvival())
        return ShowNewVillagerPopup();
    if (picked)
        PickStartVillagers();
    else
        PresetSurvivalVillagers();
    // The records have to be in the save by now, since this is where the roster is told to set up
    // its villagers.
    if (VillagerManager* roster = VillagerManager::Instance())
        roster->SetupVillagers(true, false);
    // A picked survival village gets neither the camera move nor the question. The tutorial
    // question comes only where the list was configured, outside survival and when tutorials were
    // not declined before.
    if (!picked)
        Island::PanCameraToLikelyObjet();
    else if (!VillageInPlay::IsSurvival() && !GameSave::HasTriggeredOnce("TutorialDisable"))
        AskForTutorial();
}

// "MALE_20-25,FEMALE,5": gender, age, or both.
void GameController::PickStartVillagers()
{
    // "MALE_20-25" gives a man of 20 to 24, "FEMALE" a woman of random age, and "5" a child of
    // five of either gender. An entry with more than two parts becomes a woman of random age.
    for (const std::string& entry : SplitText(GameSwrveBridge::islandGenericRes.startVillagers, ','))
    {
        const std::vector<std::string> parts = SplitText(entry, '_');
        const int gender = ReadGender(parts[0]);
        if (parts.size() == 2)
            AddNewVillager(gender, ReadAge(parts[1]));
        else if (parts.size() > 2)
            AddNewVillager(1, RandomAge());
        else if (gender >= 0)
            AddNewVillager(gender, RandomAge());
        else
            AddNewVillager(-1, ReadAge(entry));
    }
}

void GameController::PresetSurvivalVillagers()
{
    const int people = AfflictionController::PresetVillagerCount();
    // The fraction is cut off and the women get the rest: half of five people makes two men and
    // three women, so the total always fits.
    const int males = static_cast<int>(AfflictionController::MaleVillagerStart() * static_cast<float>(people));
    const std::string model = AfflictionController::VillagerModel();
    // AddNewVillager takes the empty text as a wish to keep the generated skins.
    const std::string skin = model == "Default" ? "" : model;
    for (const auto& [gender, count] : {std::pair{0, males}, std::pair{1, people - males}})
    {
        const int adults = static_cast<int>(AfflictionController::OverageVillagerStart() * static_cast<float>(count));
        // The adults come first, aged 18 to 29, and the others are 2 to 17. With a share of one
        // half and three people, 1.5 is cut to one adult and two younger ones.
        for (int i = 0; i < count; ++i)
            AddNewVillager(gender, i < adults ? RandomController::GetInt(oldest, adult) : RandomController::GetInt(adult, youngest), skin);
    }
}

// Whoever closed the game instead of answering is asked again.
bool GameController::OwesTutorialQuestion()
{
    // Each answer leaves its own mark in the save, so the question is open only while both are
    // missing.
    return !VillageInPlay::IsSurvival() && !GameSave::HasTriggeredOnce("TutorialDisable") && !GameSave::HasTriggeredOnce("TutorialEnable");
}

void GameController::AskForTutorial()
{
    // The answer comes after this method has returned, so the callback captures nothing and works
    // on static functions alone. Button 0 is the first of the two texts below.
    const auto answer = [](const std::string&, int button) {
        if (button == 0)
        {
            AnalyticSystem::ReportEvent("HFSG.GAME.TUTORIAL_ENABLE");
            Tutorial::BeginAnew();
            return GameSave::TriggerOnce("TutorialEnable"); // the first tutorial waits for it
        }
        // The report goes out before the tutorials are cleaned up and rewarded, so it lists those
        // completed up to the refusal.
        AnalyticSystem::ReportEvent("HFSG.GAME.TUTORIAL_DISABLE", "tutorialsCompletedLifetime",
            Utils::ArrayToStringList(GameSave::TutorialCompletedLifetime()));
        // The refusal is marked before the tutorials are cleaned up, and the forced save comes
        // last so that it holds the mark and the rewards together.
        GameSave::TriggerOnce("TutorialDisable");
        Tutorial::TutorialController::ForceCleanAll();
        Tutorial::TutorialController::ForceRewardAll();
        SaveController::ForceSave(true);
    };
    // The stem picks a pair of texts, for example "AP_TutorialAgain_Title" and
    // "AP_TutorialAgain_Msg" for a player who already knows the first tutorial.
    const std::string text = Tutorial::IsFirstKnown() ? "AP_TutorialAgain" : "AP_Tutorial";
    // Either answer is for good.
    AlertPop::Show({.id = "help", .title = text + "_Title", .message = text + "_Msg", .buttons = {"AP_Tutorial_Yes", "AP_No"},
        .kinds = {AlertPop::AnswerKind::Does, AlertPop::AnswerKind::Leaves}, .harmless = AlertPop::noAnswer, .onClose = answer});
}
