#include "buildings/RepairableHut.h"

REGISTER_COMPONENT(RepairableHut);
