#include "foundation/SceneLoadControl.h"

#include "engine/core/SceneObject.h"

REGISTER_COMPONENT(SceneLoadControl);

std::span<const Field> SceneLoadControl::Fields() { return {}; }
void SceneLoadControl::DoTransition(const std::string&, std::function<void()>, std::function<void()>) {}
bool SceneLoadControl::IsActive() { return s_instance && s_instance->Object().IsActive(); }
void SceneLoadControl::UnloadLastScene() {}
void SceneLoadControl::Awake() { s_instance = this; }
void SceneLoadControl::OnDestroy() { s_instance.Clear(); }
void SceneLoadControl::Update() {}
