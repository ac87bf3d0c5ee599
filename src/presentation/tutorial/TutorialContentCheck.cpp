// The tutorials' share of the content check. The flags that they wait for are compared with the code by
// tools/run_tests.py.
#include "data/CraftingDefinitions.h"
#include "data/DataStorage.h"
#include "data/EnumConvert.h"
#include "data/LoadedDefinitions.h"
#include "data/TutorialDefinition.h"
#include "engine/app/ContentCheck.h"
#include "engine/assets/Assets.h"
#include "engine/data/Json.h"
#include "engine/draw/Sprite.h"
#include "engine/text/PlainText.h"
#include "foundation/Utils.h"
#include "liveops/EventCatalogue.h"
#include "presentation/tutorial/StepComplete.h"
#include "presentation/tutorial/TutorialArrow.h"
#include "world/TargetSelection.h"

#include <set>

namespace
{
// What scenes and templates call their objects, and what the island knows them by.
struct Names
{
    // Two separate vocabularies: objects holds the "name" fields, identifiers the words of the
    // components. Has looks a "//" path up in the first and any other target in the second.
    std::set<std::string> objects, identifiers;

    Names()
    {
        for (const char* folder : {"scenes", "templates"})
            for (const std::string& path : Assets::List(folder, true))
                ContentCheck::VisitObjects(path, [this](const Json& object) {
                    objects.insert(object["name"].AsText());
                    for (const Json& component : object["components"].Items())
                        identifiers.insert(component["identifier"].AsText());
                });
    }
    bool Has(const std::string& target) const
    {
        // "//Dock/Boat" loses its slashes and is split at '/', so "Dock" and "Boat" must both be
        // names. Without "//" the text is split at ';' and each part is a word of its own. The
        // names of a path are looked up singly; whether one object lies within the other isn't
        // compared.
        const bool isPath = target.starts_with("//");
        const std::vector<std::string> parts = SplitText(isPath ? target.substr(2) : target, isPath ? '/' : ';');
        return std::ranges::all_of(parts, [&](const std::string& part) {
            return isPath ? objects.contains(part) : identifiers.contains(part) || TargetSelection::IsWord(part);
        });
    }
};

// List is a template parameter because the callers pass built-in arrays as well as a std::array.
template <class List>
void NeedsWord(const std::string& where, const std::string& word, const List& known)
{
    if (std::ranges::find(known, word) == std::end(known))
        ContentCheck::Fault("Tutorials", where, fmt::format("nobody knows the word \"{}\"", word));
}

void CheckStates(const std::string& where, const std::vector<std::string>& states)
{
    // The word goes to a state and back. Whatever state an unknown word is turned into, that
    // state's name differs from the word, and so the misspelling shows.
    for (const std::string& state : states)
        if (EnumConvert::ToStringName(EnumConvert::ToGameState(state)) != state)
            ContentCheck::Fault("Tutorials", where, "there is no state " + state);
}

// What a step orders has to exist: a plan, an object, a thing and its number.
void CheckAction(const std::string& where, const TutorialStepDefinition& step, const Names& names)
{
    const std::string& action = step.action;
    // The last underscore parts an id from its number, so an id may hold underscores of its own:
    // "palm_leaf_3" gives "palm_leaf" and "3". Without any underscore this is npos, which the
    // Resource case asks about before it cuts.
    const size_t end = action.rfind('_');
    // The first case that fits decides, and the prefixes take in "PlanPassive" and
    // "SetObjectPassive" as well. Resource tries the whole text as an id first, then id and
    // number. Give wants a code of two letters, as in "FD_20": the underscore is at 2 and the
    // number starts at 3. Types without a case pass, as their action isn't looked up here.
    const bool exists = step.type.starts_with("Plan") ? DataStorage::GetIdlePlan(action) != nullptr
        : step.type.starts_with("SetObject")          ? names.identifiers.contains(action)
        : step.type == "Resource"                     ? DataStorage::GetCraftingItem(action) || (end != action.npos && DataStorage::GetCraftingItem(action.substr(0, end)) && ParseWhole(action.substr(end + 1)))
        : step.type == "Give"                         ? end == 2 && ParseWhole(action.substr(3))
                                                      : true;
    if (!exists)
        ContentCheck::Fault("Tutorials", where, fmt::format("{}: there is no \"{}\"", step.type, action));
}

void Check(const std::string& tutorial, int number, const TutorialStepDefinition& step, const Names& names)
{
    // The empty word is allowed here and among the highlights, so a step may leave either out.
    static constexpr std::string_view types[] = {"", "Message", "PassiveMessage", "HideMessage", "Give", "Resource", "Event", "CloseMenu", "Unselect",
        "Plan", "PlanPassive", "SetObject", "SetObjectPassive", "SetPosition"};
    static constexpr std::string_view highlights[] = {"", "Brighten", "Darken", "Release", "Ignore"};
    const std::string where = fmt::format("{} {}", tutorial, number);
    NeedsWord(where, step.type, types);
    // A highlight is either a direction that the arrow knows or one of the words above; the list
    // is asked only when no direction was found.
    if (!Tutorial::TutorialArrow::FindDirection(step.highlight))
        NeedsWord(where, step.highlight, highlights);
    if (!Tutorial::StepComplete::Knows(step.complete))
        ContentCheck::Fault("Tutorials", where, fmt::format("nobody can wait for \"{}\"", step.complete));
    CheckStates(where, step.haltOnStates);
    CheckAction(where, step, names);
    // A copy, since the camera's target is added to it and then goes through the same test. The
    // word "target" is left out because it isn't the name of anything to be found.
    std::vector<std::string> targets = step.target;
    if (!step.cameraTarget.empty() && step.cameraTarget != "target")
        targets.push_back(step.cameraTarget);
    for (const std::string& target : targets)
        if (!names.Has(target))
            ContentCheck::Fault("Tutorials", where, "there is no target " + target);
    if (!step.window.empty() && !Assets::Read(fmt::format("templates/menus/{}.json", step.window)))
        ContentCheck::Fault("Tutorials", where, "there is no menu " + step.window);
    // "HideMessage" ends like the two types that show words, but it needs neither a speaker nor a
    // text.
    if (!step.type.ends_with("Message") || step.type == "HideMessage")
        return;
    if (!Sprite::Exists(step.speaker))
        ContentCheck::Fault("Tutorials", where, "there is no picture of the speaker " + step.speaker);
    // The key holds the step's index, counted from 0: the first step of "Fishing" needs
    // "Tutorial_Fishing_0". A step put in before others shifts the keys of all that follow it.
    ContentCheck::NeedsText("Tutorials", where, fmt::format("Tutorial_{}_{}", tutorial, number));
}

void Check(const TutorialDefinition& tutorial)
{
    static constexpr std::string_view triggers[] = {"auto", "trigger", "retrigger", "event"};
    // "FD_less" with "30" is a threshold, and only its first word is compared with the four
    // quantities. If triggerFrom is no number, the whole "FD_less" is taken for a plain trigger
    // and reported as unknown.
    const std::vector<std::string> words = SplitText(tutorial.triggerType, '_');
    if (words.size() == 2 && (words[1] == "less" || words[1] == "more") && ParseFraction(tutorial.triggerFrom))
        NeedsWord(tutorial.id, words[0], std::array<std::string_view, 4>{"FD", "TP", "LS", "Villager"});
    else
        NeedsWord(tutorial.id, tutorial.triggerType, triggers);
    CheckStates(tutorial.id, tutorial.allowedStates);
    CheckStates(tutorial.id, tutorial.haltOnStates);
    for (const auto* others : {&tutorial.tutorialRequired, &tutorial.tutorialIgnored})
        for (const std::string& other : *others)
            if (!DataStorage::GetTutorial(other))
                ContentCheck::Fault("Tutorials", tutorial.id, "there is no tutorial " + other);
}

// The constant exists for the sake of its initializer, which hands the check over while the
// program's statics are set up. The lambda itself loads nothing until it is called.
[[maybe_unused]] const bool registered = ContentCheck::Register([] {
    // Never read by name, but kept alive until the lambda ends, while DataStorage is being asked.
    const LoadedDefinitions loaded;
    const Names names;
    for (const auto& tutorial : DataStorage::Tutorials())
    {
        Check(*tutorial);
        if (tutorial->triggerType == "event" && !EventCatalogue::Knows(tutorial->triggerFrom))
            ContentCheck::Fault("Tutorials", tutorial->id, "nobody reports " + tutorial->triggerFrom);
        // Steps count from 0, as TutorialSave::step does, so a reported number can be compared
        // with a save directly.
        for (size_t i = 0; i < tutorial->steps.size(); ++i)
            Check(tutorial->id, static_cast<int>(i), *tutorial->steps[i], names);
    }
});
}
