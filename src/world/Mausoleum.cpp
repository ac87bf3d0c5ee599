/*
 * Takes in dead villagers by name: IsUnburied decides whether a body is accepted, and Bury marks
 * it and advances the island's "buryDead" state.
 */
#include "world/Mausoleum.h"

#include "villagers/MausoleumMenu.h"
#include "villagers/Villager.h"
#include "world/Island.h"
#include "world/Taking.h"

REGISTER_COMPONENT(Mausoleum);

// A body is known by the name of who died.
std::span<const Taking> Mausoleum::Takings() const
{
    static constexpr Taking rows[] = {Takes<&Mausoleum::IsUnburied, &Mausoleum::Bury>(nullptr)};
    return rows;
}

bool Mausoleum::IsUnburied(const std::string& name) const
{
    const Villager* dead = dynamic_cast<Villager*>(Island::GetTarget(name));
    return dead && dead->IsDead();
}

// Only for a name that IsUnburied has accepted, since the villager is used here without another
// check.
void Mausoleum::Bury(const std::string& name)
{
    Villager* dead = dynamic_cast<Villager*>(Island::GetTarget(name));
    dead->SetBuried(true);
    Island::AdvanceState(dead, this, "buryDead");
}

void Mausoleum::TouchStart(GameInputControl*)
{
    WhenTapped(MausoleumMenu::ShowMausoleum);
}
