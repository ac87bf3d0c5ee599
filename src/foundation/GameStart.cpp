/*
 * Hands the engine one constant whose callbacks open the services on the data folder and close
 * them.
 */
#include "foundation/GameStart.h"

#include "engine/app/DataFolder.h"
#include "services/Services.h"

const GameProgram hearthfolk{
    .title = "Hearthfolk",
    .firstScene = "Loading",
    .open = [] { Services::Open(DataFolder::Path()); },
    .close = [] { Services::Close(); },
};
