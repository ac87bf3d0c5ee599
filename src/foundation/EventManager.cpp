/*
 * Defines the hub's static events, each carrying its own identifier as text.
 */
#include "foundation/EventManager.h"

#define AREA(Area)
#define EVENT(Area, Name, RaiseName, ...) HubEvent<__VA_ARGS__> EventManager::Area::Name{#Name};
#define END_AREA
#include "foundation/Events.inl"
