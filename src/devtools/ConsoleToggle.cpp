/*
 * Awake either destroys the object or makes the tools and remembers their window; Update then
 * watches for the gesture and shows that window if it is hidden.
 */
#include "devtools/ConsoleToggle.h"

#include "data/DataStorage.h"
#include "devtools/toolkit/FloatingWindow.h"
#include "engine/core/Scenes.h"
#include "engine/input/Input.h"
#include "engine/ui/LayoutRect.h"

REGISTER_COMPONENT(ConsoleToggle);

std::span<const Field> ConsoleToggle::Fields()
{
    static constexpr Field fields[] = {FIELD(ConsoleToggle, "prefab", prefab)};
    return fields;
}

void ConsoleToggle::Awake()
{
    // Has to come first, so that a release never makes the tools.
    if (DataStorage::IsRelease())
        return Object().Destroy();
    const SceneObject* tools = Scenes::Instantiate(prefab, &Object());
    // A missing prefab or child leaves mainWindow empty, which Update tests before use.
    if (const SceneObject* window = tools ? tools->FindChild("Editor/Region/MainCheatWindow") : nullptr)
        mainWindow = window->Get<Scopix::FloatingWindow>();
}

void ConsoleToggle::Update()
{
    constexpr size_t fingers = 3;
    const bool chord = Input::IsDown(Key::Q) && Input::IsDown(Key::P) && Input::IsDown(Key::Z);
    if (mainWindow && !mainWindow->Showing() && (Input::Touches().size() >= fingers || chord))
        mainWindow->SetShowing(true);
}
