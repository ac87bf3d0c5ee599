// The stories' share of the content check: people, pictures and texts that their scripts name in vain.
#include "data/CharacterDefinition.h"
#include "data/CsvDefinitions.h"
#include "data/UnreadCells.h"
#include "engine/app/ContentCheck.h"
#include "engine/assets/Assets.h"
#include "foundation/Utils.h"
#include "presentation/cutscene/CutsceneDefinition.h"
#include "presentation/cutscene/DialogueLine.h"

#include <set>

using namespace Cutscene;

namespace
{
// The feelings that somebody of a story can show above the head.
std::set<std::string> Bubbles()
{
    // The ids of all templates go into one set, so a feeling passes as soon as one template has
    // it, whoever is meant to show it.
    std::set<std::string> bubbles;
    for (const std::string& path : Assets::List("templates/stories"))
        for (const Json& component : Json::TryParse(Assets::Read(path).value_or(""))["components"].Items())
            for (const Json& bubble : component["expressionBubbles"].Items())
                bubbles.insert(bubble["id"].AsText());
    return bubbles;
}

using Cast = std::map<std::string, std::shared_ptr<const CharacterDefinition>>;

// Holds one page against the cast, the bubbles of the templates, the pictures and the texts. The
// cast is keyed by the character's id and has to be filled before.
void CheckNode(const std::string& story, const NodeDefinition& node, const Cast& cast)
{
    for (const CutsceneBackgroundDefinition* background : {&node.background, &node.secondaryBackground})
        for (const std::string& picture : {background->id, background->burnt})
            ContentCheck::NeedsPicture(story, "", picture);
    // Static, so that the templates are read and parsed once, at the first page, and not again for
    // each.
    static const std::set<std::string> bubbles = Bubbles();
    for (const CutsceneCharacterDefinition& character : node.characters)
    {
        if (!character.expressionBubble.empty() && !bubbles.contains(character.expressionBubble))
            ContentCheck::Fault(story, node.dialogue.id, fmt::format("nobody can show the feeling \"{}\"", character.expressionBubble));
        // Somebody unknown is reported and still has the picture checked. Somebody with a spine
        // leaves the loop early, because such a face is a number for the animator and not a
        // picture of its own.
        const auto known = cast.find(character.id);
        if (known == cast.end())
            ContentCheck::Fault(story, "", "nobody is called " + character.id);
        else if (known->second->spine)
            continue;
        // "elder" with the face "happy" needs the picture "elder-happy", and without a face
        // "elder".
        ContentCheck::NeedsPicture(story, "", character.id + (character.expression.empty() ? "" : "-" + character.expression));
    }
    // The name stands below who speaks, so everybody needs a place of their own.
    std::set<int> places;
    // insert tells in `second` whether the place was still free. When two people have the same
    // `horizontal`, the later one in the list is named.
    for (const CutsceneCharacterDefinition& character : node.characters)
        if (!places.insert(character.horizontal).second)
            ContentCheck::Fault(story, node.dialogue.id, character.id + " stands where somebody else does");
    // A page without a speaker is allowed; a named one has to be among the page's characters.
    const std::string& speaker = node.dialogue.character;
    if (!speaker.empty() && std::ranges::find(node.characters, speaker, &CutsceneCharacterDefinition::id) == node.characters.end())
        ContentCheck::Fault(story, node.dialogue.id, speaker + " speaks and isn't there");
    ContentCheck::NeedsText(story, "", node.dialogue.id);
    // The things are marked in the localized text, while the script holds only its id. Parsing
    // also logs marks that it can't accept, and each thing's id is the name of its picture.
    for (const DialogueLine::Item& item : DialogueLine::Parse(Utils::Localize(node.dialogue.id)).items)
        ContentCheck::NeedsPicture(story, "", item.id);
}
}

// The initialiser registers the check when the program's static objects are set up; nobody has to
// read the variable. The check fills the cast first, because every page is compared with it.
[[maybe_unused]] static const bool registered = ContentCheck::Register([] {
    Cast cast;
    const std::string sheet = Assets::Read("bundles/cutscenes/characters.csv").value_or("");
    UnreadCells::Tell("characters", sheet, [&] {
        // emplace keeps the first character when an id occurs twice.
        for (const auto& character : CsvDefinitions::Whole<CharacterDefinition>(sheet))
            cast.emplace(character->id, character);
    });
    for (const std::string& path : Assets::List("bundles/cutscenes"))
    {
        // The name between the last slash and the last dot: "bundles/cutscenes/intro.json" gives
        // "intro".
        const std::string id = path.substr(path.rfind('/') + 1, path.rfind('.') - path.rfind('/') - 1);
        // The folder also holds the sheet of characters and a manifest, which are no stories.
        if (!path.ends_with(".json") || id == "manifest")
            continue;
        // Caught for each file, so that a script that can't be parsed becomes a fault of its own
        // and the other stories are still checked.
        try
        {
            const CutsceneDefinition script = CutsceneDefinition::Parse(Assets::Read(path).value_or(""));
            if (script.id != id)
                ContentCheck::Fault(id, "", "calls itself " + script.id);
            for (const NodeDefinition& node : script.nodes)
                CheckNode(id, node, cast);
        }
        catch (const Json::Error& error)
        {
            ContentCheck::Fault(id, "", error.what());
        }
    }
});
