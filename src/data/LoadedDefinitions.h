#pragma once

// The designers' files as the content has them, for as long as this lives: for the content checks of rooms that know
// what the words in them mean.
class LoadedDefinitions
{
public:
    LoadedDefinitions();
    ~LoadedDefinitions();
    LoadedDefinitions(const LoadedDefinitions&) = delete;
};
