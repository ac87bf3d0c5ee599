#include "devtools/windows/OpenVillage.h"

#include "persistence/GameSaveVillages.h"

bool OpenVillage::HasChanged()
{
    const std::shared_ptr<VillageSaveGroup> open = GameSave::CurrentVillage();
    // Their pointers wouldn't tell one that is gone from none.
    const bool isSame = !m_village.owner_before(open) && !open.owner_before(m_village);
    m_village = open;
    return !isSame;
}
