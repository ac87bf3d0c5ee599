#pragma once
#include "engine/core/Component.h"
#include "survival/ProfanityFilter.h"

class Button;
class TextField;

// Who comes to the survival villages for the first time says how leaderboards shall call them.
class EnterNamePopup final : public Component
{
public:
    void Awake() override;
    void OnEnable() override;
    void OnDisable() override { StopWaiting(); }
    void Validate(); // the button
    static std::span<const Field> Fields();
    static std::span<const Operation> Operations();

private:
    void SanitizeName(const std::string& text);
    void HandleEnded(const std::string& text);
    void AttemptNameChange(const std::string& name);
    void NameRejected(DisplayNameCheck::Validity reason);
    void HandleUsernameSetFailed() { NameRejected(DisplayNameCheck::Valid); }
    void StopWaiting();
    void HandleUsernameSetResponse(const std::string& name);
    Routine WaitForAnswer();

    RoutineHandle m_wait;
    Ref<TextField> m_nameInput;
    Ref<Button> m_confirmButton;
    Ref<SceneObject> m_tooLong; // says why no more letters come
};
