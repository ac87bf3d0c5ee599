/*
 * Turns parsed JSON into a FigureData, resolving names to indices or pointers as it goes. Parse
 * runs one reader over the main document and then over the extra parts, and the reader fills the
 * figure in place. A lookup finds just what was read before it, so bones, slots, views and groups
 * come first, then skins and clips, and at last actions. Attachment names are numbered at first
 * mention, and slots, groups, skins and clips share those numbers. A bone, slot, view or clip that
 * can't be found throws, so Parse never returns a half-read figure.
 */
#include "engine/data/Json.h"
#include "engine/figure/FigureData.h"

#include <algorithm>
#include <fmt/format.h>

namespace
{
// Thrown while the figure loads, so that a misspelt word never shows as a limb that hangs still.
[[noreturn]] void Fail(std::string_view what, std::string_view word)
{
    throw Json::Error(fmt::format("{} \"{}\"", what, word));
}

int Known(int index, std::string_view what, std::string_view word)
{
    if (index < 0)
        Fail(what, word);
    return index;
}

// The fallback stands in unless there are exactly two entries, so a missing "scale" becomes 1, 1.
Vector2 Pair(const Json& json, Vector2 fallback)
{
    return json.Size() == 2 ? Vector2{json[size_t{0}].AsFloat(), json[size_t{1}].AsFloat()} : fallback;
}

// Nothing given stays empty and leaves the default to the caller, while text that is no colour
// throws instead of falling back.
std::optional<Colour> ReadColour(const Json& json)
{
    if (json.IsNull())
        return std::nullopt;
    const std::optional<Colour> colour = Colour::Parse(json.AsText());
    if (!colour)
        Fail("not a colour:", json.AsText());
    return colour;
}

float BoneOffset::*Channel(std::string_view word)
{
    static constexpr struct { std::string_view word; float BoneOffset::*channel; } channels[] = {
        {"x", &BoneOffset::x},
        {"y", &BoneOffset::y},
        {"turn", &BoneOffset::rotation},
        {"width", &BoneOffset::scaleX},
        {"height", &BoneOffset::scaleY},
    };
    for (const auto& entry : channels)
        if (entry.word == word)
            return entry.channel;
    Fail("unknown movement", word);
}

// Smooth has no word of its own and is chosen by leaving the ease out; a word other than the two
// below throws.
FigureTrack::Ease ReadEase(const Json& json)
{
    if (json.IsNull())
        return FigureTrack::Ease::Smooth;
    if (json.AsText() == "linear")
        return FigureTrack::Ease::Linear;
    if (json.AsText() == "hold")
        return FigureTrack::Ease::Hold;
    Fail("unknown ease", json.AsText());
}
}

// Keeps the view names between calls, so the same reader has to serve the main document and its
// parts, with ReadBody first.
class FigureReader
{
public:
    explicit FigureReader(FigureData& figure) : m_figure(figure) {}

    void ReadBody(const Json& json)
    {
        for (const Json& item : json["bones"].Items())
        {
            FigureBone& bone = m_figure.bones.emplace_back();
            const std::string& parent = item["parent"].AsText();
            // The new bone has no name yet, so it can't be found as its own parent. A parent must
            // be listed earlier and so has the smaller index: with "hip" first and "arm" hanging
            // from it, hip gets the parent -1 and arm gets 0.
            bone.parent = parent.empty() ? -1 : Known(m_figure.FindBone(parent), "unknown parent bone", parent);
            bone.name = item["name"].AsText();
            bone.position = Pair(item["at"], {});
            bone.rotation = item["turn"].AsFloat();
        }
        for (const Json& item : json["slots"].Items())
        {
            FigureSlot slot;
            slot.name = item["name"].AsText();
            slot.bone = Known(m_figure.FindBone(item["bone"].AsText()), "unknown bone", item["bone"].AsText());
            slot.attachment = AttachmentNumber(item["shows"].AsText());
            slot.toned = item["toned"].AsBool();
            m_figure.slots.push_back(std::move(slot));
        }
        for (const auto& [name, list] : json["views"].Members())
        {
            std::vector<int>& view = m_figure.views.emplace_back();
            // Names and views grow together, so the place of a name here is the index that
            // ReadClips stores in clip.view.
            m_viewNames.push_back(name);
            for (const Json& slot : list.Items())
                view.push_back(Known(m_figure.FindSlot(slot.AsText()), "unknown slot", slot.AsText()));
        }
        for (const auto& [name, parts] : json["groups"].Members())
        {
            FigureGroup& group = m_figure.groups.emplace_back();
            group.name = name;
            for (const auto& [slot, attachments] : parts.Members())
            {
                FigureGroup::Part& part = group.parts.emplace_back();
                part.slot = Known(m_figure.FindSlot(slot), "unknown slot", slot);
                for (const Json& attachment : attachments.Items())
                    part.attachments.push_back(AttachmentNumber(attachment.AsText()));
            }
        }
        const std::vector<Json>& bounds = json["bounds"].Items();
        if (bounds.size() == 4)
            m_figure.bounds = {bounds[0].AsFloat(), bounds[1].AsFloat(), bounds[2].AsFloat(), bounds[3].AsFloat()};
        // Stands in the list before ReadSkins runs, so an entry named "default" fills this skin.
        m_figure.m_skins.emplace_back().name = "default";
    }

    void ReadSkins(const Json& json)
    {
        for (const auto& [name, slots] : json["skins"].Members())
        {
            // A name met again, in this document or a later part, extends the skin already there.
            // The const comes from FindSkin alone; the figure is still being built and is not
            // const itself.
            const FigureSkin* known = m_figure.FindSkin(name);
            FigureSkin& skin = known ? const_cast<FigureSkin&>(*known) : m_figure.m_skins.emplace_back();
            skin.name = name;
            for (const auto& [slotName, attachments] : slots.Members())
            {
                const int slot = Known(m_figure.FindSlot(slotName), "unknown slot", slotName);
                for (const auto& [attachment, shown] : attachments.Members())
                    skin.Set(slot, AttachmentNumber(attachment), ReadAttachment(shown));
            }
        }
    }

    void ReadClips(const Json& json)
    {
        for (const auto& [name, item] : json["clips"].Members())
        {
            FigureClip clip;
            if (const std::string& model = item["like"].AsText(); !model.empty())
            {
                // The model must have been read before, from this document or an earlier one. The
                // clip gets a copy, so a later clip that replaces the model doesn't change it.
                const FigureClip* found = m_figure.FindClip(model);
                if (!found)
                    Fail("unknown clip", model);
                clip = *found;
                // Has to come before the new length is set, because Stretch divides by the old
                // one. A model of length 2 and a length of 3 give the factor 1.5, and a key at 1
                // moves to 1.5.
                Stretch(clip, item["length"].AsFloat(clip.length));
            }
            clip.name = name;
            // The floor keeps stored lengths above zero, which Stretch needs when another clip
            // takes this one as its model.
            clip.length = std::max(0.01f, item["length"].AsFloat(clip.length));
            clip.loops = item["loops"].AsBool(clip.loops);
            if (const std::string& view = item["view"].AsText(); !view.empty())
            {
                const auto found = std::ranges::find(m_viewNames, view);
                clip.view = Known(found == m_viewNames.end() ? -1 : static_cast<int>(found - m_viewNames.begin()), "unknown view", view);
            }
            ReadTracks(item, clip);
            m_figure.m_clips.insert_or_assign(name, std::move(clip));
        }
    }

    void ReadActions(const Json& json)
    {
        // Each name becomes an action of its own; those of one item share its number and clips.
        for (const Json& item : json["actions"].Items())
            for (const Json& name : item["names"].Items())
            {
                FigureAction action;
                action.name = name.AsText();
                action.number = item["number"].AsInt();
                action.front = NamedClip(item["front"]);
                action.back = item.Has("back") ? NamedClip(item["back"]) : action.front;
                m_figure.actions.push_back(std::move(action));
            }
        if (json.Has("always"))
            m_figure.always = NamedClip(json["always"]);
    }

private:
    // A new name is no mistake here but gets the next number, because slots mention attachments
    // before the skins that describe them are read. With two names known, a third gets 2.
    int AttachmentNumber(std::string_view name)
    {
        if (name.empty())
            return FigureData::NoAttachment;
        if (const int known = m_figure.FindAttachment(name); known >= 0)
            return known;
        m_figure.m_attachmentNames.emplace_back(name);
        return static_cast<int>(m_figure.m_attachmentNames.size()) - 1;
    }

    const FigureClip* NamedClip(const Json& json) const
    {
        const FigureClip* clip = m_figure.FindClip(json.AsText());
        if (!clip)
            Fail("unknown clip", json.AsText());
        return clip;
    }

    static std::shared_ptr<const FigureAttachment> ReadAttachment(const Json& json)
    {
        auto attachment = std::make_shared<FigureAttachment>();
        attachment->sprite = json["sprite"].AsText();
        attachment->place = Transform2::From(Pair(json["at"], {}), json["turn"].AsFloat(), Pair(json["scale"], {1, 1}));
        attachment->colour = ReadColour(json["colour"]).value_or(Colour::White());
        attachment->tone = ReadColour(json["tone"]);
        return attachment;
    }

    static void Stretch(FigureClip& clip, float length)
    {
        const float factor = length / clip.length;
        for (FigureTrack& track : clip.tracks)
            for (FigureTrack::Key& key : track.keys)
                key.time *= factor;
        for (FigureSwitch& change : clip.switches)
            for (FigureSwitch::Key& key : change.keys)
                key.time *= factor;
    }

    // Lays the clip's own tracks over those copied from its model, by bone and channel: if the
    // model moves an arm by "x" and "turn" and the clip gives "turn", the model's "x" stays.
    void ReadTracks(const Json& item, FigureClip& clip)
    {
        for (const auto& [boneName, channels] : item["bones"].Members())
        {
            const int bone = Known(m_figure.FindBone(boneName), "unknown bone", boneName);
            for (const auto& [word, keys] : channels.Members())
            {
                FigureTrack track{bone, Channel(word), {}};
                // A single number holds for the whole clip.
                if (keys.IsNumber())
                    track.keys.push_back({0, keys.AsFloat(), FigureTrack::Ease::Hold});
                for (const Json& key : keys.Items())
                    track.keys.push_back({key[size_t{0}].AsFloat(), key[size_t{1}].AsFloat(), ReadEase(key[size_t{2}])});
                if (track.keys.empty())
                    Fail("no keys for", boneName);
                // What a clip says itself replaces what it took over.
                std::erase_if(clip.tracks, [&](const FigureTrack& old) { return old.bone == bone && old.channel == track.channel; });
                clip.tracks.push_back(std::move(track));
            }
        }
        for (const auto& [slotName, keys] : item["slots"].Members())
        {
            FigureSwitch change{Known(m_figure.FindSlot(slotName), "unknown slot", slotName), {}};
            // A bare name shows from time 0 on, as a single number does for a bone.
            if (keys.IsText())
                change.keys.push_back({0, AttachmentNumber(keys.AsText())});
            for (const Json& key : keys.Items())
                change.keys.push_back({key[size_t{0}].AsFloat(), AttachmentNumber(key[size_t{1}].AsText())});
            if (change.keys.empty())
                Fail("no keys for", slotName);
            std::erase_if(clip.switches, [&](const FigureSwitch& old) { return old.slot == change.slot; });
            clip.switches.push_back(std::move(change));
        }
    }

    FigureData& m_figure;
    std::vector<std::string> m_viewNames;
};

std::shared_ptr<const FigureData> FigureData::Parse(const Json& json, const std::vector<Json>& parts)
{
    auto figure = std::make_shared<FigureData>();
    FigureReader reader(*figure);
    reader.ReadBody(json);
    reader.ReadSkins(json);
    reader.ReadClips(json);
    for (const Json& part : parts)
    {
        reader.ReadSkins(part);
        reader.ReadClips(part);
    }
    // Actions hold pointers to clips, so they wait until the parts are through: the main document
    // may name a clip that a part brings.
    reader.ReadActions(json);
    for (const Json& part : parts)
        reader.ReadActions(part);
    return figure;
}
