#pragma once
#include "presentation/cutscene/Transition.h"
#include "screen/MenuBase.h"

namespace Cutscene { struct CutsceneDefinition; }
class Image;
class Label;
class Villager;
struct IslandEventDefinition;

// The popup of an island event: somebody of the village, what happened to them, and what the player may
// say to it. Afterwards the same window tells the outcome. An event with a story of its own plays that
// instead, and its end counts as the first option.
class IslandEventMenu : public MenuBase
{
public:
    struct Parameters
    {
        std::string event;
    };

    // The outcome of the choice, or nothing to tell; false when no menu waits for it.
    static bool SetReturnedMessage(const std::string& title, const std::string& message);
    static void ClearIslandEvent(); // whatever it waits for
    bool DoneWithIslandEvent() const { return choicePicked && !waitingForReturn; }

    // For the buttons: 0 and 1 are the options; any number goes on once the outcome is told.
    void OptionSelected(int choice);

    void HandleBackButton() override; // only once the answer is given
    bool CanShow(const MenuParameters& parameters) override;
    void Showing(const MenuParameters& parameters) override;
    void Hiding(bool stillQueued) override;
    void Update() override; // whom it happened to may die before the answer
    static std::span<const Field> Fields();
    static std::span<const Operation> Operations();

protected:
    void OnAwake() override;

private:
    using EventRef = std::shared_ptr<const IslandEventDefinition>;

    void HandleIslandEventTrigger(const std::string& id);
    void HandleCutsceneDone(const std::string& id, std::shared_ptr<Cutscene::CutsceneDefinition> cutscene);
    bool Setup(const EventRef& event);
    bool PlaysStory(const EventRef& event);
    bool IsAsking() const; // open, and nothing is chosen yet
    bool HasSubject() const;
    Villager* FindSubject(const IslandEventDefinition& event) const;
    void ShowSubject();
    void ShowTexts();
    void ShowResult();
    void DropPreview();
    Routine WaitToReopen();

    static inline Ref<IslandEventMenu> s_instance;
    // Set in the template.
    Ref<SceneObject> characterHolder;
    Ref<Image> picture; // of what the event tells of
    Ref<SceneObject> optionAHolder;
    Ref<SceneObject> optionBHolder;
    Ref<Label> optionAText;
    Ref<Label> optionBText;
    Ref<Label> titleText;
    Ref<Label> messageText;

    EventRef islandEvent;
    bool choicePicked = false;
    bool waitingForReturn = false;
    std::string returnedTitle;
    std::string returnedMessage;
    Ref<Villager> villager; // whom it happened to
    Ref<Villager> previewVillager;
};
