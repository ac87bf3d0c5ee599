#pragma once
#include "engine/core/BoundCall.h"
#include "engine/core/Component.h"

#include <map>

struct SwrvePopupTrigger
{
    std::string name; // of the reported event
    std::vector<BoundCall> calls;
    static std::span<const Field> Fields();
};

// Opens popups when the game reports certain events.
class SwrvePopupTriggers : public Component
{
public:
    // Tells when survival is unlocked, and offers the starter pack to who comes back.
    void OnStartGame();
    static void CheckForInvitation(); // to survival, for who solves the last riddle later

    void OnEnable() override;
    void OnDisable() override;
    static std::span<const Field> Fields();
    static std::span<const Operation> Operations();

private:
    void HandleEvent(const std::string& name, std::map<std::string, std::string>& parameters);

    std::vector<SwrvePopupTrigger> m_triggers; // the first of a name counts
};
