#pragma once
#include "devtools/toolkit/FloatingWindow.h"

// Numbered files beside the saved game, each with a name of its own inside.
class SaveStateEditor final : public Scopix::FloatingWindow
{
public:
    // What was chosen last; it outlives the restart that choosing brings.
    static inline std::string ToLoad;

    struct SaveStateEntry
    {
        int fileID = 0;
        std::string data; // the file's text; empty while there is no file
        std::string Name() const;
        std::string ID() const;
    };

    void Refresh();
    const std::vector<SaveStateEntry>& Entries() const { return m_entries; }
    void SetCurrent(size_t index);
    void UpdateName(const std::string& name);
    void HandleAddItem();
    void HandleDelete(size_t index);
    void Apply();

protected:
    void HandleOpening() override { Refresh(); }
    void DrawContent() override;

private:
    static constexpr size_t none = SIZE_MAX;
    std::vector<SaveStateEntry> m_entries;
    std::vector<int> m_ids; // seen or handed out; never used again while the window exists
    size_t m_current = none;
    std::string m_name;
};

// Stood for a button that no interface has any more: it takes its object away.
class ResetProfile final : public Component
{
public:
    void Awake() override { Object().Destroy(); }
};

// Another player's village in place of one's own: all that it does here is to keep it from being saved.
class SideloadProfile final : public Scopix::FloatingWindow
{
public:
    void HandleTap();

protected:
    void DrawContent() override;
};
