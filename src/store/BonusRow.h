#pragma once
#include "engine/core/Component.h"

class Image;
class Label;
namespace Rewards
{
struct Bonus;
}

// What comes with a good that is on sale: a row of its card.
class BonusRow : public Component
{
public:
    // What names a thing or a skill needs a second line.
    static int LinesOf(const Rewards::Bonus& bonus);
    void Setup(const Rewards::Bonus& bonus);
    static std::span<const Field> Fields();

private:
    Ref<Image> m_picture;
    Ref<Label> m_text;
};
