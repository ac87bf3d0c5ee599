#pragma once
#include "engine/ui/Image.h"

// What nobody has found or made yet is dark, though one can see what it is.
constexpr Colour unknownThing{0.42f, 0.36f, 0.3f, 0.55f};

// Shows the picture of an inventory item, or hides the image when there is no such item.
void ShowItem(const Ref<Image>& image, const std::string& item);
