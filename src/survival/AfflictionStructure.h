#pragma once
#include "buildings/BuiltOfPieces.h"

// Something that villagers build against an affliction, piece by piece, out of things that they make. It grows
// from picture to picture.
class AfflictionStructure : public BuiltOfPieces
{
public:
    std::string ObjectType() const override { return "AfflictionStructure"; }
    void UpdateState() override;
    std::string DecidePlan(const Villager* source, Refusal& refusal) const override;
    std::span<const Taking> Takings() const override;
    static std::span<const Field> Fields();
    static std::span<const Reading> Readings();

    void SetSprites(std::vector<std::string> sprites);
    int GetAmountToComplete() const override;
    bool Started() const { return Stage() > 0; }
    void ClearSprite(bool clear);
    const std::string& ShownSprite() const { return m_shownSprite; }
    static Colour TintOf(const std::string& sprite); // the bare ground takes the colour of the island

protected:
    virtual const char* NeedsItem() const { return "afflictionstructureNeedResourceFeedback"; }
    void HandlePieceAdded() override;
    int IsWanted(const std::string& item) const;
    int Stage() const;
    void ShowSprite(const std::string& name);

private:
    std::vector<std::string> sprites; // the first one is the empty site, the last one the finished work
    std::string m_shownSprite;
};

// The same built of bricks: those of the row under way lie before it.
class AfflictionItemStructure final : public AfflictionStructure
{
public:
    std::string ObjectType() const override { return "AfflictionItemStructure"; }
    void UpdateState() override;
    static std::span<const Field> Fields();

protected:
    const char* NeedsItem() const override { return "afflictionStructureFeedback"; }

private:
    std::string spriteName; // without its last digit
    std::vector<Ref<SceneObject>> bricks;
};

// A place where villagers hand things over that an affliction asks for.
class AfflictionItemHandler final : public InteractiveObject
{
public:
    std::string ObjectType() const override { return "AfflictionItemHandler"; }
    void OnEnable() override { UpdateState(); } // its affliction begins, or goes on
    void UpdateState() override;
    std::string DecidePlan(const Villager* source, Refusal& refusal) const override;
    std::span<const Taking> Takings() const override;
    static std::span<const Field> Fields();

private:
    int IsWanted(const std::string& item) const;
    void Take(const std::string& item);

    std::vector<Ref<SceneObject>> lights; // one for each thing that was handed over
};
