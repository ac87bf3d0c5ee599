#pragma once
#include "data/ModifierDefinitions.h"
#include "engine/core/Component.h"
#include "store/PurchaseRequest.h"

class CharacterInfoHolder;
class Image;
class Label;
class StateMachine;
class Villager;
class WheelSpinner;

// The wheel that gives a necklace to the villager of the panel below it. A turn is an item that the store
// sells; it is used up in the moment in which the wheel stops on a prize.
class WheelSpinController final : public Component
{
public:
    using Prizes = std::vector<std::shared_ptr<const WheelModifierDefinition>>;

    void Open();
    void Hide(); // first the prize that shows, then the wheel
    bool Showing() const;
    bool Transitioning() const; // opens, closes, buys or turns

    // ---- Buttons
    void HandleSpin(); // buys a turn when there is none
    void HandleSpinAgain();
    void CloseWon();

    // ---- The wheel of this village
    static void SetNextSpin(); // another one
    static Prizes GetCurrentSpin();
    static Prizes GetPreviewSpin();
    static std::string NameOfPrize(const std::string& id);
    static std::string PictureOfPrize(const WheelModifierDefinition& prize); // another turn has one, though it changes nobody

    void Awake() override;
    void Update() override;
    void OnDisable() override { m_isTurning = false; } // its routine has ended, and the turn is still there
    static std::span<const Field> Fields();
    static std::span<const Operation> Operations();

private:
    void Press(bool again);
    void ShowPrice();
    void HandleBought(bool again);
    Routine Turn();
    Routine TellWhenClosed();
    void ShowWon(const Villager& winner, const WheelModifierDefinition& prize);
    bool IsIn(std::initializer_list<std::string_view> states) const;

    bool m_isTurning = false;
    PurchaseRequest m_purchase;

    // Set in the template.
    Ref<WheelSpinner> m_wheel;
    Ref<CharacterInfoHolder> m_card;
    Ref<StateMachine> m_animator;
    Ref<SceneObject> m_buttons, m_freeSpin, m_costSpin, m_priceIcon;
    Ref<Label> m_cost, m_costAgain, m_wonTitle, m_wonText;
    Ref<Image> m_wonStone;
};
