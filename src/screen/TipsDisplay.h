#pragma once
#include "engine/core/Component.h"

class Label;

// One piece of good advice after the other, each once, until the widget is turned on again.
class TipsDisplay : public Component
{
public:
    void Awake() override;
    void OnEnable() override;
    void Update() override;
    static std::span<const Field> Fields();

private:
    void HandleDefinitionLoaded();
    void ShowTip();
    bool HasMore() const { return shownTips.size() < tips.size(); }

    Ref<Label> text;
    std::vector<int> tips;
    std::vector<int> shownTips;
    double lastTipShown = -1; // game time
};
