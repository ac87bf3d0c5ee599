#pragma once
#include <functional>
#include <string>
#include <vector>

// Something that the player is told or asked. Titles, messages and buttons that begin with "AP_" are keys of texts.
struct PlayerAlert
{
    // The answer gets the alert's id and the number of the button, from 0.
    using CloseAction = std::function<void(const std::string& id, int button)>;
    static constexpr int lastAnswer = -1, noAnswer = -2;
    // What an answer does. It gives the button its colour, as for every button of the game.
    enum class AnswerKind
    {
        Does,   // what the question is about
        Leaves, // everything as it is
        Loses,  // something for good
        Shows   // more, or leads elsewhere
    };

    std::string id;
    std::string title;
    std::string message;
    int width = 600;
    std::vector<std::string> buttons;
    std::vector<AnswerKind> kinds; // none: the harmless answer leaves everything as it is, the others do it
    // The one that changes nothing: Escape gives it, and Enter too, as long as the player has chosen no other.
    int harmless = lastAnswer;
    CloseAction onClose;
    bool showAlertIcon = false;
    std::string thumbnail; // in the icon's place, or beside the trophy
    bool showTrophy = false;
    std::string trophy = "icon_trophy"; // its picture
    int fireworks = 0;
    bool outlivesVillage = false; // else it goes when the village is left in which it came up
};
