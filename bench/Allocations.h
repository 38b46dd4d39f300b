#pragma once

#include <cstdint>

// How often this program has asked for memory with `new` so far.
int64_t Allocations();

// The bytes that are in use, by who has asked for them. The driver is every library that was loaded
// after the program began; one in software keeps the textures here too.
struct HeapBytes
{
    int64_t program = 0; // with the libraries that it is linked to
    int64_t driver = 0;
};
HeapBytes HeapInUse();
