/*
 * Holds a bar's settings and its filled fraction; SetPercent stores the fraction and passes it on
 * to the layout, while a change to the public settings shows only after the next UpdateBar.
 */
#pragma once
#include "engine/ui/LayoutRect.h"

class Image;

namespace Scopix
{
// A bar that fills its frame by a fraction, from any of its four sides.
class ProgressBar final : public Component
{
public:
    // The values index the table of places in UpdateBar, so their order must match its rows.
    enum class Type
    {
        LeftToRight,
        RightToLeft,
        TopToBottom,
        BottomToTop
    };
    struct Insets
    {
        int left = 0, right = 0, top = 0, bottom = 0;
        static std::span<const Field> Fields();
    };
    Type Direction = Type::LeftToRight;
    Insets Padding;
    Ref<Image> Bar;

    float Percent() const { return m_percent; }
    void SetPercent(float percent);
    void UpdateBar();

    void Awake() override;
    static std::span<const Field> Fields();

private:
    float m_percent = 0;
    Ref<LayoutRect> m_holder;
};
}
ENUM_NAMES(Scopix::ProgressBar::Type, ENUM_NAME(Scopix::ProgressBar::Type, LeftToRight), ENUM_NAME(Scopix::ProgressBar::Type, RightToLeft),
    ENUM_NAME(Scopix::ProgressBar::Type, TopToBottom), ENUM_NAME(Scopix::ProgressBar::Type, BottomToTop));
