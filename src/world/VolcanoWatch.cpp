/*
 * Registers VolcanoWatch as a component; its behaviour stands in the header.
 */
#include "world/VolcanoWatch.h"

REGISTER_COMPONENT(VolcanoWatch);
