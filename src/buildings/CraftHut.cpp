/*
 * Leads the hut from waiting for plans through repair to use, which a root can still block.
 * InteractWithObject() checks readiness and fitness, then passes the villager to repair work or,
 * in a usable hut, to SendOut(), which offers things to carry. Touching takes a separate way to
 * the crafting menus. Changes are passed on to the trade boat and the science board, so that they
 * follow the state of the hut.
 */
#include "buildings/CraftHut.h"

#include "buildings/CraftingBuildingMenu.h"
#include "buildings/CraftingMenu.h"
#include "buildings/CraftingVillagerMenu.h"
#include "buildings/Docks.h"
#include "buildings/ScienceBoard.h"
#include "buildings/TradeBoat.h"
#include "data/GameSettings.h"
#include "data/ObjectProperties.h"
#include "engine/core/SceneObject.h"
#include "engine/ui/OptionalParts.h"
#include "foundation/Utils.h"
#include "nature/AppleTreeCraft.h"
#include "persistence/GameSaveFlags.h"
#include "persistence/GameSaveInventory.h"
#include "presentation/TutorialController.h"
#include "puzzles/KrakenStatue.h"
#include "survival/AfflictionController.h"
#include "villagers/People.h"
#include "villagers/PeopleAtWork.h"
#include "world/Island.h"
#include "world/IslandExtension.h"
#include "world/Taking.h"

REGISTER_COMPONENT(CraftHut);

using Tutorial::TutorialController;

std::span<const Field> CraftHut::Fields()
{
    static constexpr Field fields[] = {
        BASE_FIELDS(RepairSite),
        FIELD(CraftHut, "scienceBoard", scienceBoard),
        FIELD(CraftHut, "tree", tree),
        FIELD(CraftHut, "tradeBoat", tradeBoat),
        FIELD(CraftHut, "docks", docks),
        FIELD(CraftHut, "windmill", windmill),
    };
    return fields;
}

// ---- State

bool CraftHut::HasPlans() const
{
    // Without a science board there are no plans, and an unfixed hut stays closed to workers.
    return scienceBoard && scienceBoard->GetCraftHutPlansCompleted();
}

bool CraftHut::IsBlockedByRoot() const
{
    // Without a tree nothing blocks the hut.
    return tree && tree->HasRoot();
}

bool CraftHut::CanBeUsed() const
{
    return IsFixed() && !IsBlockedByRoot();
}

void CraftHut::OnSaveLoaded()
{
    RepairSite::OnSaveLoaded();
    AwaitVillagers();
}

void CraftHut::HandleVillagersReady()
{
    UpdateState();
    if (scienceBoard)
        scienceBoard->UpdateState();
}

void CraftHut::UpdateState()
{
    RepairSite::UpdateState();
    SetShown(windmill, CanBeUsed());
    if (tradeBoat)
        tradeBoat->UpdateState();
}

void CraftHut::HandleFixed(Villager*, bool)
{
    // A repair that ends while the root is still there does not trigger this flag here.
    if (!IsBlockedByRoot())
        GameSave::TriggerOnce("CraftingHutFixed");
    // Docks that need no more wood get their flag here too, which covers docks finished before the
    // hut.
    if (docks && docks->GetWoodNeededToFix() <= 0)
        GameSave::TriggerOnce("DockFixed");
    if (scienceBoard)
        scienceBoard->UpdateState();
}

// ---- Villagers

bool CraftHut::MeetsRequirement(Villager* villager, std::string& failure, bool defaultTrue)
{
    failure.clear();
    // With nobody to test, the caller's default is the answer.
    if (!villager)
        return defaultTrue;
    if (!IsFit(*villager, failure, Hands::Any))
        return false;
    // Skill matters only for the repair; a fixed hut asks no more than fitness.
    if (!IsFixed() && SkillOf(villager, SkillType::construction) < GameSettings::traineeSkillLevel)
        return Refuse(villager, failure, "constructionSkill", "eSayNotEnoughConstructionSkill");
    return defaultTrue;
}

// Whoever comes thinks of what is still missing.
bool CraftHut::IsReadyFor(Villager* villager) const
{
    std::string failure;
    // The root counts only after the repair and the plans only before it: for a fixed hut the
    // condition below is true even without a science board.
    if (IsFixed() && IsBlockedByRoot())
        return Refuse(villager, failure, "root", "craftHutPower");
    return AsksNoPlansOf(villager, IsFixed() || HasPlans());
}

// When readiness fails, the base class is not asked, so the thought about the missing thing
// stands.
bool CraftHut::Welcomes(Villager* villager) { return IsReadyFor(villager) && RepairSite::Welcomes(villager); }

bool CraftHut::InteractWithObject(Vector3 sourcePosition, InteractiveObject* other, bool userInteraction)
{
    Villager* villager = AsVillager(other);
    if (!villager)
        return false;
    const KrakenStatue* kraken = IslandExtension::GetTargetType<KrakenStatue>();
    // This comes before the refusals, so even a visitor who is turned away triggers the flag,
    // provided that the tutorial is running and the kraken has oil or burning oil.
    if (TutorialController::TutorialActive("CraftingItem") && kraken && (kraken->GetHasOil() || kraken->GetOilFire()))
        GameSave::TriggerOnce("OilKrakenUsed");

    std::string failure;
    if (!IsReadyFor(villager) || !MeetsRequirement(villager, failure, true))
        return false;
    if (CanBeUsed())
    {
        // A usable hut has no work of its own, so the base class is left out and the result is
        // false.
        SendOut(villager);
        return false;
    }
    // Only an unfixed hut gets this far: a fixed one is either usable or has been refused because
    // of its root.
    SettleAt(villager, Identifier());
    return RepairSite::InteractWithObject(sourcePosition, other, userInteraction);
}

namespace
{
// What is wanted, is used up, and can simply be fetched.
const char* WhyNothingOfUse(Villager* villager)
{
    // The order decides: if water and fire are both out of stock and both have errands, the text
    // for water wins. An item in stock, or one without errands for this villager, is passed over.
    constexpr std::pair<const char*, const char*> found[] = {{"water_resource", "craftHutNoWater"}, {"fire_resource", "craftHutNoEmber"}};
    for (const auto& [item, text] : found)
        if (GameSave::GetItemCount(item) == 0 && !Island::GetErrands(item, villager).empty())
            return text;
    return "craftHutNoItem";
}
}

// With something that it can bring to where it is needed.
void CraftHut::SendOut(Villager* villager)
{
    // Closed first, so that the bowls do not stay open beside the villager's menu.
    CraftingBuildingMenu::ForceHide();
    // One useful resource is enough to open the menu and end the search. The villager complains
    // only after the whole inventory has been tried.
    for (const auto& item : GameSave::InventoryItemsOfType("resource"))
        if (CraftingVillagerMenu::IsOfUse(item->id, villager))
        {
            Think(villager, "Crafting_Villager_Title");
            return CraftingVillagerMenu::ShowCrafting(villager);
        }
    Think(villager, WhyNothingOfUse(villager));
    TellThought(villager);
    ShowBubble(villager, "bad_action");
}

std::span<const Taking> CraftHut::Takings() const
{
    // The only condition is the finished repair, without regard to stock. Store() adds one of
    // whatever was brought.
    static constexpr Taking rows[] = {
        Takes<&CraftHut::IsFixed, &CraftHut::Store>("firefly_resource"),
        Takes<&CraftHut::IsFixed, &CraftHut::Store>("softpot_resource"),
    };
    return rows;
}

void CraftHut::Store(const std::string& item) { GameSave::GainItem(item, "resource", 1); }

bool CraftHut::MeetsCraftedObjectRequirement(Villager* villager, const std::string& item, std::string&)
{
    // Nothing but the dry spell is accepted, and when somebody is already at the hut, only from
    // the first villager there.
    if (item != "dryspell_resource" || (VillagerInteractingCount() > 0 && VillagerInteractingWith(0) != villager))
        return false;
    // Starts at -1 so that a value nobody has written cannot pass for 0, the only one that is
    // accepted.
    int isRaining = -1;
    return AfflictionController::GetAfflictionState("AcidRain", "dryspell active", isRaining) && isRaining == 0;
}

// ---- Touch

void CraftHut::TouchStart(GameInputControl* handler)
{
    // Destruction and repair are left to the base class; the menus below are for a fixed hut.
    if (DestroyedFromAffliction || !IsFixed())
        return RepairSite::TouchStart(handler);
    if (IsBlockedByRoot())
        Report(Utils::Localize("craftHutPower"));
    else if (!CraftingBuildingMenu::CheckOpen() && !TutorialController::TutorialActive("CraftingItem"))
    {
        // The menu keeps the touch.
        return WhenTapped([this] {
            // Asked at the tap, so the tutorial's state at that moment decides. During CraftingHut
            // the tap leads straight to the crafting menu, past the bowls.
            if (TutorialController::TutorialActive("CraftingHut"))
                CraftingMenu::ShowCrafting();
            else
                CraftingBuildingMenu::ShowCrafting(this);
        });
    }
    // Reached when the root blocks the hut, when the bowls are already open or when the
    // CraftingItem tutorial is running.
    InteractiveObject::TouchStart(handler);
}
