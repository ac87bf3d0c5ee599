#include "foundation/TransitionScreen.h"

#include "engine/core/SceneObject.h"
#include "engine/draw/SpriteRenderer.h"

REGISTER_COMPONENT(TransitionScreen);

std::span<const Field> TransitionScreen::Fields() { return {}; }
void TransitionScreen::DoTransition(std::function<void()>, std::function<void()>, bool) {}
void TransitionScreen::Awake() { s_instance = this; }
void TransitionScreen::OnDestroy() { s_instance.Clear(); }
