#pragma once
#include "engine/core/Component.h"

#include <string>

class Label;

// The bar with the three balances, and what the survival game shows beside them.
class CurrencyTopBar : public Component
{
public:
    static CurrencyTopBar* instance() { return s_instance.Get(); }
    // Where the coins of "FD", "LS" or "TP" start or land; none for anything else.
    static SceneObject* GetHolder(const std::string& code);
    static SceneObject* HolderFood() { return GetHolder("FD"); }
    static SceneObject* HolderLavastone() { return GetHolder("LS"); }
    static SceneObject* HolderTechpoints() { return GetHolder("TP"); }

    void OnEnable() override;
    void OnDisable() override;
    void Update() override;
    static std::span<const Field> Fields();

private:
    void SetGamemodeDesc();

    int m_days = 0; // as it shows them
    static inline Ref<CurrencyTopBar> s_instance;
    Ref<SceneObject> m_holderFood, m_holderLavastone, m_holderTechpoints;
    Ref<SceneObject> m_SurvivalModeHolder, m_SurvivalDayHolder, m_milestoneButton, m_puzzlesButton;
    Ref<Label> m_SurvivalModeDescription, m_SurvivalDayText;
};
