#pragma once
#include "screen/MenuBase.h"
#include "screen/TemplateRows.h"

class Image;
class Label;
class PageDots;
class ProgressBar;
struct PuzzleLogicDefinition;

// One puzzle in the book: its picture and how much of it is done, or the reward that waits.
class PuzzleElementHolder final : public Component
{
public:
    void Setup(std::shared_ptr<const PuzzleLogicDefinition> puzzle); // none: the place stays empty
    void SetupMore();                                                // tells that there are more to come
    void HandleTap();                                                // takes the reward
    static std::span<const Field> Fields();
    static std::span<const Operation> Operations();

private:
    void UpdateMeter();
    bool IsRatingDue() const;
    void AskForRating();

    std::shared_ptr<const PuzzleLogicDefinition> definition;

    // Set in the template.
    Ref<Image> finished, unfinished;
    Ref<ProgressBar> meter;
    Ref<SceneObject> lavastone;
    Ref<Label> lavastoneText, m_name;
};

// The puzzles of the main village, a page for each chapter.
class PuzzleMenu final : public MenuBase
{
public:
    static constexpr bool Exists() { return true; }
    static void ShowPuzzles();
    static bool CheckOpen() { return s_instance && s_instance->Open(); }
    static void TellAgain(const std::string& puzzle); // the story with which it began

    void Showing(const MenuParameters& parameters) override;
    void BeingShown(const MenuParameters& parameters) override;
    void Hiding(bool stillQueued) override;
    void HandlePageLeft();
    void HandlePageRight();
    void HandleReviewButton();
    void ShowRanking(); // of survival villages
    static std::span<const Field> Fields();
    static std::span<const Operation> Operations();

protected:
    void OnAwake() override;

private:
    static int FirstPage();
    void SetupGrid();
    bool IsReviewAsked(int page);

    static inline Ref<PuzzleMenu> s_instance;
    static inline bool forceReviewForNow = false; // once asked, until the game is closed
    TemplateRows<PuzzleElementHolder> m_cells;

    // Set in the template.
    int gridX = 1, gridY = 1;
    Ref<SceneObject> elementHolderParent, ratingsPrompt, pageLeftToggle, pageRightToggle, m_ranking;
    Ref<PageDots> m_dots;
    Ref<Label> chapterText;
};
