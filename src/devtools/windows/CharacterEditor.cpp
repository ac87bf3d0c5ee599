/*
 * Shows a villager's record as editable fields and writes them back, or makes a new villager out
 * of them. Refresh fills the fields from m_currentSave and keeps a copy in m_shown; DrawContent
 * lets them be changed; WriteTo reads them again when Apply is called. In creation mode
 * m_currentSave is a record of its own that Create adds under new numbers, otherwise it is the
 * stored one and Change brings the edits into it. Until Apply, typing changes only the fields and
 * not the saved game.
 */
#include "devtools/windows/CharacterEditor.h"

#include "data/GameSettings.h"
#include "devtools/toolkit/Controls.h"
#include "foundation/GameScreen.h"
#include "foundation/GameSystem.h"
#include "persistence/GameSaveVillagers.h"
#include "persistence/GameSaveVillages.h"
#include "persistence/SaveController.h"
#include "villagers/VillagerManager.h"
#include "world/RecordEdits.h"

REGISTER_COMPONENT(CharacterEditor);

namespace
{
// Refresh, WriteTo and DrawContent all go through this table by index, so m_skills[i] belongs to
// row i and needs a place for each row.
constexpr std::pair<const char*, int SkillSet::*> skills[] = {{"Construction", &SkillSet::construction}, {"Parenting", &SkillSet::breeding},
    {"Healing", &SkillSet::healing}, {"Farming", &SkillSet::farming}, {"Research", &SkillSet::research}, {"Crafting", &SkillSet::crafting}};

// In the order of the numbers of the skills.
const std::vector<std::string>& SkillNames()
{
    // The chosen index is cast straight to SkillType, so moving a name here would make the editor
    // store another skill.
    static const std::vector<std::string> names{"none", "farming", "parenting", "research", "construction", "healing", "crafting"};
    return names;
}

std::vector<std::string> LikeNames()
{
    // Each name is put at the place of its value, because ShowLikes and LikesOf cast between index
    // and VillagerLikes without a table. Negative values have no place in the list.
    std::vector<std::string> names(static_cast<size_t>(VillagerLikes::maxLikes));
    for (const EnumName& name : EnumNames<VillagerLikes>::Names())
        if (name.value >= 0)
            names[static_cast<size_t>(name.value)] = name.name;
    return names;
}

std::string YearsSince(VillageTime date)
{
    // A date that isn't set gives an empty text, and for the day of death WriteTo turns an emptied
    // field back into no date.
    return date.IsSet() ? fmt::format("{}", GameSystem::GetYearsSinceVillageDateTime(date)) : "";
}

std::string Trimmed(std::string text)
{
    // For a text of spaces alone the search finds nothing, and the limit makes the whole text go.
    // In the next line npos + 1 is then 0, which is valid for an empty text.
    text.erase(0, std::min(text.find_first_not_of(' '), text.size()));
    text.erase(text.find_last_not_of(' ') + 1);
    return text;
}

void ShowLikes(MultiSelectDropdown& shown, const std::vector<VillagerLikes>& likes)
{
    shown.options = LikeNames();
    // The choice of the villager shown before has to go first, since the loop only switches single
    // values.
    shown.ClearSelection();
    for (const VillagerLikes like : likes)
        shown.ToggleValue(static_cast<int>(like));
}

std::vector<VillagerLikes> LikesOf(const MultiSelectDropdown& shown)
{
    std::vector<VillagerLikes> likes;
    for (const int value : shown.values())
        likes.push_back(static_cast<VillagerLikes>(value));
    return likes;
}
}

void CharacterEditor::HandleOpening()
{
    // If the window is opened again while it is still in creation mode, what was typed stays.
    if (!m_creationMode)
        HandleCreationMode(true);
}

void CharacterEditor::Refresh()
{
    static const VillagerSave nobody = [] {
        VillagerSave save;
        save.gender = VillagerGender::male;
        return save;
    }();
    const VillagerSave& save = m_currentSave ? *m_currentSave : nobody;
    // A copy, because the stored record may change while the window is open. Change needs the
    // state that the fields started from.
    m_shown = std::make_shared<VillagerSave>(save);
    const std::string last = save.lastName();
    m_lastName = last;
    // The last name is cut off the end by its length: "Ann Miller" has 10 letters, less 6 leaves
    // "Ann ", trimmed to "Ann". The limit keeps the subtraction from going below zero when the
    // last name is longer than the whole.
    m_firstName = Trimmed(save.name.substr(0, save.name.size() - std::min(last.size(), save.name.size())));
    m_isMale = save.gender == VillagerGender::male;
    m_health = std::to_string(save.health);
    m_isSick = save.disease;
    m_predisposed = save.predisposed;
    ShowLikes(m_likes, save.likes);
    ShowLikes(m_dislikes, save.dislikes);
    m_age = {m_currentSave ? fmt::format("{}", save.preciseAge()) : "2"};
    m_died = {YearsSince(save.deathDay)};
    m_lastSaved = {m_currentSave ? fmt::format("{}", save.preciseLastAge()) : ""};
    m_impregnated = {m_currentSave ? YearsSince(save.impregnated) : "0"};
    m_childCount = std::to_string(save.twins);
    m_fathersSkill = static_cast<int>(save.fatherSkill);
    m_fathersLastName = save.fatherLastName;
    m_fathersSkillValue = m_currentSave ? std::to_string(save.fatherSkillValue) : "";
    m_isPregnant = save.isPregnant;
    for (size_t i = 0; i < std::size(skills); ++i)
        m_skills[i] = std::to_string(save.skills.*skills[i].second);
    m_prefers = static_cast<int>(save.skills.preferedSkill);
    m_necklace = save.necklace;
}

void CharacterEditor::WriteTo(VillagerSave& save)
{
    // A field that is empty or doesn't start with a number counts as 0.
    const auto number = [](const std::string& text) { return std::atoi(text.c_str()); };
    const auto yearsAgo = [](const Years& years) { return GameSystem::GetVillageDateTimeFromYears(years.Value()); };
    // The outer trim removes the space that remains when one of the two names is empty.
    save.name = Trimmed(Trimmed(m_firstName) + " " + Trimmed(m_lastName));
    save.gender = m_isMale ? VillagerGender::male : VillagerGender::female;
    save.health = number(m_health);
    save.disease = m_isSick;
    save.predisposed = m_predisposed;
    save.likes = LikesOf(m_likes);
    save.dislikes = LikesOf(m_dislikes);
    // Dates are written only if their field was touched. The fields show years counted back from
    // the moment of Refresh, so writing them back untouched would shift each date by the time
    // passed since. Taking the flag back keeps the next Apply from writing the date again. The
    // birth day has to come first, as lastProcessed is counted from it.
    if (std::exchange(m_age.updated, false))
        save.birthDay = yearsAgo(m_age);
    if (std::exchange(m_died.updated, false))
        save.deathDay = m_died.text.empty() ? VillageTime() : yearsAgo(m_died);
    // The age that the villager had then, as it is shown.
    if (std::exchange(m_lastSaved.updated, false))
        save.lastProcessed = save.birthDay.AddSeconds(m_lastSaved.Value() * GameSettings::gameYearToRealSeconds);
    if (std::exchange(m_impregnated.updated, false))
        save.impregnated = yearsAgo(m_impregnated);
    save.twins = number(m_childCount);
    save.fatherSkill = static_cast<SkillType>(m_fathersSkill);
    save.fatherLastName = m_fathersLastName;
    save.fatherSkillValue = number(m_fathersSkillValue);
    save.isPregnant = m_isPregnant;
    for (size_t i = 0; i < std::size(skills); ++i)
        save.skills.*skills[i].second = number(m_skills[i]);
    save.skills.preferedSkill = static_cast<SkillType>(m_prefers);
    save.necklace = m_necklace;
}

void CharacterEditor::Apply()
{
    if (!m_currentSave)
        return;
    m_creationMode ? Create() : Change();
    SaveController::ForceSave();
}

// What else the villager has learned or suffered since the window showed it stays.
void CharacterEditor::Change()
{
    const auto& everybody = GameSave::Villagers().GetObjects();
    // Looks for the number and not the pointer, since the store may hold another object for the
    // same villager by now.
    const auto found = std::ranges::find(everybody, m_currentSave->uniqueId, &VillagerSave::uniqueId);
    // Who is gone stays so.
    if (found == everybody.end())
        return HandleCreationMode(false);
    m_currentSave = *found;
    // Starts from what was shown and not from the present record, so that the two differ only by
    // what the fields changed. If health was shown as 80 and left alone, it is 80 in both, and a
    // fall to 60 in the meantime doesn't look like an edit.
    VillagerSave edited = *m_shown;
    WriteTo(edited);
    RecordEdits::TakeEdits(VillagerSave::Fields(), m_currentSave.get(), m_shown.get(), &edited);
    GameSave::Villagers().SetObject(m_currentSave);
    // Also renews m_shown, so that the next Apply compares with the record as it is now.
    Refresh();
}

void CharacterEditor::Create()
{
    VillagerSave& save = *m_currentSave;
    // Writes straight into m_currentSave, which works because HandleCreationMode has made it a
    // separate record.
    WriteTo(save);
    save.id = GameSave::GetFreeVillagerID();
    // The record may have begun as a copy of another villager and would still carry that one's
    // number, by which Change finds its record.
    save.uniqueId = GameSave::GetFreeVillagerUniqueID();
    // Else the time since the first year would be caught up.
    if (!save.birthDay.IsSet())
        save.birthDay = GameSystem::GetVillageDateTimeFromYears(m_age.Value());
    if (!save.lastProcessed.IsSet())
        save.lastProcessed = GameSystem::GetVillageDateTime();
    GameSave::Villagers().SetObject(m_currentSave);
    const GameScreen* screen = GameSystem::ActiveGameControl();
    // Only a running game scene has villagers to set up; elsewhere it ends with the stored record.
    if (screen && screen->GameScene() == GameScenes::GAME && VillagerManager::Exists())
        VillagerManager::Instance()->SetupVillagers(false, false);
    // The next one is somebody else again.
    m_currentSave = std::make_shared<VillagerSave>(save);
}

void CharacterEditor::HandleCreationMode(bool on)
{
    const auto& everybody = GameSave::Villagers().GetObjects();
    // Without any villager there is nobody to edit, so creation mode stays on even when it is
    // switched off.
    m_creationMode = on || everybody.empty();
    // Switching on takes the villager shown as a pattern, but as a copy, so that Create can't
    // write into the stored one.
    if (on)
        m_currentSave = m_currentSave ? std::make_shared<VillagerSave>(*m_currentSave) : std::make_shared<VillagerSave>();
    else
        m_currentSave = everybody.empty() ? std::make_shared<VillagerSave>() : everybody.front();
    Refresh();
}

void CharacterEditor::ShowRecord(size_t index)
{
    // The index has to be within the list; both callers return early when it is empty.
    m_currentSave = GameSave::Villagers().GetObjects()[index];
    m_creationMode = false;
    Refresh();
}

void CharacterEditor::HandleNext()
{
    const auto& everybody = GameSave::Villagers().GetObjects();
    if (everybody.empty())
        return;
    const auto shown = std::find(everybody.begin(), everybody.end(), m_currentSave);
    // Pointers are compared, so the copy used in creation mode isn't found and the first villager
    // follows. Of three villagers the last has index 2; the next would be 3 and wraps to 0.
    const size_t index = !m_currentSave ? 1 : shown == everybody.end() ? 0 : static_cast<size_t>(shown - everybody.begin()) + 1;
    ShowRecord(index < everybody.size() ? index : 0);
}

void CharacterEditor::HandlePrevious()
{
    const auto& everybody = GameSave::Villagers().GetObjects();
    if (everybody.empty())
        return;
    const auto shown = std::find(everybody.begin(), everybody.end(), m_currentSave);
    // From the first villager, or from a record that isn't in the list, the way back leads to the
    // last.
    const bool isFirst = shown == everybody.end() || shown == everybody.begin();
    ShowRecord(isFirst ? everybody.size() - 1 : static_cast<size_t>(shown - everybody.begin()) - 1);
}

void CharacterEditor::MakePerfect()
{
    // Fills only the fields; the record gets the values with the next Apply.
    for (std::string& skill : m_skills)
        skill = "100";
}

void CharacterEditor::DrawYears(const char* label, Years& years)
{
    // The mark stays until WriteTo takes it, and without it a typed date would be ignored.
    if (Controls::Field(label, years.text, Controls::Content::Decimal))
        years.updated = true;
}

void CharacterEditor::DrawContent()
{
    using Controls::Content;
    // The record belongs to the village before. It is dropped first, since creation mode would
    // otherwise copy that villager into the new one.
    if (m_village.HasChanged())
    {
        m_currentSave = nullptr;
        HandleCreationMode(m_creationMode);
    }
    // The box changes a copy, because HandleCreationMode sets the mode itself and may keep it on.
    bool creates = m_creationMode;
    if (Controls::Check("Create", creates))
        HandleCreationMode(creates);
    Controls::SameLine();
    if (Controls::Button("Previous"))
        HandlePrevious();
    Controls::SameLine();
    if (Controls::Button("Next"))
        HandleNext();
    Controls::SameLine();
    if (Controls::Button("Perfect"))
        MakePerfect();
    Controls::SameLine();
    if (Controls::Button(m_creationMode ? "Create villager" : "Apply", GameSave::CurrentVillage() != nullptr))
        Apply();
    // Needs its name: it lives to the end of the method, while the fields are drawn, whereas an
    // unnamed object would be gone after this line.
    const Controls::List values("Villager");
    Controls::Text(fmt::format("ID: {}", m_currentSave ? std::to_string(m_currentSave->id) : "n/a"));
    Controls::Field("First name", m_firstName);
    Controls::Field("Last name", m_lastName);
    Controls::Check("Male", m_isMale);
    Controls::Field("Health", m_health, Content::Whole);
    Controls::SameLine();
    Controls::Check("Sick", m_isSick);
    Controls::Field("Predisposed", m_predisposed);
    m_likes.Draw("Likes");
    m_dislikes.Draw("Dislikes");
    DrawYears("Age", m_age);
    DrawYears("Died, years ago", m_died);
    DrawYears("Age when last saved", m_lastSaved);
    DrawYears("Impregnated, years ago", m_impregnated);
    Controls::Field("Children carried", m_childCount, Content::Whole);
    Controls::SameLine();
    Controls::Check("Pregnant", m_isPregnant);
    Controls::Choice("Father's skill", m_fathersSkill, SkillNames());
    Controls::Field("Father's skill value", m_fathersSkillValue, Content::Whole);
    Controls::Field("Father's last name", m_fathersLastName);
    for (size_t i = 0; i < std::size(skills); ++i)
        Controls::Field(skills[i].first, m_skills[i], Content::Whole);
    Controls::Choice("Prefers", m_prefers, SkillNames());
    Controls::Field("Necklace", m_necklace);
}
