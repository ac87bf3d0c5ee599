#pragma once
#include "engine/core/SceneObject.h"
#include "engine/math/Colour.h"

#include <map>
#include <string>
#include <string_view>
#include <vector>

class FigurePose;
class FigureRenderer;

// Dresses a villager's paper doll: "Head", "Torso", "Legs", "Hat" and "Hair" each take the name of a skin,
// and UpdateSlots() puts one skin together from them. "Necklace" is a single picture, named like its skin,
// that can be taken off and put on: nobody shows it from behind.
class VillagerSlotController final : public Component
{
public:
    // What anybody of this build may wear when nothing else is known.
    const std::vector<std::string>& GetSkins();
    // A skin that the figure lacks becomes a random one.
    void SetSlot(const std::string& slot, const std::string& skin, bool autoUpdate);
    void UpdateSlots();
    void SetSlotColor(std::string_view slot, const Colour& colour);
    void ToggleSlot(std::string_view slot, bool active);
    const std::string& Skin(std::string_view slot) const;

    static std::span<const Field> Fields();

private:
    FigurePose* Pose() const;

    // Set in the template.
    Ref<FigureRenderer> m_skeleton;
    std::string m_skinPrefix; // of the names of the skins that fit

    std::vector<std::string> m_skins;
    std::map<std::string, std::string, std::less<>> m_slots;
};
