/*
 * Declares a window that asks a question and hands the tapped button to a callback. The text, the
 * buttons and the callback stay in the window until the next Show replaces them.
 */
#pragma once
#include "devtools/toolkit/FloatingWindow.h"

namespace Scopix
{
// Chooses how DrawContent lays out the message: FreeScroll keeps its lines and mark-up, the other
// two wrap it as plain text.
enum class AlertType
{
    NoScroll, // the text stands in the middle
    VerticalScroll,
    FreeScroll
};

// A question or a message to a developer. It can be shown again with another text; whoever made it destroys it.
class AlertWindow : public FloatingWindow
{
public:
    using CloseAction = std::function<void(int button)>;
    static constexpr Vector2 usualSize{240, 128};

    void ShowYesNo(const std::string& title, const std::string& message, bool blocker, CloseAction onClose, AlertType type, Vector2 size = usualSize);
    void ShowConfirmCancel(const std::string& title, const std::string& message, bool blocker, CloseAction onClose, AlertType type, Vector2 size = usualSize);
    void ShowAlert(const std::string& title, const std::string& message, bool blocker, CloseAction onClose, AlertType type, Vector2 size = usualSize);
    void ShowBlocker(const std::string& title, const std::string& message, bool blocker, CloseAction onClose, AlertType type, Vector2 size = usualSize);
    void Show(const std::string& title, const std::string& message, bool blocker, const std::vector<std::string>& buttons, CloseAction onClose,
        AlertType type, Vector2 size = usualSize);

    void SetMessage(const std::string& message) { m_message = message; }
    // The number counts from 0 in the order of the buttons, so for ShowYesNo "Yes" is 0 and "No"
    // is 1.
    void ButtonTapped(int button);

protected:
    void DrawContent() override;

private:
    Routine Leave();

    std::string m_message;
    std::vector<std::string> m_buttons;
    CloseAction m_onCloseAction;
    AlertType m_type = AlertType::NoScroll;
    // Set by the first tap and cleared by Show; while it is set further taps are ignored.
    bool m_isAnswered = false;
};
}
