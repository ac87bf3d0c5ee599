/*
 * Shows the level of one skill with the price of the next and sells it for TP or LS. Both ways of
 * paying are barred by IsMaxed and end in RaiseLevel, which raises the level, saves, reports,
 * redraws and leaves the congratulation to the ad's callback. The level lives in the save and is
 * read anew through Level() each time, so it matters whether a price or text is worked out before
 * or after the raise.
 */
#include "buildings/TechHolder.h"

#include "buildings/TechInfoPopup.h"
#include "buildings/TechStepsPopup.h"
#include "data/DataStorage.h"
#include "data/EnumConvert.h"
#include "engine/core/SceneObject.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/OptionalParts.h"
#include "foundation/events/CurrencyEvents.h"
#include "foundation/Utils.h"
#include "foundation/VillageInPlay.h"
#include "liveops/AnalyticSystem.h"
#include "liveops/GameSwrveBridge.h"
#include "liveops/VoskoAdSystem.h"
#include "persistence/GameSaveCrafting.h"
#include "persistence/GameSaveCurrencies.h"
#include "persistence/GameSaveFlags.h"
#include "persistence/GameSaveIsland.h"
#include "persistence/GameSaveResearch.h"
#include "persistence/SaveController.h"
#include "presentation/SoundController.h"
#include "screen/AlertPop.h"
#include "screen/PriceLook.h"
#include "screen/ProgressBar.h"
#include "store/Shortage.h"

REGISTER_COMPONENT(TechHolder);

std::span<const Field> TechHolder::Fields()
{
    static constexpr Field fields[] = {
        FIELD(TechHolder, "skillType", skillType),
        FIELD(TechHolder, "maxLevel", maxLevel),
        FIELD(TechHolder, "progressFill", progressFill),
        FIELD(TechHolder, "currentLevelText", currentLevelText),
        FIELD(TechHolder, "brings", brings),
        FIELD(TechHolder, "upgradeButton", upgradeButton),
        FIELD(TechHolder, "upgradeButtonCostText", upgradeButtonCostText),
        FIELD(TechHolder, "upgradeButtonTextActive", upgradeButtonTextActive),
        FIELD(TechHolder, "upgradeButtonTextDisable", upgradeButtonTextDisable),
        FIELD(TechHolder, "lavaUpgradeButton", lavaUpgradeButton),
        FIELD(TechHolder, "lavaUpgradeCostText", lavaUpgradeCostText),
        FIELD(TechHolder, "infoPop", infoPop),
        FIELD(TechHolder, "steps", steps),
    };
    return fields;
}

std::span<const Operation> TechHolder::Operations()
{
    static constexpr Operation operations[] = {
        OPERATION(TechHolder, HandleUpgradePressed),
        OPERATION(TechHolder, HandleUpgradeLSPressed),
        OPERATION(TechHolder, HandleAboutPressed),
    };
    return operations;
}

void TechHolder::Awake()
{
    EventManager::System::CurrencyUpdated.Subscribe(this, &TechHolder::HandleCurrencyUpdated);
}

// ---- Levels and prices

int TechHolder::GetTechCost(SkillType tech, int level)
{
    // The prices from afar don't know every skill.
    const TechSet& tuned = GameSwrveBridge::techMenuRes.tpTechCosts;
    // Tuned prices count only once they are initialised and list this skill; otherwise those of
    // DataStorage do. A negative level asks for the price at the level that the village has now.
    const TechSet& prices = GameSwrveBridge::techMenuRes.isInit && !tuned.Get(tech).empty() ? tuned : DataStorage::Technologies();
    return prices.GetRequiredTechForSkillLevel(tech, level < 0 ? GameSave::GetResearchState(tech) : level);
}

int TechHolder::LavastoneCost() const
{
    return GameSwrveBridge::techMenuRes.lavaTechCosts.GetRequiredTechForSkillLevel(skillType, Level());
}

bool TechHolder::TakesLavastones() const
{
    const auto& tuned = GameSwrveBridge::techMenuRes;
    return tuned.isInit && tuned.isAvailable && !tuned.lavaTechCosts.Get(skillType).empty() && !IsMaxed();
}

int TechHolder::Level() const
{
    return GameSave::GetResearchState(skillType);
}

// The level reached is also the index of the next one: at level 2 the third entry, chapters[2], is
// read. Nothing comes back when either the prices or the chapters run out, which callers take as
// the end of the skill.
std::optional<int> TechHolder::ChapterOfNextLevel() const
{
    const size_t level = static_cast<size_t>(Level());
    const std::vector<int>& chapters = DataStorage::TechChapters().Get(skillType);
    if (level >= DataStorage::Technologies().Get(skillType).size() || level >= chapters.size())
        return std::nullopt;
    return chapters[level];
}

// Also true when the next level merely waits for a later chapter, as when it needs chapter 3 and
// the village is in 2. UpdateCurrentState asks ChapterOfNextLevel again to tell the two cases
// apart.
bool TechHolder::IsMaxed() const
{
    const std::optional<int> chapter = ChapterOfNextLevel();
    // Survival villages learn all that they can pay for.
    return !chapter || (!VillageInPlay::IsSurvival() && GameSave::IslandGeneric().chapter < *chapter);
}

void TechHolder::UpdateCurrentState()
{
    const bool isOpen = !IsMaxed();
    SetText(currentLevelText, std::to_string(Level()));
    if (brings)
        brings->SetSprite(PictureOfNextLevel());
    SetText(lavaUpgradeCostText, Utils::NumberFormat(LavastoneCost()));
    SetShown(upgradeButtonTextActive, isOpen);
    SetShown(upgradeButtonTextDisable, !isOpen);
    const std::optional<int> chapter = ChapterOfNextLevel();
    if (Label* reason = !isOpen && upgradeButtonTextDisable ? upgradeButtonTextDisable->Object().Get<Label>() : nullptr)
        reason->SetText(chapter ? Utils::Localize("Tech_Later", {std::to_string(*chapter)}) : Utils::Localize("Tech_Maxed"));
    SetShown(lavaUpgradeButton, TakesLavastones());
    ShowPrice(isOpen);
    // With a maxLevel of 4, level 1 passes 0.25, a share of one and not of a hundred.
    if (progressFill)
        progressFill->SetPercent(static_cast<float>(Level()) / maxLevel);
}

void TechHolder::ShowPrice(bool isOpen)
{
    const int price = GetTechCost(skillType);
    SetText(upgradeButtonCostText, Utils::NumberFormat(price));
    // The button stays pressable when TP is short, so that a press can still reach Shortage::Tell.
    if (upgradeButton)
        upgradeButton->SetInteractable(isOpen);
    // A closed level counts as payable, since money is not what stops it.
    ShowPayable(upgradeButton.Get(), upgradeButtonCostText.Get(), !isOpen || GameSave::GetCurrency("TP") >= price);
}

void TechHolder::HandleCurrencyUpdated(const std::string& currency, int)
{
    // The subscription made in Awake can also reach a holder that is switched off, which has
    // nothing to redraw.
    if (currency == "TP" && IsActiveAndEnabled())
        ShowPrice(!IsMaxed());
}

// ---- Buying

void TechHolder::HandleUpgradePressed()
{
    const int price = GetTechCost(skillType);
    if (IsMaxed())
        return;
    if (GameSave::GetCurrency("TP") < price)
        return Shortage::Tell("TP", price);
    GameSave::UseCurrency("TP", price, "techlevelUpgrade");
    RaiseLevel("TP");
}

void TechHolder::HandleUpgradeLSPressed()
{
    if (!TakesLavastones())
        return;
    // The level is raised only from the callback, and the price for the shortage notice is fixed
    // at the press.
    m_payment.Ask(
        *this, LavastoneCost(), [this] { RaiseLevel("LS"); }, [price = LavastoneCost()] { Shortage::Tell("LS", price); });
}

void TechHolder::RaiseLevel(const std::string& currency)
{
    // Read before the raise because the lookup goes by Level(): on the way from 1 to 2 it must ask
    // at 1, while the report and the crafting call below work with 2.
    const int price = DataStorage::Technologies().GetRequiredTechForSkillLevel(skillType, Level());
    GameSave::IncreaseResearchState(skillType, 1);
    SaveController::ForceSave();
    ReportLevel(currency, price);
    UpdateCurrentState();
    if (skillType == SkillType::crafting)
        GameSave::RemoveCraftingAttemptForTechLevel(Level());
    // The holder may be gone when the callback runs, so it keeps a Ref and asks that first.
    VoskoAdSystem::PlayAdPassive("ADC007", [self = Ref<TechHolder>(this)](bool) {
        if (self)
            self->HandleUpgradePurchased();
    });
}

void TechHolder::ReportLevel(const std::string& currency, int price) const
{
    const std::string name = EnumConvert::ToStringName(skillType);
    // The raise has already happened, so a first purchase, from 0 to 1, is reported as 2.
    const std::string level = std::to_string(Level() + 1); // as players count
    AnalyticSystem::ReportEvent("HFSG.ECONOMY.UPGRADE_TECH_" + Utils::ToUpper(name) + "_" + level);
    AnalyticSystem::ReportUserData(name + "Level", level);
    AnalyticSystem::VirtualCurrencyPurchase("Tech_" + name + "_" + level, currency, price, 1);
    if (GameSave::MaxedResearchState() && !GameSave::HasTriggeredOnce("MaxTech"))
    {
        AnalyticSystem::ReportEvent("HFSG.TECH.ALL_TECH_UPGRADES_PURCHASED");
        GameSave::TriggerOnce("MaxTech");
    }
}

// ---- Telling

void TechHolder::HandleUpgradePurchased()
{
    // Takes the raised level as it is saved, without the 1 that ReportLevel adds: after a first
    // purchase the key ends in lvl_1.
    const std::string key = fmt::format("bought_tech_{}_lvl_{}", EnumConvert::ToStringName(skillType), Level());
    SoundController::PlayEffect("congrats");
    if (infoPop)
        infoPop->Show(Utils::Localize("bought_tech_title"), Utils::Localize(key), TechStepsPopup::PictureOf(skillType, Level()));
}

std::string TechHolder::PictureOfNextLevel() const
{
    // The last level has no next picture and keeps its own: with 3 levels, level 3 still asks for
    // 3.
    const int last = static_cast<int>(DataStorage::Technologies().Get(skillType).size());
    return TechStepsPopup::PictureOf(skillType, std::min(Level() + 1, last));
}

void TechHolder::HandleAboutPressed()
{
    if (steps)
        steps->Show(skillType);
}
