/*
 * Holds what is shared by all dolls of one kind: lookups by name, skins and the loading from
 * files. Names are turned into positions in the lists, and slots, skins and clips refer to one
 * another by these numbers. Find reads a figure once and hands out the same object afterwards,
 * while Mix builds a new skin from parts of the loaded ones.
 */
#include "engine/figure/FigureData.h"

#include "engine/assets/Assets.h"
#include "engine/core/Log.h"
#include "engine/data/Json.h"

#include <algorithm>

namespace
{
int IndexOf(const auto& list, std::string_view name)
{
    const auto found = std::ranges::find(list, name, [](const auto& item) -> std::string_view { return item.name; });
    return found == list.end() ? -1 : static_cast<int>(found - list.begin());
}
}

// The list of slots grows as needed, so the slot must not be negative. An attachment that is set
// already is replaced in its place.
void FigureSkin::Set(int slot, int attachment, std::shared_ptr<const FigureAttachment> shown)
{
    if (m_slots.size() <= static_cast<size_t>(slot))
        m_slots.resize(slot + 1);
    // The latest attachment with a tone decides for the whole skin. This has to be read before the
    // pointer is moved away below.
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

std::span<const FigureSkin::Entry> FigureSkin::Shown(int slot) const
{
    return static_cast<size_t>(slot) < m_slots.size() ? std::span<const Entry>(m_slots[slot]) : std::span<const Entry>();
}

const std::shared_ptr<const FigureAttachment>& FigureSkin::Find(int slot, int attachment) const
{
    // The method returns a reference, so the empty answer needs an object that outlives the call.
    static const std::shared_ptr<const FigureAttachment> none;
    for (const Entry& entry : Shown(slot))
        if (entry.attachment == attachment)
            return entry.shown;
    return none;
}

int FigureData::FindBone(std::string_view name) const { return IndexOf(bones, name); }
int FigureData::FindSlot(std::string_view name) const { return IndexOf(slots, name); }

// The position in the list is the attachment's number, the same that skins are searched by.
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

// Only pointers are shared, no pictures copied. A group whose chosen skin is unknown, or lacks an
// attachment, leaves a gap, which FigurePose fills from the default skin. Groups are taken in
// order, so the tone comes from the last part that brings one.
std::shared_ptr<FigureSkin> FigureData::Mix(const std::function<std::string_view(std::string_view group)>& choose) const
{
    auto mixed = std::make_shared<FigureSkin>();
    for (const FigureGroup& group : groups)
        if (const FigureSkin* source = FindSkin(choose(group.name)))
            for (const FigureGroup::Part& part : group.parts)
                for (const int attachment : part.attachments)
                    if (const auto& shown = source->Find(part.slot, attachment))
                        mixed->Set(part.slot, attachment, shown);
    return mixed;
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

const FigureAction* FigureData::FindAction(int number) const
{
    // Where several actions share a number, the first in the list answers.
    const auto found = std::ranges::find(actions, number, &FigureAction::number);
    return found == actions.end() ? nullptr : &*found;
}

std::shared_ptr<const FigureData> FigureData::Find(const std::string& name)
{
    static std::map<std::string, std::shared_ptr<const FigureData>> known;
    if (const auto found = known.find(name); found != known.end())
        return found->second;
    // The entry is made before the reading. If that fails, the empty pointer stays, so later calls
    // return none at once instead of reading and logging again.
    std::shared_ptr<const FigureData>& figure = known[name];
    try
    {
        std::vector<Json> parts;
        // For "hero" this takes hero.hats.json but neither hero.json, which is read below as the
        // body, nor heroine.json, since the name must be followed by a dot.
        for (const std::string& path : Assets::List("figures"))
            if (const std::string_view file = std::string_view(path).substr(path.rfind('/') + 1);
                file.starts_with(name + ".") && file.ends_with(".json") && file != name + ".json")
                parts.push_back(Json::Parse(Assets::Read(path).value_or("")));
        const std::optional<std::string> body = Assets::Read("figures/" + name + ".json");
        if (!body)
            throw Json::Error("no such file");
        figure = Parse(Json::Parse(*body), parts);
    }
    catch (const Json::Error& error)
    {
        Log::Error("Figure \"{}\" can't be read: {}", name, error.what());
    }
    return figure;
}
