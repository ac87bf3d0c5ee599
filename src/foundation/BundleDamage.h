#pragma once
#include <string>

// The first file below the folder that can't be read as what its ending says, or none. Whoever uses half of a
// damaged bundle gets a game that fits neither the old content nor the new.
std::string FindDamagedFile(const std::string& folder);
