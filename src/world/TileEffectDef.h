#pragma once
#include <string>
#include <vector>

class Metadata;

// What now and then happens by itself on tiles of one type: a bubble, a petal, a spark.
struct TileEffectDef
{
    std::vector<std::string> effects; // keys, one is drawn each time
    int min_count = 1;
    int max_count = 1;
    float min_time = 1; // seconds between two times
    float max_time = 1;
    float timer = 0; // until the next time
    std::string type;

    static TileEffectDef FromMetadata(const Metadata& definition, const std::string& typeName);
    // The value of a key of a tile type, taken apart at its commas.
    static std::vector<std::string> Split(const Metadata& definition, const char* key);
    void SetTimer();
    int GetCount() const;
    void Delta(float seconds) { timer -= seconds; }
};
