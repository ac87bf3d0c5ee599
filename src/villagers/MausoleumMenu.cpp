// The menu of the graves; Reincarnation.cpp brings somebody back.
#include "villagers/MausoleumMenu.h"

#include "engine/animation/StateMachine.h"
#include "engine/text/PlainText.h"
#include "engine/time/Time.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/OptionalParts.h"
#include "foundation/RandomController.h"
#include "foundation/Utils.h"
#include "liveops/AnalyticSystem.h"
#include "persistence/GameSaveVillagers.h"
#include "screen/MenuController.h"
#include "screen/PageDots.h"
#include "survival/SurvivalGameDefinition.h"
#include "villagers/DeceasedVillager.h"
#include "villagers/SkillTitle.h"

REGISTER_COMPONENT(MausoleumMenu);

namespace
{
// The layer of the state machine whose "Opening" and "Closing" states belong to the preview.
constexpr int previewLayer = 1;

// A label the template lacks is skipped. A hidden one keeps its old text, which is written anew
// before it shows again.
void ShowSkill(const Ref<Label>& label, bool shown, SkillType skill, int value)
{
    if (!label)
        return;
    label->Object().SetActive(shown);
    if (shown)
        label->SetText(SkillTitle(skill, value));
}
}

std::span<const Field> MausoleumMenu::Fields()
{
    static constexpr Field fields[] = {
        BASE_FIELDS(MenuBase),
        FIELD(MausoleumMenu, "grid", m_gridHolder),
        FIELD(MausoleumMenu, "columns", m_xCount),
        FIELD(MausoleumMenu, "rows", m_yCount),
        FIELD(MausoleumMenu, "noGraves", m_noGraves),
        FIELD(MausoleumMenu, "pages", m_pages),
        FIELD(MausoleumMenu, "preview", m_deceasedPreview),
        FIELD(MausoleumMenu, "preferredSkill", m_deceasedPreferredSkill),
        FIELD(MausoleumMenu, "highestSkill", m_deceasedHighestSkill),
        FIELD(MausoleumMenu, "age", m_deceasedAge),
        FIELD(MausoleumMenu, "death", m_deceasedDeath),
        FIELD(MausoleumMenu, "reincarnate", m_reincarnateButton),
        FIELD(MausoleumMenu, "reincarnationInfo", m_reincarnationInfo),
        FIELD(MausoleumMenu, "candleLights", m_candleLights),
    };
    return fields;
}

std::span<const Operation> MausoleumMenu::Operations()
{
    static constexpr Operation operations[] = {
        BASE_OPERATIONS(MenuBase),
        OPERATION(MausoleumMenu, ReincarnateShown),
        OPERATION(MausoleumMenu, HandleClose),
    };
    return operations;
}

void MausoleumMenu::ShowMausoleum()
{
    MenuController::Show("MausoleumMenu");
}

// Does nothing while the menu is closed: Showing reads the graves anew at the next opening.
void MausoleumMenu::UpdateGrid()
{
    if (!s_instance || !s_instance->Object().IsActive())
        return;
    s_instance->TakeGraves();
    s_instance->SetupPages();
}

// ---- Coming and going

void MausoleumMenu::OnAwake()
{
    s_instance = this;
    if (m_pages)
        m_pages->Turned.Subscribe(this, &MausoleumMenu::ShowPage);
}

void MausoleumMenu::Showing(const MenuParameters&)
{
    TakeGraves();
    SetupPages();
}

void MausoleumMenu::Hiding(bool stillQueued)
{
    if (!stillQueued)
        AnalyticSystem::ReportEvent("HFSG.UI.MAUSOLEUM_CLOSED");
    m_entries.Clear();
}

// Closes one level at a time: first the preview of a grave, and the menu itself on the next press.
// Presses during the opening or closing of the preview are dropped, so that one hasty double tap
// does not do both. The back button comes here too.
void MausoleumMenu::HandleClose()
{
    StateMachine& animator = *MyAnimator();
    if (animator.IsInState("Opening", previewLayer) || animator.IsInState("Closing", previewLayer))
        return;
    if (animator.GetBool("Preview"))
        animator.SetBool("Preview", false);
    else
        Hide();
}

// Each candle flickers by itself.
void MausoleumMenu::Update()
{
    // Unscaled time keeps the candles burning at the same pace when the game runs faster or stands
    // still.
    m_flickerTime -= Time::UnscaledDeltaTime();
    if (m_flickerTime > 0)
        return;
    // One timer serves all candles, but each draws its own brightness below, so they do not
    // flicker alike.
    m_flickerTime = RandomController::GetFloat(0.1f, 0.025f);
    for (const Ref<Image>& light : m_candleLights)
        if (light)
            light->colour.a = RandomController::GetFloat(1, 0.7f);
}

// ---- Pages

void MausoleumMenu::TakeGraves()
{
    m_tombStones = GameSave::TombStones().GetObjects();
    // The latest death comes first. The sort is stable, so graves with the same date keep the
    // order of the save and do not change places between two openings.
    std::stable_sort(m_tombStones.begin(), m_tombStones.end(), [](const auto& a, const auto& b) { return a->deathDate > b->deathDate; });
    SetShown(m_noGraves, m_tombStones.empty());
}

void MausoleumMenu::SetupPages()
{
    const int perPage = m_xCount * m_yCount;
    // Rounded up, so a last page that is partly filled counts too: with 4 by 2 places, 9 graves
    // give (9 + 7) / 8 = 2 pages, 8 give 1, and none gives 0.
    if (m_pages)
        m_pages->SetPages((static_cast<int>(m_tombStones.size()) + perPage - 1) / perPage);
    ShowPage();
}

void MausoleumMenu::ShowPage()
{
    const size_t perPage = static_cast<size_t>(m_xCount * m_yCount);
    // Pages count from 0. With 8 places, page 1 begins at grave 8; if there are 9 graves, its
    // first place holds that one and the other seven stay free. Without page dots the first page
    // is all that shows.
    const size_t first = m_pages ? static_cast<size_t>(m_pages->Page()) * perPage : 0;
    m_entries.Show(m_gridHolder, "DeceasedVillager", perPage, [&](DeceasedVillager& entry, size_t place) {
        // Places past the last grave get null, which Setup turns into a free place, so the grid
        // always has its full number of entries.
        const auto tomb = first + place < m_tombStones.size() ? m_tombStones[first + place] : nullptr;
        entry.Setup(tomb, this);
        entry.Object().name = tomb ? tomb->name : "Free place";
    });
}

// ---- One grave

void MausoleumMenu::HandleVillagerTapped(const std::shared_ptr<TombStoneSave>& tomb)
{
    if (!tomb || MyAnimator()->GetBool("Preview"))
        return;
    MyAnimator()->SetBool("Preview", true);
    UpdateDeceasedInfo(tomb);
}

void MausoleumMenu::UpdateDeceasedInfo(const std::shared_ptr<TombStoneSave>& tomb)
{
    // Comes before the check for null, so that an absent tomb empties the preview instead of
    // leaving the last villager in it.
    if (m_deceasedPreview)
        m_deceasedPreview->Setup(tomb, this);
    if (!tomb)
        return;
    for (const Ref<SceneObject>& part : {m_reincarnateButton, m_reincarnationInfo})
        SetShown(part, !SurvivalStartingState::IsReincarnationDisabled());
    const SkillSet& skills = tomb->skills;
    const SkillType best = skills.MaxSkillType();
    // The preferred skill shows only when it differs from the best one. Somebody who preferred
    // farming and was best at it gets a single line, the highest skill.
    ShowSkill(m_deceasedPreferredSkill, skills.preferedSkill != SkillType::none && skills.preferedSkill != best, skills.preferedSkill,
        skills.PrefferedSkillValue());
    ShowSkill(m_deceasedHighestSkill, best != SkillType::none, best, skills.MaxSkillValue());
    // The cast drops the fraction: 63.9 years read as 63.
    SetText(m_deceasedAge, std::to_string(static_cast<int>(tomb->Age())));
    SetText(m_deceasedDeath, CauseOfDeath(tomb->causeOfDeath));
}

// Looks for a text in three steps: the table, then the general sickness text for an illness the
// table lacks, then the recorded cause itself if it is a known text key. Whatever is left counts
// as a natural disaster.
std::string MausoleumMenu::CauseOfDeath(const std::string& cause)
{
    static constexpr std::pair<std::string_view, const char*> texts[] = {
        {"starving", "Death_Starved"},
        {"notenoughfood", "Death_NotEnoughFood"},
        {"workinjury", "Death_WorkInjury"},
        {"old", "Death_Old"},
        // What somebody fell ill of
        {"frog", "Death_Frog"},
        {"frogpickup", "Death_Frog"},
        {"snake", "Death_Snake"},
        {"berries", "Death_Berries"},
    };
    const std::string word = ToLower(cause);
    // An illness is recorded as "sick" and what it came from.
    const bool wasIll = word.starts_with("sick");
    // Cuts off the four letters of "sick": "SickFrog" becomes "sickfrog", then "frog", and finds
    // Death_Frog. A plain "sick" leaves nothing, matches no row and falls through to
    // Death_Sickness.
    const std::string_view origin = std::string_view(word).substr(wasIll ? 4 : 0);
    for (const auto& [known, text] : texts)
        if (origin == known)
            return Utils::Localize(text);
    if (wasIll)
        return Utils::Localize("Death_Sickness");
    // Asks with the cause as it was recorded, not in lower case, since it serves as the key.
    return Utils::Localize(Utils::CanLocalize(cause) ? cause : "Death_NaturalDisaster");
}
