#pragma once
#include "screen/MenuBase.h"

class FigureRenderer;
class FlyingSquirrel;
class Label;

// Announces that a flying squirrel was born or has grown.
class FlyingSquirrelPresentationMenu : public MenuBase
{
public:
    static constexpr const char* menuId = "FlyingSquirrelPresentationMenu";
    struct Parameters
    {
        std::string squirrel; // its identifier
        bool fromGrowth = false;
    };

    static void ShowSquirrel(const FlyingSquirrel& squirrel, bool fromGrowth);

    void Showing(const MenuParameters& parameters) override;
    static std::span<const Field> Fields();

private:
    Ref<FigureRenderer> m_figure;
    Ref<Label> m_name, m_desc;
};
