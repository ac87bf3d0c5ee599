#pragma once

class MixingTable;

// The wheel that takes part of a job's time away. While there is none, it isn't offered.
class CraftingWheelControl
{
public:
    static void Open(const MixingTable& /*table*/) {}
};
