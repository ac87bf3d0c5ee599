/*
 * Shows one flying squirrel at a time and lets the player rename it. ShowInfoMenu hands over only
 * an identifier; Showing looks the squirrel up and Setup fills the menu from it, as it also does
 * when Page steps through the active squirrels. Setup stores the squirrel in m_selected before it
 * calls ShowName and ShowGrowth, which read it without a check of their own.
 */
#include "screen/FlyingSquirrelMenu.h"

#include "engine/figure/FigureRenderer.h"
#include "engine/ui/OptionalParts.h"
#include "engine/ui/TextField.h"
#include "foundation/RandomController.h"
#include "foundation/Utils.h"
#include "nature/FlyingSquirrel.h"
#include "screen/AlertPop.h"
#include "screen/MenuController.h"
#include "screen/ProgressBar.h"
#include "world/IslandExtension.h"

REGISTER_COMPONENT(FlyingSquirrelMenu);

namespace
{
using Maturity = FlyingSquirrel::Maturity;

std::string HungerText(int health)
{
    // Both sides of each limit count: 25 gives stage 0, 26 and 50 give 1, 51 and 75 give 2, and 76
    // gives 3.
    const int stage = health < 26 ? 0 : health <= 50 ? 1 : health < 76 ? 2 : 3;
    return Utils::Localize("FlyingSquirrelHungerStage_" + std::to_string(stage));
}

// The first that applies.
std::string StatusText(const FlyingSquirrel& squirrel)
{
    const FlyingSquirrel* mate = squirrel.GetMate();
    // The order decides: a sick squirrel is never shown as lonely or pregnant. Sick starts below
    // 25, so a health of exactly 25 has hunger stage 0 without being sick. A squirrel without a
    // mate skips both lines about the mate.
    const char* status = squirrel.GetHealth() < 25 ? "Sick"
        : mate && !mate->GetIsActive()             ? "Lonely"
        : mate && mate->IsPregnant()               ? "InLove"
        : squirrel.IsPregnant()                    ? "Pregnant"
        : squirrel.GetGrowth() > 0                 ? "Happy"
                                                   : "Hungry";
    return Utils::Localize(std::string("FlyingSquirrelStatus_") + status);
}
}

std::span<const Field> FlyingSquirrelMenu::Fields()
{
    static constexpr Field fields[] = {
        BASE_FIELDS(MenuBase),
        FIELD(FlyingSquirrelMenu, "figure", m_figure),
        FIELD(FlyingSquirrelMenu, "nickname", m_nameInput),
        FIELD(FlyingSquirrelMenu, "health", m_health),
        FIELD(FlyingSquirrelMenu, "status", m_status),
        FIELD(FlyingSquirrelMenu, "stage", m_type),
        FIELD(FlyingSquirrelMenu, "food", m_food),
        FIELD(FlyingSquirrelMenu, "tips", m_tips),
        FIELD(FlyingSquirrelMenu, "growth", m_growth),
        FIELD(FlyingSquirrelMenu, "female", m_characterGender),
        FIELD(FlyingSquirrelMenu, "fullyGrown", m_fullyGrown),
    };
    return fields;
}

std::span<const Operation> FlyingSquirrelMenu::Operations()
{
    static constexpr Operation operations[] = {
        BASE_OPERATIONS(MenuBase),
        OPERATION(FlyingSquirrelMenu, HandleNextSquirrel),
        OPERATION(FlyingSquirrelMenu, HandlePreviousSquirrel),
        OPERATION(FlyingSquirrelMenu, OnNameInput),
    };
    return operations;
}

void FlyingSquirrelMenu::ShowInfoMenu(const FlyingSquirrel& squirrel)
{
    MenuController::Show<FlyingSquirrelMenu>({.squirrel = squirrel.Identifier()});
}

void FlyingSquirrelMenu::Showing(const MenuParameters& parameters)
{
    if (const auto* given = Given<Parameters>(parameters))
        Setup(IslandExtension::GetTargetType<FlyingSquirrel>(given->squirrel));
}

void FlyingSquirrelMenu::Page(int step)
{
    std::vector<FlyingSquirrel*> all = IslandExtension::GetTargetsType<FlyingSquirrel>();
    std::erase_if(all, [](const FlyingSquirrel* squirrel) { return !squirrel->GetIsActive(); });
    if (all.empty())
        return Setup(nullptr);
    const auto count = static_cast<int>(all.size());
    // A squirrel that is not in the list, because it is inactive or none is selected, yields shown
    // == count.
    const auto shown = static_cast<int>(std::ranges::find(all, m_selected.Get()) - all.begin());
    // From one that has left, on to the first or back to the last.
    const int next = shown < count ? shown + step : !m_selected || step > 0 ? 0 : count - 1;
    // Adding count before the remainder keeps the index from going negative. With three squirrels,
    // back from 0 gives (-1 + 3) % 3 = 2, and on from 2 gives (3 + 3) % 3 = 0.
    Setup(all[static_cast<size_t>((next + count) % count)]);
}

void FlyingSquirrelMenu::Setup(FlyingSquirrel* squirrel)
{
    m_selected = squirrel;
    // Without a squirrel only the figure is hidden; the texts and the bar keep what they showed
    // before.
    SetShown(m_figure, squirrel != nullptr);
    if (!squirrel)
        return;
    if (m_figure)
    {
        // Dress returns the factor that goes with this squirrel's figure: 0.5 would give a scale
        // of 2.1.
        const float size = 4.2f * squirrel->Dress(*m_figure);
        m_figure->Object().SetLocalScale({size, size, 1});
        m_figure->clip = squirrel->IsSad() ? "sad" : "idle";
    }
    ShowName();
    ShowGrowth();
    SetText(m_health, HungerText(squirrel->GetHealth()));
    SetText(m_status, StatusText(*squirrel));
    SetText(m_food, std::to_string(squirrel->GetGrowth()));
    // Drawn anew on every call, so paging can change the tip as well.
    SetText(m_tips, Utils::Localize("FlyingSquirrelTip_" + std::to_string(RandomController::GetInt(6))));
    SetShown(m_characterGender, squirrel->GetIsFemale());
}

void FlyingSquirrelMenu::ShowGrowth()
{
    const Maturity stage = m_selected->GetMaturity();
    const bool isGrown = stage == Maturity::Adult;
    if (m_growth)
    {
        const auto needed = [](Maturity of) { return static_cast<float>(FlyingSquirrel::GetGrowthRequirementFor(of)); };
        // Adds 1 for every stage but the last, so the cast never goes beyond Adult.
        const Maturity next = static_cast<Maturity>(static_cast<int>(stage) + !isGrown);
        // The bar runs from what this stage required to what the next one requires, with the total
        // growth between them. For limits of 10 and 30, a growth of 20 stands halfway. An adult
        // has no next stage and gets a full bar from 0 to 1.
        m_growth->SetStartValue(isGrown ? 0 : needed(stage));
        m_growth->SetEndValue(isGrown ? 1 : needed(next));
        m_growth->SetValue(isGrown ? 1 : static_cast<float>(m_selected->GetGrowth()));
    }
    SetShown(m_fullyGrown, isGrown);
    constexpr const char* words[] = {"Baby", "Toddler", "Teen", "Adult"};
    // The stage's number is the index, so the words must stand in the order of the Maturity
    // values. Pregnant replaces the word for adults only.
    const char* word = isGrown && m_selected->IsPregnant() ? "Pregnant" : words[static_cast<int>(stage)];
    SetText(m_type, Utils::Localize(std::string("FlyingSquirrel_") + word));
}

// ---- The name

void FlyingSquirrelMenu::ShowName()
{
    // While this is set, OnNameInput ignores calls, so a name written here is not taken for one
    // the player typed.
    m_inputLock = true;
    if (m_nameInput)
        m_nameInput->SetText(m_selected->GetNickname().empty() ? Utils::Localize(m_selected->Identifier()) : m_selected->GetNickname());
    m_inputLock = false;
}

void FlyingSquirrelMenu::OnNameInput(const std::string& text)
{
    if (m_inputLock || !m_selected)
        return;
    // A refused text is not stored; the ShowName at the end puts the former name back into the
    // field. The default name is not stored either while there is no nickname, so such a squirrel
    // keeps following the translation of its identifier.
    if (Utils::PossiblyContainsBadWords(text))
        AlertPop::ShowAlert("badWord", "AP_BadNameSquirrel_Title", "AP_BadNameSquirrel_Msg");
    else if (text != Utils::Localize(m_selected->Identifier()) || !m_selected->GetNickname().empty())
        m_selected->SetNickname(text);
    ShowName();
}
