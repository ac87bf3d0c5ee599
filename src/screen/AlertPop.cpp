/*
 * Runs one modal dialog on behalf of many askers. The static forms of a request fill in an
 * AlertQueue, and show() displays it, queues it, or lets it push the showing alert back to the
 * head of the queue. Display copies the request into currentAlert, from which the buttons, the
 * harmless answer and the closing are then worked out. An answer goes through ButtonTap, which
 * closes the dialog before it tells the asker, and closing brings up the next waiting alert at
 * once. Until a dialog has become the instance, the static requests have no effect.
 */
#include "screen/AlertPop.h"

#include "engine/driver/Driver.h"
#include "engine/text/PlainText.h"
#include "engine/time/Time.h"
#include "engine/ui/Image.h"
#include "engine/ui/InterfaceEvents.h"
#include "engine/ui/Label.h"
#include "engine/ui/Layout.h"
#include "engine/ui/OptionalParts.h"
#include "foundation/DebugTool.h"
#include "foundation/events/AlertEvents.h"
#include "foundation/Utils.h"
#include "liveops/AnalyticSystem.h"
#include "presentation/EffectsController.h"
#include "screen/GameController.h"

REGISTER_COMPONENT(AlertPop);

namespace
{
constexpr int widestWindow = 1000;
constexpr int border = 48, buttonWidth = 220, betweenButtons = 20;

// Room for every answer in its full size.
int WidthOf(const AlertPop::AlertQueue& alert)
{
    const int answers = static_cast<int>(alert.buttons.size());
    // Two answers need 2 * 48 + 2 * 240 - 20 = 556, so a window of 600 keeps its width. Three need
    // 796 and widen it; four would need 1036 and are held at 1000.
    return std::min(widestWindow, std::max(alert.width, 2 * border + answers * (buttonWidth + betweenButtons) - betweenButtons));
}

constexpr double secondsAfterClosing = 1;

// In the order of AnswerKind.
constexpr struct
{
    const char* picture;
    Colour text;
} buttonLooks[] = {
    {"ui_button_green", Colour::White()},
    {"ui_button_sand", {0.29f, 0.18f, 0.106f, 1}},
    {"ui_button_coral", Colour::White()},
    {"ui_button_teal", Colour::White()},
};

// Text that starts with "AP_" is taken as a key and looked up; other text appears just as the
// caller passed it.
std::string Translated(const std::string& text)
{
    return text.starts_with("AP_") ? Utils::Localize(text) : text;
}

void SetOff(int fireworks)
{
    if (fireworks == AlertPop::NoFireworks)
        return;
    const char* effect = fireworks == AlertPop::LavastoneFireworks ? "FW_Lavastone" : "FW_Techpoint";
    for (const float x : {-400.0f, 400.0f})
        EffectsController::Spawn(effect, {x, 0, 1});
}
}

// What the driver knows of the dialog.
struct AlertWords
{
    static std::string Showing(std::string_view)
    {
        const AlertPop* dialog = AlertPop::s_instance.Get();
        return dialog && dialog->m_isShowing ? dialog->currentAlert.id : "none";
    }
    static SceneObject* FindButton(std::string_view name)
    {
        constexpr std::string_view prefix = "alertbutton:";
        const AlertPop* dialog = AlertPop::s_instance.Get();
        if (!name.starts_with(prefix) || !dialog || !dialog->m_isShowing)
            return nullptr;
        // "alertbutton:1" gives 1, the second button. Text that is no number gives 0, and a
        // negative number turns into a huge size_t, which the range check below rejects.
        const size_t number = static_cast<size_t>(std::atoi(std::string(name.substr(prefix.size())).c_str()));
        if (number >= dialog->currentAlert.buttons.size())
            return nullptr;
        return &dialog->m_buttonList[number]->Object();
    }
    // The initialiser itself registers both functions with the driver, so nobody has to call
    // anything. It sits in a friend struct because both functions read private members of the
    // dialog.
    [[maybe_unused]] static inline const bool told = Driver::Answer("alert", Showing) && Driver::Find(FindButton);
};

std::span<const Field> AlertPop::Fields()
{
    static constexpr Field fields[] = {
        FIELD(AlertPop, "buttons", m_buttonList),
        FIELD(AlertPop, "buttonTexts", m_buttonTexts),
        FIELD(AlertPop, "title", m_textTitle),
        FIELD(AlertPop, "message", m_textMessage),
        FIELD(AlertPop, "window", m_window),
        FIELD(AlertPop, "alertIcon", m_alertIcon),
        FIELD(AlertPop, "trophyIcon", m_trophyIcon),
        FIELD(AlertPop, "cross", m_cross),
        FIELD(AlertPop, "cup", m_cup),
        FIELD(AlertPop, "present", m_present),
        FIELD(AlertPop, "thumbnail", m_afflictionThumbnail),
    };
    return fields;
}

std::span<const Operation> AlertPop::Operations()
{
    static constexpr Operation operations[] = {OPERATION(AlertPop, ButtonTap), OPERATION(AlertPop, TapCross)};
    return operations;
}

void AlertPop::Awake()
{
    BecomeInstance();
}

void AlertPop::BecomeInstance()
{
    // The first dialog stays the instance. The early return also matters when Awake comes after
    // show(): without it, InternalHide would close the alert that is already up.
    if (s_instance)
        return;
    s_instance = this;
    InternalHide();
}

void AlertPop::Destroy()
{
    if (s_instance)
        s_instance->Object().Destroy();
}

// ---- The forms of a request

void AlertPop::ShowAlert(const std::string& id, const std::string& title, const std::string& message, CloseAction onClose, bool priority, int width)
{
    Show({.id = id, .title = title, .message = message, .width = width, .buttons = {"AP_Okay"}, .onClose = std::move(onClose)}, priority);
}

void AlertPop::ShowYesNo(const std::string& id, const std::string& title, const std::string& message, const std::string& yes, CloseAction onClose,
    bool priority, int width)
{
    Show({.id = id, .title = title, .message = message, .width = width, .buttons = {yes, "AP_No"}, .onClose = std::move(onClose)}, priority);
}

void AlertPop::ShowBlocker(const std::string& id, const std::string& title, const std::string& message, CloseAction onClose, bool priority, int width)
{
    Show({.id = id, .title = title, .message = message, .width = width, .onClose = std::move(onClose)}, priority);
}

void AlertPop::ShowCatastropheStart(const std::string& id, const std::string& title, const std::string& message, const std::string& thumbnail,
    CloseAction onClose, bool priority, int width)
{
    ShowCatastropheEnd(id, title, message, thumbnail, false, std::move(onClose), priority, width);
}

void AlertPop::ShowCatastropheEnd(const std::string& id, const std::string& title, const std::string& message, const std::string& thumbnail,
    bool fireworks, CloseAction onClose, bool priority, int width)
{
    if (s_instance)
        s_instance->show({.id = id,
                             .title = title,
                             .message = message,
                             .width = width,
                             .buttons = {"AP_Okay"},
                             .onClose = std::move(onClose),
                             .showAlertIcon = true,
                             .thumbnail = thumbnail,
                             .fireworks = fireworks ? TechpointFireworks : NoFireworks},
            priority);
}

void AlertPop::ShowTrophyWon(const std::string& id, const std::string& title, const std::string& message, CloseAction onClose,
    const std::string& thumbnail, bool priority, int width)
{
    // Checked here although Show checks too, so that the event is reported only when there is a
    // dialog to take the alert.
    if (!s_instance)
        return;
    AnalyticSystem::ReportEvent("HFSG.GAME.SURVIVAL.GOLD_RANK_REACHED");
    Show({.id = id,
             .title = title,
             .message = message,
             .width = width,
             .buttons = {"AP_Okay"},
             .onClose = std::move(onClose),
             .thumbnail = thumbnail,
             .showTrophy = true,
             .fireworks = LavastoneFireworks},
        priority);
}

void AlertPop::Show(AlertQueue alert, bool priority)
{
    if (s_instance)
        s_instance->show(std::move(alert), priority);
}

// ---- Showing

bool AlertPop::HasButtonsFor(const AlertQueue& alert) const
{
    if (alert.buttons.size() <= m_buttonList.size())
        return true;
    DebugTool::LogError("Trying to display more buttons than we've designed! The dialog has {} of {}", m_buttonList.size(), alert.buttons.size());
    return false;
}

void AlertPop::show(AlertQueue alert, bool priority)
{
    BecomeInstance();
    // An alert with too many buttons is dropped here and its onClose never runs. Whatever gets
    // past this point can index m_buttonList by answer number.
    if (!HasButtonsFor(alert))
        return;
    // Who shows a notice without buttons closes it, too.
    alert.outlivesVillage |= alert.buttons.empty() || !GameController::Exists() || !GameController::Instance()->Active();
    if (m_isShowing && !priority)
    {
        m_alertQueue.push_back(std::move(alert));
        return;
    }
    // Only a priority alert gets this far while another shows. With A showing and B waiting, a
    // priority C makes the queue A, B and is displayed itself; A returns as soon as C closes.
    if (m_isShowing)
        m_alertQueue.insert(m_alertQueue.begin(), currentAlert);
    else if (!m_alertQueue.empty())
    {
        m_alertQueue.insert(priority ? m_alertQueue.begin() : m_alertQueue.end(), std::move(alert));
        return ShowNext();
    }
    Display(alert);
}

void AlertPop::ShowNext()
{
    if (m_isShowing || m_alertQueue.empty())
        return;
    // Moved into a local before the erase, because a reference into the vector would not survive
    // it, nor a listener that queues another alert during Display.
    const AlertQueue next = std::move(m_alertQueue.front());
    m_alertQueue.erase(m_alertQueue.begin());
    Display(next);
}

void AlertPop::Display(const AlertQueue& alert)
{
    // The pictures of a celebration belong to its first appearance.
    currentAlert = alert;
    // Cleared only in the stored copy. The icons and fireworks below are taken from the parameter,
    // so they appear now, but not again when this alert comes back after a priority one.
    currentAlert.showTrophy = false;
    currentAlert.fireworks = NoFireworks;
    m_closedAt = -1;
    m_isShowing = true;

    SetText(m_textTitle, Translated(alert.title));
    SetText(m_textMessage, Translated(alert.message));
    if (m_window)
        m_window->SetSize(LayoutRect::Axis::Horizontal, static_cast<float>(WidthOf(alert)));
    ShowIcons(alert);
    ShowButtons();
    SetOff(alert.fireworks);
    Object().SetActive(true);
    EventManager::System::OnAlertPopShowing(alert.id);
    if (m_window)
        Layout::RebuildNow(m_window->Object());
    // The harmless answer starts out selected. If there is none, the selection is cleared, so that
    // no answer is preselected when the player has to decide.
    InterfaceEvents::Select(HarmlessAnswer() < 0 ? nullptr : &m_buttonList[static_cast<size_t>(HarmlessAnswer())]->Object());
}

int AlertPop::HarmlessAnswer() const
{
    const int answers = static_cast<int>(currentAlert.buttons.size());
    // lastAnswer stands for the final button: index 1 of two, and -1 when there are no buttons,
    // which again means no harmless answer. Other negative values also become -1, so callers need
    // only test for below zero.
    return currentAlert.harmless == lastAnswer ? answers - 1 : std::max(currentAlert.harmless, -1);
}

void AlertPop::ShowIcons(const AlertQueue& alert)
{
    const std::string& thumbnail = alert.thumbnail;
    // The thumbnail replaces the alert icon only if it names an existing sprite and is not
    // "default"; otherwise the icon is shown. A trophy alert sends its thumbnail to m_present
    // instead.
    const bool hasPicture = alert.showAlertIcon && ToLower(thumbnail) != "default" && Sprite::Exists(thumbnail);
    SetShown(m_alertIcon, alert.showAlertIcon && !hasPicture);
    SetShown(m_trophyIcon, alert.showTrophy);
    if (m_cup)
        m_cup->SetSprite(alert.trophy);
    if (m_present)
        m_present->ShowSprite(alert.showTrophy ? thumbnail : "");
    if (m_afflictionThumbnail)
        m_afflictionThumbnail->ShowSprite(hasPicture ? thumbnail : "");
}

AlertPop::AnswerKind AlertPop::KindOf(size_t answer) const
{
    // Kinds given by the asker win, and the list may be shorter than the buttons. For the rest,
    // the harmless answer of a question is Leaves and the others are Does; a lone button is no
    // question and is Does.
    if (answer < currentAlert.kinds.size())
        return currentAlert.kinds[answer];
    const bool isQuestion = currentAlert.buttons.size() > 1;
    return isQuestion && static_cast<int>(answer) == HarmlessAnswer() ? AnswerKind::Leaves : AnswerKind::Does;
}

void AlertPop::ShowButtons()
{
    const std::vector<std::string>& texts = currentAlert.buttons;
    for (size_t i = 0; i < m_buttonList.size(); ++i)
    {
        // The dialog has a fixed set of buttons, and those beyond the answers are switched off.
        // Label i belongs to button i, so both lists must keep the same order.
        m_buttonList[i]->Object().SetActive(i < texts.size());
        if (i >= texts.size())
            continue;
        m_buttonTexts[i]->SetText(Translated(texts[i]));
        const auto& look = buttonLooks[static_cast<size_t>(KindOf(i))];
        m_buttonList[i]->Object().Get<Image>()->SetSprite(look.picture);
        m_buttonTexts[i]->colour = look.text;
    }
    SetShown(m_cross, HarmlessAnswer() >= 0);
}

// ---- Closing

void AlertPop::InternalHide()
{
    // The order counts: ShowNext does nothing while m_isShowing is set, and Display switches the
    // object on and resets m_closedAt, which the lines above would undo if they came later.
    m_isShowing = false;
    m_closedAt = Time::Running();
    Object().SetActive(false);
    ShowNext();
}

// Closing this way runs no onClose and sends no dismissal; only ButtonTap does that.
void AlertPop::Hide(const std::string& id)
{
    if (!s_instance)
        return;
    AlertPop& self = *s_instance;
    // A waiting notice without buttons would come up now, with nobody left to close it.
    std::erase_if(self.m_alertQueue, [&id](const AlertQueue& waiting) { return waiting.id == id && waiting.buttons.empty(); });
    if (self.m_isShowing && self.currentAlert.id == id)
        self.InternalHide();
    std::erase_if(self.m_alertQueue, [&id](const AlertQueue& waiting) { return waiting.id == id; });
}

void AlertPop::Hide()
{
    if (s_instance)
        s_instance->InternalHide();
}

void AlertPop::EndWithVillage()
{
    if (!s_instance)
        return;
    // The queue is cleared first, because InternalHide shows the next waiting alert at once and
    // could otherwise bring up one that should end with the village.
    std::erase_if(s_instance->m_alertQueue, [](const AlertQueue& waiting) { return !waiting.outlivesVillage; });
    if (s_instance->m_isShowing && !s_instance->currentAlert.outlivesVillage)
        s_instance->InternalHide();
}

bool AlertPop::GiveHarmlessAnswer()
{
    if (!s_instance || !s_instance->m_isShowing)
        return false;
    // Goes through ButtonTap, so the asker hears of it as if the button had been tapped. An alert
    // without a harmless answer stays up, yet the result is still true.
    if (const int answer = s_instance->HarmlessAnswer(); answer >= 0)
        s_instance->ButtonTap(answer);
    return true;
}

bool AlertPop::IsShowing()
{
    if (!s_instance)
        return false;
    const double closedAt = s_instance->m_closedAt;
    // Closed at 10.0, the dialog still counts as showing at 10.6, but no longer at 11.0. The test
    // for above zero leaves out the -1 that Display sets.
    return (closedAt > 0 && Time::Running() - closedAt < secondsAfterClosing) || s_instance->m_isShowing;
}

void AlertPop::ButtonTap(int button)
{
    if (!m_isShowing)
        return DebugTool::Log("Button got tapped when not showing alert?");
    // Both are copied because Hide may display the next alert, which overwrites currentAlert. Hide
    // also takes the id by reference and goes on comparing with it after that.
    const std::string id = currentAlert.id;
    const CloseAction onClose = currentAlert.onClose;
    Hide(id);
    // Runs after the closing, so an alert that onClose asks for can come up, or queue behind one
    // that has already followed. The button is its index: 0 for yes and 1 for no in ShowYesNo.
    if (onClose)
        onClose(id, button);
    EventManager::System::OnAlertPopDismissed(id, button);
}
