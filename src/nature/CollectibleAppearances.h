#pragma once
#include "data/CollectibleDefinitions.h"
#include "foundation/ClockTime.h"
#include "world/InteractiveObject.h"

#include <map>
#include <memory>

// A collectible that lies on the island for a while; who picks it up finds it. It has the collectible's name.
class CollectibleObject final : public InteractiveObject
{
public:
    std::string ObjectType() const override { return "Collectible"; }
    void OnSetup() override;
    bool AdvanceState(Villager* source) override;
    static std::span<const Field> Fields();

    void Activate(Vector2 place);
    void Hide();
};

// One place at a time for a group of collectibles: now and then one of them turns up in one of its areas.
struct CollectibleAppearanceGroup
{
    std::string m_id;
    std::vector<Ref<BoxCollider>> m_spawnPoints;
    static std::span<const Field> Fields();

    std::shared_ptr<const CollectibleAppearanceGroupDefinition> m_definition;
    std::shared_ptr<const CollectibleItemDefinition> m_activeCollectible;
    VillageTime m_lastAppearanceCheckTime; // by the village's clock, as the next one
    VillageTime m_lastActivationTime;
    std::map<std::string, int> m_numAppearancesThisSession;

    void Initialize();
    void Update();
    void BeginAnew(); // all of them may appear again

private:
    std::vector<std::shared_ptr<const CollectibleItemDefinition>> Candidates() const;
    void Appear(const std::shared_ptr<const CollectibleItemDefinition>& item);
    void Disappear();
};

class CollectibleAppearanceGroupManager final : public Component
{
public:
    void Awake() override;
    void Update() override;
    static std::span<const Field> Fields();

private:
    void HandleMapReady();
    void HandlePause(bool paused);

    std::vector<CollectibleAppearanceGroup> m_appearanceGroups;
    bool m_isReady = false;
    float m_sinceUpdate = 0;
    VillageTime m_day; // on which the last update was
};
