#pragma once
#include "devtools/toolkit/FloatingWindow.h"
#include "foundation/GameScenes.h"

#include <map>
#include <optional>

// The villages that the game knows of, to enter one of them.
class VillageSelectorEditor final : public Scopix::FloatingWindow
{
public:
    void Refresh();
    void HandleAddItem();
    void HandleDelete(const std::string& name);
    void Apply();
    void Load();

protected:
    void HandleOpenBegin() override;
    void HandleCloseEnd() override;
    void DrawContent() override;

private:
    void HandleScene(GameScenes, GameScenes) { Refresh(); }
    const std::string& NameNow(const std::string& village) const;
    void DrawVillages();

    std::optional<std::string> m_current;         // the main village has no name
    std::map<std::string, std::string> m_renamed; // and not applied yet
};

// Which chapter the open village is in.
class ChapterPicker final : public Scopix::FloatingWindow
{
public:
    void HardSet(); // as if it had been so when the village was entered
    void SoftSet(); // as if the chapter had just begun
    void CompleteChapter();

protected:
    void HandleOpening() override;
    void DrawContent() override;

private:
    std::vector<std::string> m_options;
    int m_pick = 0; // chapters count from 1
};
