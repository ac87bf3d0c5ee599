#pragma once
#include "devtools/toolkit/AlertWindow.h"
#include "engine/data/Json.h"

// What the player owns by the backend's word. Taking something away is a script there.
class ServerInventoryEditor final : public Scopix::FloatingWindow
{
public:
    void OnDisable() override;
    void HandleDelete(const std::string& instanceId);

protected:
    void DrawContent() override;

private:
    void StartDelete(const std::string& instanceId);
    void HandleResponse(const std::string& function, const Json& result);
    void HandleFailure(const std::string& function);
    void EndWait();

    Ref<Scopix::AlertWindow> m_alert;
};
