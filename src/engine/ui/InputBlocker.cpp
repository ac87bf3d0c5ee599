// What keeps touches away from the interface: the blocker above everything and the raycaster's switch.
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"
#include "engine/ui/InterfaceEvents.h"

// One raycaster switched on is enough; a scene that has none at all counts as on.
REGISTER_COMPONENT(InterfaceRaycaster);

namespace
{
// Never destroyed, so a raycaster that goes during static teardown can still take itself off the
// list.
auto& s_raycasters = *new std::vector<InterfaceRaycaster*>;
}

void InterfaceRaycaster::Awake()
{
    s_raycasters.push_back(this);
}

InterfaceRaycaster::~InterfaceRaycaster()
{
    std::erase(s_raycasters, this);
}

bool InterfaceRaycaster::IsOn()
{
    return s_raycasters.empty()
        || std::any_of(s_raycasters.begin(), s_raycasters.end(), [](const InterfaceRaycaster* one) { return one->IsActiveAndEnabled(); });
}

void InputBlocker::Lock()
{
    ++s_count;
    Show(true);
}

void InputBlocker::Unlock()
{
    s_count = std::max(s_count - 1, 0);
    if (s_count == 0)
        Show(false);
}

void InputBlocker::Clear()
{
    s_count = 0;
    Show(false);
}

void InputBlocker::Show(bool on)
{
    // Built on the first lock and afterwards only switched on and off. HitsAt doesn't look at
    // colour, so the clear image can still take hits.
    if (on && !s_blocker)
    {
        SceneObject& object = SceneObject::Create("Input Blocker");
        object.SurviveSceneLoads();
        Canvas& canvas = object.Add<Canvas>();
        canvas.sortingLayer = 3;
        canvas.sortingOrder = 32000;
        object.Add<Image>().colour = Colour::Clear();
        s_blocker = object;
    }
    if (s_blocker)
        s_blocker->SetActive(on);
}
