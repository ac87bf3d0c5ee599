#pragma once
#include "screen/MenuBase.h"

class Image;
class Label;

// Tells a returning player of the starter pack, which the store sells for a while from then on.
class StarterPackOfferMenu : public MenuBase
{
public:
    static void Display();
    void GotIt();

    void Showing(const MenuParameters& parameters) override;
    void Hiding(bool stillQueued) override; // who hasn't seen it to the end is offered it again
    static std::span<const Field> Fields();
    static std::span<const Operation> Operations();

private:
    Ref<Image> m_picture;
    Ref<Label> m_name, m_text, m_gift, m_price;
};
