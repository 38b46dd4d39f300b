#pragma once

#include <cstdint>

// How often this program has asked for memory with `new` so far.
int64_t Allocations();
