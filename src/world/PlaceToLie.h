#pragma once
#include "engine/math/Vector.h"

// For a thing that somebody lets go there: the next place where it is seen and can be fetched, on land and behind nothing.
Vector3 PlaceToLie(Vector3 place);
