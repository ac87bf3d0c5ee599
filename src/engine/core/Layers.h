#pragma once
#include <cstdint>
#include <string_view>

// Every scene object stands in one of 32 layers; cameras and touches choose layers by a mask.
namespace Layers
{
// -1 for an unknown name.
int Number(std::string_view name);
std::string_view Name(int number);
// Numbers count modulo 32, so the mask of an unknown name is the last bit.
constexpr uint32_t Mask(int number) { return 1u << (static_cast<uint32_t>(number) % 32); }
inline uint32_t Mask(std::string_view name) { return Mask(Number(name)); }
}
