/*
 * Fills one reusable window with a title, a text and up to four buttons, and reports the index of
 * the tapped button to the caller's action. The Show variants differ in their buttons and all end
 * in Show. A tap goes from DrawContent to ButtonTapped, which answers once and then lets Leave
 * close the window.
 */
#include "devtools/toolkit/AlertWindow.h"

#include "devtools/toolkit/Controls.h"
#include "foundation/DebugTool.h"

namespace Scopix
{
REGISTER_COMPONENT(AlertWindow);

void AlertWindow::ShowYesNo(const std::string& title, const std::string& message, bool blocker, CloseAction onClose, AlertType type, Vector2 size)
{
    Show(title, message, blocker, {"Yes", "No"}, std::move(onClose), type, size);
}

void AlertWindow::ShowConfirmCancel(const std::string& title, const std::string& message, bool blocker, CloseAction onClose, AlertType type, Vector2 size)
{
    Show(title, message, blocker, {"Confirm", "Cancel"}, std::move(onClose), type, size);
}

void AlertWindow::ShowAlert(const std::string& title, const std::string& message, bool blocker, CloseAction onClose, AlertType type, Vector2 size)
{
    Show(title, message, blocker, {"Okay"}, std::move(onClose), type, size);
}

void AlertWindow::ShowBlocker(const std::string& title, const std::string& message, bool blocker, CloseAction onClose, AlertType type, Vector2 size)
{
    Show(title, message, blocker, {}, std::move(onClose), type, size);
}

void AlertWindow::Show(const std::string& title, const std::string& message, bool blocker, const std::vector<std::string>& buttons, CloseAction onClose,
    AlertType type, Vector2 size)
{
    constexpr size_t mostButtons = 4;
    constexpr float largestSide = 768;
    // Too many buttons leave the window just as it was, and the new action is not kept.
    if (buttons.size() > mostButtons)
        return DebugTool::LogError("Trying to display more buttons than we've designed!\nAdd more to the alert pop prefab.");
    SetTitle(title);
    // Each side is capped by itself: 900 by 128 becomes 768 by 128.
    SetSize({std::min(largestSide, size.x), std::min(largestSide, size.y)});
    m_type = type;
    m_message = message;
    m_buttons = buttons;
    m_onCloseAction = std::move(onClose);
    // A new question also ends a Leave that still waits from the last one.
    m_isAnswered = false;
    SetShowing(true);
    CenterWindow();
    BringToFocus();
    if (blocker)
        ForceAttention(true);
}

void AlertWindow::ButtonTapped(int button)
{
    // Taps on a hidden window or after the first answer are dropped. The action is copied before
    // its call, since it may call Show, which replaces m_onCloseAction.
    if (!Showing() || std::exchange(m_isAnswered, true))
        return;
    // The answer may show this window again with another question.
    if (const CloseAction action = m_onCloseAction)
        action(button);
    StartRoutine(Leave());
}

// What is answered while it still opens closes when it is open.
Routine AlertWindow::Leave()
{
    while (m_isAnswered && Showing())
    {
        // SetShowing does nothing while an animation runs, so it is tried again in each frame.
        SetShowing(false);
        co_await NextFrame();
    }
}

void AlertWindow::DrawContent()
{
    {
        constexpr float roomForButtons = 30;
        const Controls::List message("Message", {0, m_buttons.empty() ? 0 : -roomForButtons});
        if (m_type == AlertType::FreeScroll)
            Controls::Text(m_message);
        else
            Controls::Paragraph(m_message, m_type == AlertType::NoScroll);
    }
    // A copy, because a tap may lead to Show, which replaces m_buttons during the loop.
    const std::vector<std::string> buttons = m_buttons;
    for (size_t i = 0; i < buttons.size(); ++i)
    {
        if (i > 0)
            Controls::SameLine();
        if (Controls::Button(buttons[i]))
            ButtonTapped(static_cast<int>(i));
    }
}
}
