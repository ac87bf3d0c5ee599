#pragma once
#include "engine/ui/Image.h"

// Shows the picture of an inventory item, or hides the image when there is no such item.
void ShowItem(const Ref<Image>& image, const std::string& item);
