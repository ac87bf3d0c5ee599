/*
 * Asks for a name, cleans it while it is typed and sends it to the backend. The button and the
 * Enter key both lead to Validate, which either shows an alert or starts a request. From then on
 * m_wait marks the request as open until an answer, ten seconds of silence or the closing of the
 * popup calls StopWaiting. An accepted name is saved and the select menu is told.
 */
#include "survival/EnterNamePopup.h"

#include "engine/input/Input.h"
#include "engine/ui/Button.h"
#include "engine/ui/OptionalParts.h"
#include "engine/ui/TextField.h"
#include "foundation/events/LeaderboardEvents.h"
#include "persistence/GameSaveAccount.h"
#include "screen/AlertPop.h"
#include "survival/SurvivalSaveSelectMenu.h"

REGISTER_COMPONENT(EnterNamePopup);

std::span<const Field> EnterNamePopup::Fields()
{
    static constexpr Field fields[] = {FIELD(EnterNamePopup, "nameInput", m_nameInput), FIELD(EnterNamePopup, "confirmButton", m_confirmButton),
        FIELD(EnterNamePopup, "tooLong", m_tooLong)};
    return fields;
}

std::span<const Operation> EnterNamePopup::Operations()
{
    static constexpr Operation operations[] = {OPERATION(EnterNamePopup, Validate)};
    return operations;
}

void EnterNamePopup::Awake()
{
    if (!m_nameInput)
        return;
    m_nameInput->Changed.Subscribe(this, &EnterNamePopup::SanitizeName);
    m_nameInput->Ended.Subscribe(this, &EnterNamePopup::HandleEnded);
}

void EnterNamePopup::OnEnable()
{
    if (m_nameInput)
        m_nameInput->Select();
}

void EnterNamePopup::SanitizeName(const std::string& text)
{
    std::string clean = DisplayNameCheck::StripSpecialCharacters(text);
    // A text of exactly the greatest length leaves the hint as it is. The cut below produces just
    // that length, so a further call for the shortened text doesn't hide the hint at once.
    if (clean.size() != DisplayNameCheck::longest)
        SetShown(m_tooLong, clean.size() > DisplayNameCheck::longest);
    clean.resize(std::min(clean.size(), DisplayNameCheck::longest));
    // Writes back only what differs; otherwise a field that reports its own changes would call
    // this without end.
    if (clean != text && m_nameInput)
        m_nameInput->SetText(clean);
}

// Whoever clicks elsewhere ends it too, perhaps on the cross.
void EnterNamePopup::HandleEnded(const std::string&)
{
    // Losing the focus alone must not send a name, so the key has to have gone down as well.
    if (Input::WentDown(Key::Enter))
        Validate();
}

void EnterNamePopup::Validate()
{
    // A second press while an answer is due would subscribe and send again.
    if (!m_nameInput || m_wait.IsRunning())
        return;
    const std::string name = m_nameInput->Text();
    if (const DisplayNameCheck::Validity validity = DisplayNameCheck::CheckNameValidity(name); validity != DisplayNameCheck::Valid)
        NameRejected(validity);
    else
        AttemptNameChange(name);
}

void EnterNamePopup::AttemptNameChange(const std::string& name)
{
    if (m_confirmButton)
        m_confirmButton->SetInteractable(false);
    m_wait = StartRoutine(WaitForAnswer());
    // Subscribed before the request goes out, so that an answer given during the call isn't
    // missed.
    EventManager::Cloud::UsernameSetResponse.Subscribe(this, &EnterNamePopup::HandleUsernameSetResponse);
    EventManager::Cloud::UsernameSetFailed.Subscribe(this, &EnterNamePopup::HandleUsernameSetFailed);
    EventManager::Cloud::OnUsernameSetRequest(name);
}

// Also called when nothing was sent, by OnDisable and for names that fail the check here. Once it
// has run, a late answer no longer reaches this popup.
void EnterNamePopup::StopWaiting()
{
    EventManager::Cloud::UsernameSetResponse.Unsubscribe(this, &EnterNamePopup::HandleUsernameSetResponse);
    EventManager::Cloud::UsernameSetFailed.Unsubscribe(this, &EnterNamePopup::HandleUsernameSetFailed);
    m_wait.Stop();
    if (m_confirmButton)
        m_confirmButton->SetInteractable(true);
}

Routine EnterNamePopup::WaitForAnswer()
{
    co_await RealSeconds(10);
    HandleUsernameSetFailed();
}

// A name that is fine by itself was refused by the backend, or has no answer.
void EnterNamePopup::NameRejected(DisplayNameCheck::Validity reason)
{
    StopWaiting();
    constexpr const char* reasons[] = {"AP_Survival_Name_Refused", "AP_Survival_Name_Short", "AP_Survival_Name_Long", "AP_Survival_Name_Profane"};
    // The reason is the index, so the texts have to stand in the order of the enumeration. Valid
    // picks the first one, which is how HandleUsernameSetFailed reports a refusal or silence.
    AlertPop::ShowAlert("failed", "AP_Survival_Name_Title", reasons[reason]);
}

void EnterNamePopup::HandleUsernameSetResponse(const std::string& name)
{
    StopWaiting();
    GameSave::SetUsername(name);
    SurvivalSaveSelectMenu::UsernameSetComplete();
}
