/*
 * Keeps a list of all drawables, which they enter and leave by themselves, and picks from it what
 * a camera has to draw. InOrder leaves out what is off, on other layers or out of view, packs the
 * sorting rules into two whole numbers for each drawable and sorts by them. The list itself has no
 * meaningful order.
 */
#include "engine/draw/Drawable.h"

#include "engine/core/Layers.h"
#include "engine/draw/Camera.h"

#include <bit>

namespace
{
std::vector<Drawable*>& All()
{
    // Never destroyed: components may outlive other statics.
    static auto& all = *new std::vector<Drawable*>;
    return all;
}

// Looked up again only after somebody has come or gone: every frame asks what lies under the pointer.
bool interfacesAreKnown = false;
const std::vector<Drawable*>& Interfaces()
{
    static auto& interfaces = *new std::vector<Drawable*>;
    if (std::exchange(interfacesAreKnown, true))
        return interfaces;
    interfaces.clear();
    std::ranges::copy_if(All(), std::back_inserter(interfaces), &Drawable::HasInterface);
    return interfaces;
}

// Whole numbers that order like the floats do.
uint32_t Ordered(float value)
{
    // Adding zero turns -0 into +0, which would otherwise sort apart. Negative floats grow in
    // their bits as they fall, so these are inverted: -2 gives 0x3fffffff, -1 gives 0x407fffff, 0
    // gives 0x80000000.
    const auto bits = std::bit_cast<uint32_t>(value + 0.0f);
    return bits & 0x80000000 ? ~bits : bits | 0x80000000;
}

uint32_t Ordered(int value)
{
    return static_cast<uint32_t>(value) ^ 0x80000000;
}
}

Drawable::Drawable() : m_index(All().size())
{
    All().push_back(this);
    // HasInterface can't be asked yet, as the derived class isn't built. Its answer is kept until
    // the list changes, so it must stay the same for an object.
    interfacesAreKnown = false;
}

Drawable::~Drawable()
{
    // The last one fills the gap, so leaving costs the same however long the list is.
    All().back()->m_index = m_index;
    All()[m_index] = All().back();
    All().pop_back();
    interfacesAreKnown = false;
}

std::span<const Field> Drawable::Fields()
{
    static constexpr Field fields[] = {
        FIELD(Drawable, "sortingLayer", sortingLayer),
        FIELD(Drawable, "sortingOrder", sortingOrder),
    };
    return fields;
}

int Drawable::SortingLayer(std::string_view name)
{
    // The place in this row is the number that is sorted by.
    constexpr std::string_view names[] = {"Default", "UI", "UIUnderEffects", "UIEffects", "CheatUI"};
    const auto found = std::ranges::find(names, name);
    return found == std::end(names) ? 0 : static_cast<int>(found - std::begin(names));
}

bool Drawable::IsSeen() const
{
    const Rect bounds = WorldBounds();
    return IsActiveAndEnabled() && std::ranges::any_of(Camera::All(), [&](const Camera* camera) {
        return camera->Draws(Object().layer) && bounds.Overlaps(camera->WorldRect());
    });
}

std::vector<Drawable*> Drawable::InOrder(uint32_t layers, const Rect& visible, bool onlyInterface)
{
    struct Item
    {
        uint64_t order, depth;
        Drawable* drawable;
    };
    // Half a view more on each side.
    const Rect near = Rect::FromCentre(visible.Centre(), visible.Size() * 2);
    static std::vector<Item> items;
    // Shared by all calls: WorldBounds, Depth and Prepare must neither call InOrder nor make or
    // destroy drawables while the loop runs.
    items.clear();
    for (Drawable* drawable : onlyInterface ? Interfaces() : All())
    {
        if (drawable->isPaintedByOther || !drawable->IsActiveAndEnabled() || !drawable->IsAlive() || !(layers & Layers::Mask(drawable->Object().layer)))
            continue;
        const Rect bounds = drawable->WorldBounds();
        if ((bounds.width > 0 || bounds.height > 0) && !bounds.Overlaps(visible))
        {
            if (bounds.Overlaps(near))
                drawable->Prepare();
            continue;
        }
        // The layer outweighs any order. Depth is inverted, so z = 5 comes before z = 2, and
        // TreeOrder has to fit into the lower 32 bits.
        items.push_back({static_cast<uint64_t>(Ordered(drawable->sortingLayer)) << 32 | Ordered(drawable->sortingOrder),
            static_cast<uint64_t>(~Ordered(drawable->Depth())) << 32 | drawable->Object().TreeOrder(), drawable});
    }
    std::sort(items.begin(), items.end(), [](const Item& a, const Item& b) {
        if (a.order != b.order)
            return a.order < b.order;
        if (a.depth != b.depth)
            return a.depth < b.depth;
        // Two on one object: in the order in which they stand there.
        for (const Component* component : a.drawable->Object().Components())
            if (component == a.drawable || component == b.drawable)
                return component == a.drawable && a.drawable != b.drawable;
        return false;
    });
    std::vector<Drawable*> sorted;
    sorted.reserve(items.size());
    for (const Item& item : items)
        sorted.push_back(item.drawable);
    return sorted;
}
