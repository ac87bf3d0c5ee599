/*
 * Keeps a slot with a generation for each Living and checks keys against it. EndLife clears the
 * alive flag while the memory remains; the destructor also raises the generation and frees the
 * slot for reuse.
 */
#include "engine/core/Ref.h"

#include <vector>

namespace
{
struct Slot
{
    uint32_t generation = 1;
    bool alive = false;
};

struct SlotTable
{
    // Slot 0 stays dead: it is the key of an empty Ref.
    std::vector<Slot> slots = std::vector<Slot>(1);
    std::vector<uint32_t> free;
};

SlotTable& Table()
{
    // Never destroyed: objects with static storage may die after it otherwise.
    static SlotTable& table = *new SlotTable;
    return table;
}
}

Living::Living()
{
    SlotTable& table = Table();
    if (table.free.empty())
    {
        m_key.slot = static_cast<uint32_t>(table.slots.size());
        table.slots.emplace_back();
    }
    else
    {
        m_key.slot = table.free.back();
        table.free.pop_back();
    }
    Slot& slot = table.slots[m_key.slot];
    slot.alive = true;
    m_key.generation = slot.generation;
}

Living::~Living()
{
    SlotTable& table = Table();
    Slot& slot = table.slots[m_key.slot];
    slot.alive = false;
    // The next object may get this slot at once. A key of generation 1 then meets generation 2 and
    // fails both tests.
    ++slot.generation;
    table.free.push_back(m_key.slot);
}

bool Living::IsAlive(LifeKey key)
{
    const Slot& slot = Table().slots[key.slot];
    return slot.alive && slot.generation == key.generation;
}

bool Living::IsInMemory(LifeKey key)
{
    return key.slot != 0 && Table().slots[key.slot].generation == key.generation;
}

void Living::EndLife()
{
    Table().slots[m_key.slot].alive = false;
}
