#include "world/LandLook.h"

#include "data/DataStorage.h"
#include "engine/core/Layers.h"
#include "engine/core/Scenes.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/time/Time.h"
#include "engine/ui/OptionalParts.h"
#include "foundation/VillageInPlay.h"
#include "nature/Butterflies.h"
#include "persistence/GameSaveIsland.h"
#include "persistence/GameSavePuzzles.h"
#include "puzzles/PuzzleLogicDefinition.h"
#include "villagers/VillagerManager.h"
#include "world/Island.h"
#include "world/MapEffectsController.h"
#include "world/Objects.h"

REGISTER_COMPONENT(LandLook);

namespace
{
constexpr float secondsToChange = 4;
constexpr float secondsBetweenLooks = 1; // for what has come or was lit up meanwhile
constexpr float secondsToOpen = 2;       // who opens a village finds it as it is

float Towards(float now, float wanted, float step) { return now < wanted ? std::min(now + step, wanted) : std::max(now - step, wanted); }

// What is left of a plant after the fire; none for what doesn't burn.
std::string Charred(std::string_view plant)
{
    if (plant.starts_with("tree"))
        return "charredtree_" + std::string(plant.substr(plant.size() - 1));
    if (plant.starts_with("palm"))
        return "charredtree_1";
    if (plant.starts_with("bush") || plant.starts_with("fern"))
        return "charredbush";
    return plant.starts_with("flowers") ? "charredtuft" : "";
}

// A fixed number from 0 to 1 for each place, so that the same plants grow back first whenever one looks.
float Rank(const Vector3& place)
{
    const float mixed = std::sin(place.x * 12.9898f + place.y * 78.233f) * 43758.547f;
    return mixed - std::floor(mixed);
}
}

std::span<const Field> LandLook::Fields()
{
    static constexpr Field fields[] = {FIELD(LandLook, "swarms", swarms), FIELD(LandLook, "water", water), FIELD(LandLook, "spray", spray)};
    return fields;
}

void LandLook::Awake()
{
    m_ground = std::make_shared<Material>(Material{.shader = "Environment/Land", .numbers = {{"_Ground", 1.0f}}});
    m_things = std::make_shared<Material>(Material{.shader = "Environment/Land"});
    m_ashes = std::make_shared<Material>(Material{.shader = "Environment/Ashes"});
    m_scorched = std::make_shared<Material>(Material{.shader = "Environment/Scorched"});
}

float LandLook::BurntShare()
{
    constexpr int chapter = 2, steps = 3;
    if (fire)
        return *fire;
    // On the islands of survival the fire is long over.
    if (VillageInPlay::IsSurvival() || GameSave::IslandGeneric().chapter < chapter)
        return 0;
    const auto riddles = std::ranges::count_if(DataStorage::PuzzleSteps(), [](const auto& puzzle) { return puzzle->chapter == chapter; });
    const auto solved = riddles - GameSave::CheckPuzzleLeftForChapter(chapter);
    // The last step is done when half of them are solved: who works on the rest has a green island.
    const auto grown = riddles == 0 ? steps : std::min<ptrdiff_t>(steps, 2 * steps * solved / riddles);
    return 1 - static_cast<float>(grown) / steps;
}

LandLook::Amounts LandLook::Wanted()
{
    return {isDry ? 1.0f : 0.0f, isEaten ? 1.0f : MapEffectsController::AcidRain ? 0.55f : 0.0f, MapEffectsController::SnowOnly ? 1.0f : 0.0f, BurntShare()};
}

void LandLook::Update()
{
    if (!VillagerManager::IsReady() || !Island::Instance())
        return;
    m_untilNextLook -= Time::DeltaTime();
    m_openFor += Time::DeltaTime();
    const Amounts wanted = Wanted();
    const bool begins = std::exchange(m_isBurning, fire.has_value()) != m_isBurning;
    if (m_shown == wanted && !begins && (m_untilNextLook > 0 || wanted == Amounts()))
        return;
    const float step = m_openFor > secondsToOpen ? Time::DeltaTime() / secondsToChange : 1;
    for (float Amounts::*part : {&Amounts::dry, &Amounts::eaten, &Amounts::snow, &Amounts::burnt})
        m_shown.*part = Towards(m_shown.*part, wanted.*part, step);
    Show();
}

void LandLook::Show()
{
    m_untilNextLook = secondsBetweenLooks;
    for (const auto& material : {m_ground, m_things})
    {
        material->numbers["_Dry"] = m_shown.dry;
        material->numbers["_Eaten"] = m_shown.eaten;
        material->numbers["_Snow"] = m_shown.snow;
    }
    m_ashes->numbers["_Burnt"] = m_scorched->numbers["_Burnt"] = m_shown.burnt;
    m_ashes->numbers["_Glow"] = fire ? 1.0f : 0.0f;
    // They come back with the flowers.
    ShowButterflies(Island::Instance()->Object(), fire ? 0 : 1 - std::max(m_shown.burnt, m_shown.snow));
    ShowWater();
    const bool changes = m_shown.dry + m_shown.eaten + m_shown.snow > 0;
    SetShown(swarms, isEaten);
    // Things with pictures of their own for it.
    if (const std::pair now{isDry, isEaten}; std::exchange(m_told, now) != now)
        for (const char* name : {"farm", "waterSource"})
            UpdateState(Island::GetTarget(name));
    for (SceneObject* part : Island::Instance()->Object().Children())
    {
        if (part->name == "Tide" || part->name == "PassiveEntities" || std::ranges::find(water, part, &Ref<SceneObject>::Get) != water.end())
            continue; // water and animals are as always
        const bool isGround = part->name == "Terrain", isScenery = part->name == "Scenery";
        if (isGround)
            for (SceneObject* piece : part->Children())
                ShowAshes(*piece);
        for (SpriteRenderer* sprite : part->GetAllInChildren<SpriteRenderer>(true))
        {
            if (sprite->Object().layer != 0)
                continue; // lights have a material of their own
            if (isScenery)
                ShowScenery(*sprite);
            // What lies flat is further back than anything that stands, but for the lawn of the kraken's garden.
            const bool isFlat = isGround || sprite->Object().Position().z > -1 || sprite->sprite.starts_with("KrakenGarden_");
            const std::shared_ptr<Material> hard = isFlat ? m_ground : m_things;
            const std::shared_ptr<Material> wanted = changes ? hard : isFlat && !isGround && m_shown.burnt > 0 ? m_scorched : nullptr;
            // Others keep their own.
            if (!sprite->material || sprite->material == hard || sprite->material == m_scorched)
                sprite->material = wanted;
        }
    }
}

void LandLook::ShowWater() const
{
    for (const Ref<SceneObject>& part : water)
        if (part)
            for (SpriteRenderer* picture : part->GetAllInChildren<SpriteRenderer>(true))
                picture->colour.a = 1 - m_shown.dry;
    for (const Ref<SceneObject>& part : spray)
        SetShown(part, m_shown.dry == 0);
}

void LandLook::ShowAshes(SceneObject& ground) const
{
    SceneObject* ashes = ground.FindChild("Ashes");
    SpriteRenderer* green = ground.Get<SpriteRenderer>();
    if (!green || (!ashes && m_shown.burnt == 0 && !fire))
        return;
    if (!ashes)
    {
        ashes = &SceneObject::Create("Ashes", &ground);
        ashes->SetLocalPosition({0, 0, -0.1f});
        SpriteRenderer& picture = ashes->Add<SpriteRenderer>();
        picture.sprite = ground.name + "_burnt";
        picture.flipX = green->flipX;
    }
    const bool isAllBurnt = m_shown.burnt >= 1;
    green->SetEnabled(!isAllBurnt);
    SpriteRenderer& picture = *ashes->Get<SpriteRenderer>();
    picture.material = isAllBurnt ? nullptr : m_ashes;
    // Out of sight it is still made ready, before the fire comes.
    picture.colour.a = m_shown.burnt > 0 ? 1.0f : 0.0f;
}

// A plant of the scenery is named after its picture.
void LandLook::ShowScenery(SpriteRenderer& plant) const
{
    constexpr float spared = 0.12f; // of all plants
    const std::string& own = plant.Object().name;
    const float rank = Rank(plant.Object().Position());
    const std::string charred = rank < m_shown.burnt * (1 - spared) ? Charred(own) : "";
    plant.sprite = charred.empty() ? own : charred;

    constexpr float smoking = 0.09f;
    SceneObject* smoke = plant.Object().FindChild("Smoulder");
    const bool smokes = rank < smoking && charred.starts_with("charredtree");
    if (smokes && !smoke)
        smoke = Scenes::Instantiate("Smoulder", &plant.Object());
    if (smoke)
        smoke->SetActive(smokes);
}
