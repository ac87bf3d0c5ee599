#pragma once
#include "devtools/toolkit/FloatingWindow.h"

// What the player owns by the backend's word. Taking something away is a script there.
class ServerInventoryEditor final : public Scopix::FloatingWindow
{
public:
    void HandleDelete(const std::string& instanceId);

protected:
    void DrawContent() override;
};
