#pragma once
#include "engine/core/Ref.h"

#include <string>
#include <vector>

class Image;

// The picture of the cup for a rank: 1 bronze, 2 silver, 3 gold.
const char* TrophyPicture(int rank);
// The cup in its metal, or its shadow as long as there is none.
void ShowTrophy(const Ref<Image>& image, int rank);

// What rewards are called in the store, a line each.
std::string RewardNames(const std::vector<std::string>& items);
