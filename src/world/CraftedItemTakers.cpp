/*
 * Relates crafted items to the objects on the island that take them. TakersOfCraftedItem answers
 * from a fixed table, while StoredItemFor goes through the player's inventory and asks Island
 * which object each item would go to. A registered content check compares the table with the
 * requirements in objectsave.csv, so that the two do not drift apart.
 */
#include "world/CraftedItemTakers.h"

#include "data/DataStorage.h"
#include "data/ObjectProperties.h"
#include "engine/app/ContentCheck.h"
#include "engine/assets/Assets.h"
#include "engine/core/Loop.h"
#include "engine/core/SceneObject.h"
#include "persistence/GameSave.h"
#include "world/Island.h"

namespace
{
// Each item of a row goes with each taker of that row. A taker may stand in several rows, but an
// item belongs in one, since the lookup stops at the first match.
const struct
{
    std::vector<std::string> items; // without "_resource"
    std::vector<std::string> takers;
} rows[] = {
    {{"minieggs", "antidote"}, {"snakenest", "snakenestMoved"}},
    {{"boomstick"}, {"digsitea", "digsiteb", "digsitec"}},
    {{"forgebucket", "ore"}, {"anvil"}},
    {{"metal"}, {"metalpedestal1", "metalpedestal2", "anvil"}},
    {{"stone"}, {"stonepedestal1", "stonepedestal2"}},
    {{"lotus", "rose", "blackorchid", "plantingsoil", "claypot", "tigerlily", "grass"}, {"krakengarden"}},
    {{"fertilizer"}, {"scarecrowpumpkin", "garden", "krakengarden"}},
    {{"lightbulb"}, {"christmaslightbulbs"}},
    {{"squirrelfood"}, {"flyingsquirreltree1", "flyingsquirrelfeeder"}},
    {{"fire", "oil"}, {"krakenstatue"}},
    {{"cotton"}, {"constructiontable"}},
    {{"unpolishedmirror", "bamboo"}, {"observatory"}},
    {{"greenpaint", "redpaint", "bluepaint"}, {"mural"}},
    {{"yellowglass"}, {"yellowstatue"}},
    {{"blueglass"}, {"bluestatue"}},
    {{"redglass"}, {"redstatue"}},
    {{"cement"}, {"wateroil"}},
    {{"rhubarb", "dough", "apple"}, {"dinnertable"}},
    {{"clay"}, {"oven"}},
    {{"claybrick"}, {"clayhut"}},
    {{"rope"}, {"magicalcrack", "crack_1", "crack_2", "crack_3", "scarecrow"}},
    {{"redwood"}, {"reservoir"}},
    {{"water"}, {"rockeye2", "cookingpot", "firepit", "huta", "hutb", "hutc", "clothinghut", "krakengarden"}},
    {{"jumppotion"}, {"wallruby"}},
};

// Initialising this constant is what registers the check; nothing reads its value.
[[maybe_unused]] const bool checked = ContentCheck::Register([] {
    SceneObject::Create("Definitions").Add<DataStorage>();
    DataStorage::ReadFile("objectsave", Assets::Read(Assets::FindByName("bundles", "objectsave.csv").value_or("")).value_or(""));
    for (const auto& row : rows)
        for (const std::string& taker : row.takers)
            for (const std::string& item : row.items)
                if (const auto properties = DataStorage::GetObjectProperties(taker);
                    properties && properties->requirements && std::ranges::find(properties->requirements->items, item + "_resource") == properties->requirements->items.end())
                    ContentCheck::Fault("objectsave", taker, "who brings " + item + " is sent away, since its hands are full");
    Loop::Clear();
});
}

std::string StoredItemFor(const InteractiveObject& object, Villager& villager)
{
    std::string ignored;
    for (const auto& item : GameSave::InventoryItems().GetObjects())
        if (item->count > 0 && Island::GetInteractibleObjectForCraftedObject(item->id, &villager, ignored) == &object)
            return item->id;
    return {};
}

std::vector<std::string> TakersOfCraftedItem(const std::string& item)
{
    for (const auto& row : rows)
        if (std::ranges::any_of(row.items, [&item](const std::string& name) { return item == name + "_resource"; }))
            return row.takers;
    return {};
}
