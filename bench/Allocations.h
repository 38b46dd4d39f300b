#pragma once

#include <cstdint>

// How often this program has asked for memory with `new` so far.
int64_t Allocations();

// The bytes that are in use, as many as were asked for, by who has asked. The driver is every library that
// was loaded after the program began; one in software keeps the textures here too.
struct HeapBytes
{
    int64_t program = 0; // Includes the other libraries that it is linked to.
    int64_t driver = 0;
    int64_t database = 0; // Only the stand-in server uses it.
};
HeapBytes HeapInUse();
