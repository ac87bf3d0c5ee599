/*
 * Describes tutorials and their steps as tables that pair members with names and with the keys of
 * the designers' sheets. A tutorial holds its steps as a list, so its table leads on to that of
 * TutorialStepDefinition through the last entry. Both tables live as long as the program, which
 * the returned spans rely on.
 */
#include "data/TutorialDefinition.h"

// Most keys are the member's name in separate words. target is an exception, with the plural
// "targets" and the layout Column where the other entries name none, and cameraZoomTarget is
// shortened to "camera zoom".
std::span<const Field> TutorialStepDefinition::Fields()
{
    static constexpr Field fields[] = {
        FIELD(TutorialStepDefinition, "type", type).Key("type"),
        FIELD(TutorialStepDefinition, "highlight", highlight).Key("highlight"),
        FIELD(TutorialStepDefinition, "target", target).Key("targets", SheetLayout::Column),
        FIELD(TutorialStepDefinition, "action", action).Key("action"),
        FIELD(TutorialStepDefinition, "speaker", speaker).Key("speaker"),
        FIELD(TutorialStepDefinition, "lockInput", lockInput).Key("lock input"),
        FIELD(TutorialStepDefinition, "lockMap", lockMap).Key("lock map"),
        FIELD(TutorialStepDefinition, "haltOnStates", haltOnStates).Key("halt on states"),
        FIELD(TutorialStepDefinition, "save", save).Key("save"),
        FIELD(TutorialStepDefinition, "forceInput", forceInput).Key("force input"),
        FIELD(TutorialStepDefinition, "forceUI", forceUI).Key("force ui"),
        FIELD(TutorialStepDefinition, "cameraTarget", cameraTarget).Key("camera target"),
        FIELD(TutorialStepDefinition, "cameraZoomTarget", cameraZoomTarget).Key("camera zoom"),
        FIELD(TutorialStepDefinition, "complete", complete).Key("complete"),
        FIELD(TutorialStepDefinition, "window", window).Key("window"),
    };
    return fields;
}

// villageId goes by "villageMode", one word with a capital, while the other keys here are
// lower-case words. "halt on states" is a key of both records, so the text alone doesn't tell
// whether a tutorial or a step is meant. steps alone names a layout, Flush; its elements are
// records with their own table.
std::span<const Field> TutorialDefinition::Fields()
{
    static constexpr Field fields[] = {
        FIELD(TutorialDefinition, "id", id).Key("id"),
        FIELD(TutorialDefinition, "villageId", villageId).Key("villageMode"),
        FIELD(TutorialDefinition, "allowedStates", allowedStates).Key("allowed states"),
        FIELD(TutorialDefinition, "haltOnStates", haltOnStates).Key("halt on states"),
        FIELD(TutorialDefinition, "flagInclude", flagInclude).Key("flag include"),
        FIELD(TutorialDefinition, "flagExclude", flagExclude).Key("flag exclude"),
        FIELD(TutorialDefinition, "tutorialRequired", tutorialRequired).Key("tutorial required"),
        FIELD(TutorialDefinition, "tutorialIgnored", tutorialIgnored).Key("tutorial ignored"),
        FIELD(TutorialDefinition, "autoCompleteTrigger", autoCompleteTrigger).Key("auto complete"),
        FIELD(TutorialDefinition, "triggerType", triggerType).Key("trigger type"),
        FIELD(TutorialDefinition, "triggerFrom", triggerFrom).Key("trigger from"),
        FIELD(TutorialDefinition, "forcedInteraction", forcedInteraction).Key("forced interaction"),
        FIELD(TutorialDefinition, "delay", delay).Key("delay"),
        FIELD(TutorialDefinition, "patience", patience).Key("patience"),
        FIELD(TutorialDefinition, "steps", steps).Key("steps", SheetLayout::Flush),
    };
    return fields;
}
