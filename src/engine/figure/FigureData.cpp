#include "engine/figure/FigureData.h"

#include <algorithm>

namespace
{
int IndexOf(const auto& list, std::string_view name)
{
    const auto found = std::ranges::find(list, name, [](const auto& item) -> std::string_view { return item.name; });
    return found == list.end() ? -1 : static_cast<int>(found - list.begin());
}
}

void FigureSkin::Set(int slot, int attachment, std::shared_ptr<const FigureAttachment> shown)
{
    if (m_slots.size() <= static_cast<size_t>(slot))
        m_slots.resize(slot + 1);
    if (shown && shown->tone)
        m_tone = *shown->tone;
    for (Entry& entry : m_slots[slot])
        if (entry.attachment == attachment)
        {
            entry.shown = std::move(shown);
            return;
        }
    m_slots[slot].push_back({attachment, std::move(shown)});
}

const std::shared_ptr<const FigureAttachment>& FigureSkin::Find(int slot, int attachment) const
{
    static const std::shared_ptr<const FigureAttachment> none;
    if (static_cast<size_t>(slot) < m_slots.size())
        for (const Entry& entry : m_slots[slot])
            if (entry.attachment == attachment)
                return entry.shown;
    return none;
}

int FigureData::FindBone(std::string_view name) const { return IndexOf(bones, name); }
int FigureData::FindSlot(std::string_view name) const { return IndexOf(slots, name); }

int FigureData::FindAttachment(std::string_view name) const
{
    const auto found = std::ranges::find(m_attachmentNames, name);
    return found == m_attachmentNames.end() ? NoAttachment : static_cast<int>(found - m_attachmentNames.begin());
}

const FigureSkin* FigureData::FindSkin(std::string_view name) const
{
    const int index = IndexOf(m_skins, name);
    return index < 0 ? nullptr : &m_skins[index];
}

const FigureClip* FigureData::FindClip(std::string_view name) const
{
    const auto found = m_clips.find(name);
    return found == m_clips.end() ? nullptr : &found->second;
}

const FigureAction* FigureData::FindAction(std::string_view name) const
{
    const int index = IndexOf(actions, name);
    return index < 0 ? nullptr : &actions[index];
}
