#include "screen/GameController.h"

REGISTER_COMPONENT(GameController);
