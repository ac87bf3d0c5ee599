#pragma once
#include "engine/data/Field.h"

// Tutorials as designers write them; the tutorial controller interprets the words.

struct TutorialStepDefinition
{
    std::string type;
    std::string highlight;
    std::vector<std::string> target;
    std::string action;
    std::string speaker;
    bool lockInput = false;
    bool lockMap = false;
    std::vector<std::string> haltOnStates;
    bool save = false;
    bool forceInput = false;
    bool forceUI = false;
    std::string cameraTarget;
    float cameraZoomTarget = -1; // -1 leaves the zoom alone
    std::string complete;
    std::string window; // the menu that it speaks about: the tutorial rests while that one isn't open

    static std::span<const Field> Fields();
};

struct TutorialDefinition
{
    std::string id;
    std::string villageId; // prefix of the village it runs in
    std::vector<std::string> allowedStates;
    std::vector<std::string> haltOnStates;
    std::vector<std::string> flagInclude;
    std::vector<std::string> flagExclude;
    std::vector<std::string> tutorialRequired;
    std::vector<std::string> tutorialIgnored;
    std::vector<std::string> autoCompleteTrigger;
    std::string triggerType;
    std::string triggerFrom;
    bool forcedInteraction = true; // only what the steps point at may be touched
    float delay = 0;               // seconds that have to pass after its trigger
    float patience = 0;            // seconds of play that a step may take before the tutorial ends by itself; 0: any time
    std::vector<std::shared_ptr<TutorialStepDefinition>> steps;

    static std::span<const Field> Fields();
};
