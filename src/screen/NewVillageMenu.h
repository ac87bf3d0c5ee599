#pragma once
#include "data/VillagerGender.h"
#include "persistence/SaveController.h"
#include "screen/MenuBase.h"

#include <optional>

class Button;
class NewVillageCharacterHolder;
class NewVillageSelectedCharacterHolder;
class Villager;

// Who comes along? The player picks the five first people of a village, one random candidate after the
// other; among them a woman and a man who can have children. Nobody lives on the island until then, so
// the popup can't be left otherwise.
class NewVillageMenu : public MenuBase
{
public:
    static bool CheckOpen() { return s_instance && s_instance->Open(); }
    static void ShowNewVillageMenu();

    void HandleAccept();
    void Reroll() { GenerateCandidate(); }
    void HandleReject(int place); // of one who was chosen

    void HandleBackButton() override {}
    void Showing(const MenuParameters& parameters) override;
    void Hiding(bool stillQueued) override;
    static std::span<const Field> Fields();
    static std::span<const Operation> Operations();

protected:
    void OnAwake() override { s_instance = this; }

private:
    std::vector<Villager*> Chosen() const;
    bool HasParent(VillagerGender gender) const; // among them
    bool CanFound() const { return Chosen().size() == m_holders.size() && HasParent(VillagerGender::female) && HasParent(VillagerGender::male); }
    void GenerateCandidate();
    void Confirm();
    void Proceed();
    void StoreChosen() const;
    void DestroyChosen();

    static inline Ref<NewVillageMenu> s_instance;
    std::vector<Ref<NewVillageSelectedCharacterHolder>> m_holders; // filled from the first
    Ref<NewVillageCharacterHolder> m_centerHolder;
    Ref<Button> m_acceptButton;
    std::optional<SaveGuard> m_noSaving; // while it shows
};
