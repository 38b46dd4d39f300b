#include "platform/device/Heap.h"

#include "platform/time/FramePool.h"

#include <malloc.h>

namespace platform
{
namespace
{
constexpr int MEGABYTE = 1 << 20;
[[maybe_unused]] const bool KEEPS_FREED_MEMORY = mallopt(M_MMAP_THRESHOLD, MEGABYTE) &&
                                                 mallopt(M_TRIM_THRESHOLD, 128 * MEGABYTE) &&
                                                 mallopt(M_ARENA_MAX, 1);
}

void Heap::Trim()
{
    FramePool::Trim();
    malloc_trim(0);
}
}
