/*
 * Types out the line of each new page and shows who speaks it. HandleNodeChanged parses the text
 * and starts Type, which uncovers letters by the time passed and sends EventItemTrigger as their
 * number reaches an item's position. Type and CancelTypeWritterEffect both end in Finish, so the
 * rest of the text and the items left over come out either way.
 */
#include "presentation/cutscene/DialogueController.h"

#include "engine/core/SceneObject.h"
#include "engine/time/Time.h"
#include "engine/ui/Label.h"
#include "engine/ui/LayoutRect.h"
#include "foundation/DebugTool.h"
#include "foundation/Utils.h"
#include "presentation/cutscene/CharacterHolder.h"
#include "presentation/cutscene/CutsceneCharacterController.h"
#include "presentation/cutscene/NodeController.h"
#include "screen/LimitVisibleCharacters.h"

namespace Cutscene
{
REGISTER_COMPONENT(DialogueController);

namespace
{
constexpr float secondsPerLetter = 0.01f;
}

std::span<const Field> DialogueController::Fields()
{
    static constexpr Field fields[] = {
        FIELD(DialogueController, "text", m_text),
        FIELD(DialogueController, "letters", m_letters),
        FIELD(DialogueController, "speaker", m_speaker),
        FIELD(DialogueController, "speakerPlate", m_speakerPlate),
    };
    return fields;
}

void DialogueController::OnEnable()
{
    NodeController::NodeChanged.Subscribe(this, &DialogueController::HandleNodeChanged);
}

void DialogueController::OnDisable()
{
    NodeController::NodeChanged.Unsubscribe(this, &DialogueController::HandleNodeChanged);
}

void DialogueController::HandleNodeChanged(const NodeDefinition& node, bool)
{
    // First, since the old routine reads m_line and m_nextItem, which change below.
    m_typing.Stop();
    ShowSpeaker(node.dialogue.character);
    m_line = node.dialogue.id.empty() ? DialogueLine() : DialogueLine::Parse(Utils::Localize(node.dialogue.id));
    m_nextItem = 0;
    m_text->SetText(m_line.text);
    m_isTyping = true;
    // At speed 1, a line of 50 letters takes half a second.
    m_typing = StartRoutine(Type(node.dialogue.speed * secondsPerLetter * static_cast<float>(m_line.letters)));
}

void DialogueController::ShowSpeaker(const std::string& character)
{
    const CharacterDefinition* definition = CutsceneCharacterController::Definition(character);
    // An empty id just hides the plate; an unknown one hides it too, but is logged.
    if (!definition && !character.empty())
        DebugTool::LogError("Nobody knows the name of {}", character);
    m_speakerPlate->SetActive(definition != nullptr);
    if (definition)
        m_speaker->SetText(Utils::ArrayToStringList(definition->name, " "));
}

// The board with the name stands below who speaks, wherever on the page that is.
void DialogueController::LateUpdate()
{
    constexpr float margin = 26;
    const CharacterHolder* speaker = CutsceneCharacterController::GetCurrentCharacter();
    LayoutRect* plate = LayoutRect::On(*m_speakerPlate);
    const LayoutRect* panel = LayoutRect::On(Object());
    if (!speaker || !plate || !panel)
        return;
    const float middle = panel->ToLocal(speaker->Object().Position()).x - panel->Local().x;
    // With a panel 1000 wide and a plate 200 wide, the plate's left edge stays between 26 and 774.
    // On a panel too narrow for both margins, the max below keeps the clamp's bounds in order and
    // the left margin wins.
    const float furthest = panel->Size().x - plate->Size().x - margin;
    plate->SetAnchoredPosition({std::clamp(middle - plate->Size().x / 2, margin, std::max(furthest, margin)), plate->AnchoredPosition().y});
}

// The whole text is laid out from the start, so that no word jumps to the next line.
Routine DialogueController::Type(float seconds)
{
    m_letters->SetVisibleCharacterCount(0);
    // Whoever shows the things has to hear of the new page before the first of them.
    co_await NextFrame();
    const double start = Time::Running();
    // A line that takes no time skips the loop, and with it the division by zero, and goes
    // straight to Finish.
    for (double passed = 0; passed <= seconds && seconds > 0; passed = Time::Running() - start)
    {
        // Halfway through 41 letters, 20.5 is rounded up to 21. The last letter is held back for
        // Finish, so the text isn't whole while m_isTyping is still true.
        ShowLetters(std::min(static_cast<int>(std::ceil(passed / seconds * m_line.letters)), m_line.letters - 1));
        co_await NextFrame();
    }
    Finish();
}

void DialogueController::ShowLetters(int count)
{
    m_letters->SetVisibleCharacterCount(count);
    // Items have to be in order of position, as one further on holds up those behind it.
    // m_nextItem makes sure that each is sent once, even if several fall into one frame.
    while (m_nextItem < m_line.items.size() && m_line.items[m_nextItem].position <= count)
        EventItemTrigger(m_line.items[m_nextItem++].id);
}

void DialogueController::Finish()
{
    // Set before the last items go out, so whoever hears of them finds the typing over.
    m_isTyping = false;
    ShowLetters(std::numeric_limits<int>::max());
}

void DialogueController::CancelTypeWritterEffect()
{
    if (!TypeWritterEffectActive())
        return;
    // Without the stop, the routine would cover the letters again in the next frame.
    s_instance->m_typing.Stop();
    s_instance->Finish();
}
}
