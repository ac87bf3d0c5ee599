/*
 * Declares the camera's events, each of which carries one value: a bool or a float.
 */
#pragma once
#include "foundation/HubEvent.h"

// What the camera is doing.
namespace EventManager::Camera
{
HUB_EVENT(CameraLocked, OnCameraLocked, bool)
HUB_EVENT(CameraTargetProximity, OnCameraTargetProxmity, float)
HUB_EVENT(CameraTargetActive, OnCameraTargetActive, bool)
HUB_EVENT(CameraZoomActive, OnCameraZoomActive, bool)
}
