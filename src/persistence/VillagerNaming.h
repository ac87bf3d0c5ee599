#pragma once
#include "data/VillagerGender.h"

#include <string>

// What somebody is called who comes to the village.
namespace VillagerNaming
{
// A first name that nobody of the living bears and nobody of the family's dead, as long as there is one, and the family's.
std::string Draw(VillagerGender gender, const std::string& family);
std::string DrawFamily();
// The name of a child: that of the parent whose family is the smaller one, so that not everybody is related by name.
const std::string& RarerFamily(const std::string& father, const std::string& mother);
}
