#pragma once

namespace platform
{
// What the program takes of the device's memory, in whole MiB.
struct MemoryUse
{
    static MemoryUse Now();

    int residentMb = 0;
    int reservedMb = 0; // All addresses, used or not.
    int heapMb = 0;
};
}
