#pragma once
#include <string>

// The first file below the folder that can't be read as what its ending says, or would be too much for the game; or
// none. Whoever uses half of a damaged bundle gets a game that fits neither the old content nor the new. A file may be
// made so that reading it never ends: look at what comes from outside in a copy of the program (engine/core/Apart.h).
std::string FindDamagedFile(const std::string& folder);
