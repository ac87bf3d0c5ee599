#pragma once
#include "engine/core/Component.h"
#include "engine/math/Colour.h"
#include "engine/ui/PointerEvents.h"
#include "foundation/PlayerAlert.h"

#include <functional>
#include <string>
#include <vector>

class Image;
class Label;
class LayoutRect;

// The game's one modal dialog. Requests wait while another alert shows; one with priority pushes it
// back into the queue.
class AlertPop : public Component, public IScroll
{
public:
    using CloseAction = PlayerAlert::CloseAction;
    using AnswerKind = PlayerAlert::AnswerKind;
    using AlertQueue = PlayerAlert;
    static constexpr int lastAnswer = PlayerAlert::lastAnswer, noAnswer = PlayerAlert::noAnswer;
    enum Fireworks
    {
        NoFireworks = 0,
        TechpointFireworks = 1,
        LavastoneFireworks = 2
    };

    static void ShowAlert(const std::string& id, const std::string& title, const std::string& message, CloseAction onClose = {},
        bool priority = false, int width = 600);
    // "No" beside a yes that names what it does, such as "Set sail".
    static void ShowYesNo(const std::string& id, const std::string& title, const std::string& message, const std::string& yes,
        CloseAction onClose = {}, bool priority = false, int width = 600);
    // Without buttons: stays until Hide(id).
    static void ShowBlocker(const std::string& id, const std::string& title, const std::string& message, CloseAction onClose = {},
        bool priority = false, int width = 600);
    static void ShowCatastropheStart(const std::string& id, const std::string& title, const std::string& message,
        const std::string& thumbnail, CloseAction onClose = {}, bool priority = false, int width = 600);
    static void ShowCatastropheEnd(const std::string& id, const std::string& title, const std::string& message,
        const std::string& thumbnail, bool fireworks = false, CloseAction onClose = {}, bool priority = false, int width = 600);
    static void ShowTrophyWon(const std::string& id, const std::string& title, const std::string& message, CloseAction onClose = {},
        const std::string& thumbnail = "", bool priority = false, int width = 600);
    static void Show(AlertQueue alert, bool priority = false);

    static void Hide(const std::string& id); // the showing one and all that wait
    static void Hide();                      // whatever shows
    static void EndWithVillage();
    static bool GiveHarmlessAnswer(); // if there is one; false: no alert shows
    static bool IsShowing();          // and for a second afterwards
    static bool Exists() { return static_cast<bool>(s_instance); }
    static void Destroy();

    // What every form comes down to. A dialog that has not run yet takes over first.
    void show(AlertQueue alert, bool priority = false);
    void ButtonTap(int button);
    void TapCross() { GiveHarmlessAnswer(); }

    void Awake() override;
    // The village behind it stays as near as it is.
    void OnScroll(PointerEvent&, float) override {}
    static std::span<const Field> Fields();
    static std::span<const Operation> Operations();

private:
    friend struct AlertWords;
    void BecomeInstance();
    void InternalHide();
    void ShowNext();
    void Display(const AlertQueue& alert);
    void ShowIcons(const AlertQueue& alert);
    void ShowButtons();
    AnswerKind KindOf(size_t answer) const;
    bool HasButtonsFor(const AlertQueue& alert) const;
    int HarmlessAnswer() const; // -1: it has to be decided

    static inline Ref<AlertPop> s_instance;
    std::vector<Ref<LayoutRect>> m_buttonList;
    std::vector<Ref<Label>> m_buttonTexts;
    Ref<Label> m_textTitle, m_textMessage;
    Ref<LayoutRect> m_window;
    Ref<SceneObject> m_alertIcon, m_trophyIcon, m_cross;
    Ref<Image> m_cup, m_present, m_afflictionThumbnail;

    std::vector<AlertQueue> m_alertQueue; // the first one shows next
    AlertQueue currentAlert;              // as it goes back into the queue
    bool m_isShowing = false;
    double m_closedAt = -1; // game time; -1 while an alert shows
};
