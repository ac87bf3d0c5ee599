#pragma once
#include "engine/figure/FigureClip.h"
#include "engine/math/Colour.h"
#include "engine/math/Rect.h"
#include "engine/math/Transform2.h"

#include <functional>
#include <map>
#include <memory>
#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <vector>

class Json;
class Sprite;

struct FigureBone
{
    std::string name;
    int parent = -1; // always an earlier bone
    Vector2 position;
    float rotation = 0;
};

struct FigureSlot
{
    std::string name;
    int bone = 0;
    int attachment = -1; // shown in the set-up pose
    bool toned = false;  // takes the colour of the figure's skin
};

// A picture and where it sits on its slot's bone.
struct FigureAttachment
{
    std::string sprite;
    Transform2 place;
    Colour colour;
    // The colour that this attachment gives to all toned slots: a face decides on the hands, too.
    std::optional<Colour> tone;

    // Found at the first drawing.
    mutable std::shared_ptr<const Sprite> picture;
    mutable bool isMissing = false;
};

// Which picture each slot shows under each attachment name. One comes from the file per name; a
// villager's own is put together from several.
class FigureSkin
{
public:
    struct Entry
    {
        int attachment;
        std::shared_ptr<const FigureAttachment> shown;
    };
    std::string name;

    void Set(int slot, int attachment, std::shared_ptr<const FigureAttachment> shown);
    const std::shared_ptr<const FigureAttachment>& Find(int slot, int attachment) const;
    std::span<const Entry> Shown(int slot) const;
    const Colour& Tone() const { return m_tone; }

private:
    std::vector<std::vector<Entry>> m_slots;
    Colour m_tone;
};

// A named animation of the game: the clip for a figure that faces the player and for one that turns
// its back. Several names may share a number and its clips.
struct FigureAction
{
    std::string name;
    int number = 0;
    const FigureClip* front = nullptr;
    const FigureClip* back = nullptr;
};

// Slots that are dressed together, such as all of a head or of a torso, with the attachments that a skin gives them.
struct FigureGroup
{
    struct Part
    {
        int slot;
        std::vector<int> attachments;
    };
    std::string name;
    std::vector<Part> parts;
};

// Everything about one kind of paper doll, shared by all that are drawn from it.
class FigureData
{
public:
    static constexpr int NoAttachment = -1;

    // Throws Json::Error with the word that is wrong; `parts` may hold further skins and clips.
    static std::shared_ptr<const FigureData> Parse(const Json& json, const std::vector<Json>& parts = {});
    // figures/<name>.json with whatever lies beside it as <name>.*.json, loaded once. None, with a line
    // in the log, when that can't be read.
    static std::shared_ptr<const FigureData> Find(const std::string& name);

    std::vector<FigureBone> bones;
    std::vector<FigureSlot> slots;
    // Each view lists the slots that it shows, back to front.
    std::vector<std::vector<int>> views;
    // Around the figure's origin, wide enough for every clip.
    Rect bounds;
    // Plays below everything else, such as the blinking of the eyes.
    const FigureClip* always = nullptr;
    std::vector<FigureAction> actions;
    std::vector<FigureGroup> groups;

    // These answer -1 or none for a name that the figure lacks.
    int FindBone(std::string_view name) const;
    int FindSlot(std::string_view name) const;
    int FindAttachment(std::string_view name) const;
    const FigureSkin* FindSkin(std::string_view name) const;
    const FigureSkin& DefaultSkin() const { return m_skins.front(); }
    const std::vector<FigureSkin>& Skins() const { return m_skins; }
    // One skin out of several: `choose` names the skin for each group.
    std::shared_ptr<FigureSkin> Mix(const std::function<std::string_view(std::string_view group)>& choose) const;
    const FigureClip* FindClip(std::string_view name) const;
    const std::map<std::string, FigureClip, std::less<>>& Clips() const { return m_clips; }
    const FigureAction* FindAction(std::string_view name) const;
    const FigureAction* FindAction(int number) const;

private:
    friend class FigureReader;

    std::vector<std::string> m_attachmentNames;
    std::vector<FigureSkin> m_skins;
    std::map<std::string, FigureClip, std::less<>> m_clips;
};
