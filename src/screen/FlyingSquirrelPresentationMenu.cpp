/*
 * Presents a single squirrel with its figure, a title and a message. ShowSquirrel passes on its
 * identifier and whether it grew or was born, and Showing looks it up again and fills the menu.
 */
#include "screen/FlyingSquirrelPresentationMenu.h"

#include "engine/figure/FigureRenderer.h"
#include "engine/ui/OptionalParts.h"
#include "foundation/Utils.h"
#include "nature/FlyingSquirrel.h"
#include "screen/MenuController.h"
#include "world/IslandExtension.h"

REGISTER_COMPONENT(FlyingSquirrelPresentationMenu);

std::span<const Field> FlyingSquirrelPresentationMenu::Fields()
{
    static constexpr Field fields[] = {
        BASE_FIELDS(MenuBase),
        FIELD(FlyingSquirrelPresentationMenu, "figure", m_figure),
        FIELD(FlyingSquirrelPresentationMenu, "title", m_name),
        FIELD(FlyingSquirrelPresentationMenu, "info", m_desc),
    };
    return fields;
}

void FlyingSquirrelPresentationMenu::ShowSquirrel(const FlyingSquirrel& squirrel, bool fromGrowth)
{
    MenuController::Show<FlyingSquirrelPresentationMenu>({.squirrel = squirrel.Identifier(), .fromGrowth = fromGrowth});
}

void FlyingSquirrelPresentationMenu::Showing(const MenuParameters& parameters)
{
    const auto* given = Given<Parameters>(parameters);
    if (!given)
        return;
    // The lookup can fail, and then the figure is hidden and the texts stay as they are.
    const auto* squirrel = IslandExtension::GetTargetType<FlyingSquirrel>(given->squirrel);
    SetShown(m_figure, squirrel != nullptr);
    if (!squirrel)
        return;
    if (m_figure)
    {
        // The scale is five times the factor that Dress returns, so 0.8 would give 4.
        const float size = 5 * squirrel->Dress(*m_figure);
        m_figure->Object().SetLocalScale({size, size, 1});
    }
    const std::string name = squirrel->ShownName();
    SetText(m_name, Utils::Localize("FlyingSquirrelEvolutionTitle", {name}));
    // The same name goes into the title and the message; fromGrowth picks only the message.
    SetText(m_desc, Utils::Localize(given->fromGrowth ? "FlyingSquirrelGrewUpMsg" : "FlyingSquirrelBornMsg", {name}));
}
