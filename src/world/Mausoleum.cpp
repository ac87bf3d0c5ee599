#include "world/Mausoleum.h"

#include "villagers/MausoleumMenu.h"
#include "villagers/People.h"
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
    return IsDead(AsVillager(Island::GetTarget(name)));
}

void Mausoleum::Bury(const std::string& name)
{
    Island::AdvanceState(AsVillager(Island::GetTarget(name)), this, "buryDead");
}

void Mausoleum::TouchStart(GameInputControl*)
{
    MausoleumMenu::ShowMausoleum();
}
