/*
 * Registers the component; its behaviour comes from GameScreen.
 */
#include "foundation/MapControl.h"

REGISTER_COMPONENT(MapControl);
