/*
 * Declares the menu that celebrates a finished puzzle. Static methods open it and ask about it, so
 * callers need no reference to it.
 */
#pragma once
#include "screen/MenuBase.h"

class Image;
class Label;

// Tells what was achieved, while the village dances; the puzzle's last story follows.
class PuzzleCompletedMenu final : public MenuBase
{
public:
    static constexpr const char* menuId = "PuzzleCompleted";
    struct Parameters
    {
        std::string puzzle;
    };

    static void ShowPuzzleComplete(const std::string& puzzleId);
    // False as long as no menu has awoken and entered itself in s_instance.
    static bool CheckOpen() { return s_instance && s_instance->Open(); }

    void Showing(const MenuParameters& parameters) override;
    void Hiding(bool stillQueued) override;
    static std::span<const Field> Fields();

protected:
    void OnAwake() override { s_instance = this; }

private:
    static inline Ref<PuzzleCompletedMenu> s_instance;
    // Taken over in Showing and needed until Hiding, which builds the story's name from it.
    std::string id;
    Ref<Image> m_sprite;
    Ref<Label> m_name;
};
