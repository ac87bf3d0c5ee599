/*
 * Keeps a skin name for each slot and turns the names into the look of a figure's pose. SetSlot()
 * stores a name and UpdateSlots() mixes what Skin() answers into one skin, so several slots can be
 * set before a single update. Colours and toggled pictures go straight to the pose. Without a pose
 * names are still stored, but they don't show until a later UpdateSlots() finds one.
 */
#include "villagers/VillagerSlotController.h"

#include "engine/figure/FigureRenderer.h"
#include "foundation/RandomExtensions.h"

REGISTER_COMPONENT(VillagerSlotController);

std::span<const Field> VillagerSlotController::Fields()
{
    static constexpr Field fields[] = {
        FIELD(VillagerSlotController, "skeleton", m_skeleton),
        FIELD(VillagerSlotController, "skinPrefix", m_skinPrefix),
    };
    return fields;
}

FigurePose* VillagerSlotController::Pose() const
{
    return m_skeleton ? m_skeleton->Pose() : nullptr;
}

const std::vector<std::string>& VillagerSlotController::GetSkins()
{
    // Filled on the first call that finds a pose and a prefix, then kept; while nothing has
    // matched, the next call searches again.
    if (const FigurePose* pose = Pose(); pose && m_skins.empty() && !m_skinPrefix.empty())
        for (const FigureSkin& skin : pose->Figure().Skins())
            if (skin.name.starts_with(m_skinPrefix))
                m_skins.push_back(skin.name);
    return m_skins;
}

const std::string& VillagerSlotController::Skin(std::string_view slot) const
{
    static const std::string standard = "default";
    const auto found = m_slots.find(slot);
    return found == m_slots.end() || found->second.empty() ? standard : found->second;
}

void VillagerSlotController::SetSlot(const std::string& slot, const std::string& skin, bool autoUpdate)
{
    const FigurePose* pose = Pose();
    const bool known = pose && pose->Figure().FindSkin(skin);
    m_slots[slot] = known ? skin : RandomExtensions::GetRandom(GetSkins());
    if (autoUpdate)
        UpdateSlots();
}

void VillagerSlotController::UpdateSlots()
{
    FigurePose* pose = Pose();
    if (!pose)
        return;
    pose->SetSkin(pose->Figure().Mix([this](std::string_view slot) -> std::string_view { return Skin(slot); }));
    pose->SetToSetupPose();
}

void VillagerSlotController::SetSlotColor(std::string_view slot, const Colour& colour)
{
    FigurePose* pose = Pose();
    if (!pose)
        return;
    pose->SetSlotColour(slot, colour);
    // The name may be a slot's or a group's; a group passes the colour on to the slots of its
    // parts.
    for (const FigureGroup& group : pose->Figure().groups)
        if (group.name == slot)
            for (const FigureGroup::Part& part : group.parts)
                pose->SetSlotColour(pose->Figure().slots[part.slot].name, colour);
}

void VillagerSlotController::ToggleSlot(std::string_view slot, bool active)
{
    FigurePose* pose = Pose();
    if (!pose)
        return;
    // A group gets its look from the mixed skin and is refused here. Another slot takes the
    // attachment named like its skin, or an empty name to take it off.
    if (std::ranges::find(pose->Figure().groups, slot, &FigureGroup::name) != pose->Figure().groups.end())
        DebugTool::LogError("Can't toggle slots directly controlled by skin");
    else
        pose->SetAttachment(slot, active ? std::string_view(Skin(slot)) : std::string_view());
}
