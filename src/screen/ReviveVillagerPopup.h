#pragma once
#include "screen/LavastonePayment.h"
#include "screen/MenuBase.h"

class Label;

// Everybody has died. The first time the island gives its people back, later for lavastones; or new
// ones come. The player must choose, so there is no way back.
class ReviveVillagerPopup : public MenuBase
{
public:
    static constexpr const char* menuId = "ReviveMenu";
    struct Parameters
    {
        bool isFree = false;
    };

    static void ShowRevivePopUp();
    static bool CheckOpen() { return s_instance && s_instance->Open(); }

    // ---- Buttons
    void FreeReviveButton();
    void PaidReviveButton();
    void NewVillagersButton();

    void HandleBackButton() override {}
    void Showing(const MenuParameters& parameters) override;
    static std::span<const Field> Fields();
    static std::span<const Operation> Operations();

protected:
    void OnAwake() override { s_instance = this; }

private:
    static void DoRevive();

    static inline Ref<ReviveVillagerPopup> s_instance;
    Ref<SceneObject> m_freeOption, m_paidOption;
    Ref<Label> m_freeVillagerLabel, m_paidVillagerLabel, m_warningLabel, m_cost;
    LavastonePayment m_payment;
};
