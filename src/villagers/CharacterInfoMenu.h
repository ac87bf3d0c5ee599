#pragma once
#include "screen/MenuBase.h"

class CharacterInfoHolder;
class Villager;
class WheelSpinController;

// The large panel about one villager, with buttons to those before and after it.
class CharacterInfoMenu : public MenuBase
{
public:
    static constexpr const char* menuId = "CharacterInfoMenu";
    struct Parameters
    {
        int villager = 0; // its number
    };

    static void ShowInfoMenu(const Villager* villager);
    static bool CheckOpen() { return s_instance && s_instance->Open(); }
    static std::string VillagerShowing(); // its identifier
    static void ForceNextVillager();      // the one that shows is gone
    static void ForceHide();

    // ---- Buttons
    void HandleNextVillager() { Page(true); }
    void HandlePreviousVillager() { Page(false); }
    void HandleAddLavaStone(); // opens the necklace wheel
    void HandleAboutBreedPressed();
    void HandleAboutGathering();

    void Showing(const MenuParameters& parameters) override;
    void BeingShown(const MenuParameters& parameters) override;
    void Hiding(bool stillQueued) override;
    void Hide() override;
    void HandleBackButton() override;
    static std::span<const Field> Fields();
    static std::span<const Operation> Operations();

protected:
    void OnAwake() override { s_instance = this; }

private:
    void Setup(Villager* villager);
    void Page(bool forward);
    Villager* Shown() const;

    static inline Ref<CharacterInfoMenu> s_instance;
    Ref<CharacterInfoHolder> m_characterHolder;
    Ref<WheelSpinController> m_wheelSpinner;
};
