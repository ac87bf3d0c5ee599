#pragma once
#include <stdexcept>
#include <string>
#include <string_view>
#include <vector>

// A script's lines in the order in which they run, with all that stands for several of them written out: other
// scripts, words of the script's own, rounds. So a program that starts anew finds its place by a number.
struct ScriptLine
{
    std::string file;
    int number = 0; // in the file
    std::string text;
    int skipped = 0; // how many lines are passed over when the text, a condition, doesn't hold
    int back = 0;    // how many lines the script goes back from here, for as many rounds
    int rounds = 0;
};

std::vector<std::string> ReadWords(std::string_view line); // a text in quotes is one word and keeps its quotes
std::vector<ScriptLine> ReadScript(const std::string& file);
