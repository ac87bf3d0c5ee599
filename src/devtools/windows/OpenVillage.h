#pragma once
#include <memory>

struct VillageSaveGroup;

// Notices when another village was opened, or none is open any more: what an editor shows is then of no use.
class OpenVillage
{
public:
    bool HasChanged();

private:
    std::weak_ptr<VillageSaveGroup> m_village;
};
