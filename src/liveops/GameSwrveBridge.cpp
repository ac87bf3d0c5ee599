/*
 * Copies remote resources into typed records that are read as static members. Once the game is
 * loaded, and at each update of the settings, CheckResources goes through the campaigns and the
 * named resources. Read fills a fresh record field by field, with the built-in values as fallback,
 * and replaces the kept one when it is complete.
 */
#include "liveops/GameSwrveBridge.h"

#include "data/DataStorage.h"
#include "engine/core/SceneObject.h"
#include "foundation/events/LoadEvents.h"
#include "liveops/VoskoAdSystem.h"
#include "services/RemoteSettings.h"

REGISTER_COMPONENT(GameSwrveBridge);

namespace
{
using Resource = RemoteSettings::Resource;

// What research costs in lavastones, and the words of the attributes that change it.
struct TechPrices
{
    SkillType skill;
    const char* word;
    // A pointer to member lets one row serve both cost tables, lavastones and tech points.
    std::vector<int> TechSet::* member;
    std::array<int, 5> lavastones;
};
constexpr TechPrices techPrices[] = {
    {SkillType::research, "research", &TechSet::research, {80, 840, 3000, 4410, 5700}},
    {SkillType::farming, "farm", &TechSet::farming, {40, 300, 1000, 1470, 3000}},
    {SkillType::construction, "build", &TechSet::construction, {60, 460, 1620, 2370, 3300}},
    {SkillType::crafting, "craft", &TechSet::crafting, {80, 670, 2500, 3625, 4800}},
    {SkillType::healing, "heal", &TechSet::healing, {80, 1350, 3300, 4500, 6000}},
};

TechMenuControlResource ReadTechPrices(const Resource& resource)
{
    TechMenuControlResource record;
    for (const TechPrices& row : techPrices)
        for (int level = 0; level < 5; ++level)
        {
            // Levels count from 0, attributes from 1: research at level 0 reads "research1", else
            // 80, and "research1tp", else what DataStorage requires for that level.
            const std::string attribute = row.word + std::to_string(level + 1);
            (record.lavaTechCosts.*row.member).push_back(resource.GetInt(attribute, row.lavastones[static_cast<size_t>(level)]));
            (record.tpTechCosts.*row.member)
                .push_back(resource.GetInt(attribute + "tp", DataStorage::Technologies().GetRequiredTechForSkillLevel(row.skill, level)));
        }
    return record;
}

// The field's present value goes in as the fallback. The casts rely on `form` matching the
// member's real type, and a form not named here is taken for a std::string.
void ReadAttribute(const Resource& resource, const Field& field, void* record)
{
    const std::string word(field.word);
    void* value = field.In(record);
    switch (field.kind->form)
    {
    case FieldKind::Form::Bool:
        *static_cast<bool*>(value) = resource.GetBool(word, *static_cast<bool*>(value));
        break;
    case FieldKind::Form::Whole:
        *static_cast<int*>(value) = resource.GetInt(word, *static_cast<int*>(value));
        break;
    case FieldKind::Form::Float:
        *static_cast<float*>(value) = resource.GetFloat(word, *static_cast<float*>(value));
        break;
    default:
        *static_cast<std::string*>(value) = resource.GetText(word, *static_cast<std::string*>(value));
    }
}

// The record begins anew, so an attribute that is gone has its built-in value again.
template <class T>
void Read(const std::string& id, T& kept, T record = {})
{
    // With no such resource the kept record stays as it is, earlier remote values included.
    const Resource* resource = RemoteSettings::Get().FindResource(id);
    if (!resource)
        return;
    // The price lists are built apart, and first, because this assignment replaces the whole
    // record; the fields visited next are laid over it.
    if constexpr (std::is_same_v<T, TechMenuControlResource>)
        record = ReadTechPrices(*resource);
    VisitFields(T::Fields(), [&](const Field& field) { ReadAttribute(*resource, field, &record); });
    // Records without `isInit` skip this at compile time.
    if constexpr (requires { record.isInit; })
        record.isInit = true;
    kept = std::move(record);
}
}

void GameSwrveBridge::Awake()
{
    s_instance = this;
    Object().SurviveSceneLoads();
    EventManager::Load::GameLoaded.Subscribe(this, &GameSwrveBridge::HandleGameLoaded);
}

void GameSwrveBridge::HandleGameLoaded()
{
    // Should the game load again, this keeps a single subscription.
    RemoteSettings::Get().ResourcesUpdated.UnsubscribeAll(this);
    RemoteSettings::Get().ResourcesUpdated.Subscribe(this, &GameSwrveBridge::CheckResources);
    // Settings that arrived before the subscription are picked up here.
    CheckResources();
}

void GameSwrveBridge::CheckResources()
{
    for (const auto& campaign : VoskoAdSystem::AdCampaignDefinitions())
    {
        // Begun anew for each campaign and set even when no resource is found, so such a campaign
        // gets the built-in values.
        CampaignResources resources;
        Read(campaign->id, resources);
        campaign->SetResources(resources);
    }
    AdControlResources control;
    Read("adControl", control);
    VoskoAdSystem::AdControl().SetResources(control);
    Read("CraftingAdControl", craftAdRes);
    Read("TechMenuControl", techMenuRes);
    Read("NecklaceCostControl", necklaceCostRes);
    // These names replace the record's own defaults as the start, and stand for each attribute
    // that the found resource lacks.
    Read("FlyingSquirrelControl", squirrelRes,
        {.firstSquirrel = "FlyingSquirrelHome1", .secondSquirrel = "FlyingSquirrelHome2", .thirdSquirrel = "FlyingSquirrelHome3",
            .fourthSquirrel = "FlyingSquirrelHome4"});
    Read("LavastoneGeneratorControl", lavastoneGenRes);
    Read("StarterpackControl", starterpackRes);
    Read("ClothingStoreControl", clothingRes);
    Read("AdIconControl", adIconRes);
    Read("EagleOfSpeedControl", eagleRes);
    Read("TechAdControl", techAdRes);
    Read("IslandGenericControl", islandGenericRes);
    Read("VillagerDeathControl", villagerDeathRes);
    Read("CrafthingHutControl", craftingHutRes); // the service's own spelling
    Read("SurvivalControl", survivalRes);
}
