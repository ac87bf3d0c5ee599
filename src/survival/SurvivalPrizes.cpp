/*
 * Fills the three prize cards of a scenario with trophy, reward names, picture and a sign for what
 * has been won. What counts as won is the scenario's record, not the rank of one village.
 */
#include "survival/SurvivalPrizes.h"

#include "data/DataStorage.h"
#include "engine/core/SceneObject.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/OptionalParts.h"
#include "foundation/Utils.h"
#include "persistence/GameSaveSurvival.h"
#include "store/StoreItem.h"
#include "survival/SurvivalGameDefinition.h"
#include "survival/Trophies.h"

REGISTER_COMPONENT(SurvivalPrizes);

std::span<const Field> SurvivalPrizes::Fields()
{
    static constexpr Field fields[] = {FIELD(SurvivalPrizes, "cards", m_cards)};
    return fields;
}

namespace
{
// Gives null if the card lacks the child, so a template may leave parts out.
template <class Part>
Ref<Part> PartOf(const SceneObject& card, const char* name)
{
    const SceneObject* part = card.FindChild(name);
    return part ? part->Get<Part>() : nullptr;
}
}

void SurvivalPrizes::Show(const SurvivalGameDefinition& scenario)
{
    const int best = GameSave::GetMilestoneRecord(scenario.id);
    // In rank order, since the index gives the rank: card 0 is bronze with rank 1.
    const std::vector<std::string>* prizes[] = {&scenario.bronzeReward, &scenario.silverReward, &scenario.goldReward};
    for (size_t i = 0; i < std::min(m_cards.size(), std::size(prizes)); ++i)
    {
        if (!m_cards[i])
            continue;
        const SceneObject& card = *m_cards[i];
        const int rank = static_cast<int>(i) + 1;
        ShowTrophy(PartOf<Image>(card, "Cup"), rank);
        const std::string names = RewardNames(*prizes[i]);
        SetText(PartOf<Label>(card, "Name"), names.empty() ? Utils::Localize("Survival_RewardsNone") : names);
        // A card has room for one picture, so the first reward stands for them all; without
        // rewards the picture name is empty.
        const auto good = prizes[i]->empty() ? nullptr : DataStorage::GetStoreItem(prizes[i]->front());
        if (const Ref<Image> picture = PartOf<Image>(card, "Picture"))
            picture->ShowSprite(good ? StoreItem::PictureOf(*good) : "");
        // Lower ranks count as won too: a record of 2 marks bronze and silver.
        SetShown(Ref<SceneObject>(card.FindChild("Won")), best >= rank);
    }
}
