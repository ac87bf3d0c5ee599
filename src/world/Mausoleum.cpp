#include "world/Mausoleum.h"

#include "villagers/MausoleumMenu.h"
#include "villagers/Villager.h"
#include "world/Island.h"

REGISTER_COMPONENT(Mausoleum);

// A body is known by the name of who died.
void Mausoleum::HandleGive(Villager*, const std::string& item)
{
    Villager* dead = dynamic_cast<Villager*>(Island::GetTarget(item));
    if (!dead || !dead->IsDead())
        return;
    dead->SetBuried(true);
    Island::AdvanceState(dead, this, "buryDead");
}

void Mausoleum::TouchStart(GameInputControl*)
{
    MausoleumMenu::ShowMausoleum();
}
