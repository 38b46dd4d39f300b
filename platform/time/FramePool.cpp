/*
 * Keeps returned blocks on shelves by size, for Take to hand out again, and leaves blocks above
 * the largest size to the heap. Return must get the same size as Take did, for that alone tells
 * the shelf. Nothing is locked, so all calls must come from one thread.
 */
#include "platform/time/FramePool.h"

#include <array>
#include <new>
#include <utility>
#include <vector>

namespace platform
{
#if defined(__has_feature) && __has_feature(address_sanitizer)

// Straight from the heap, so that the sanitizer sees every use of a dead frame.
void* FramePool::Take(std::size_t size)
{
    return ::operator new(size);
}
void FramePool::Return(void* block, std::size_t)
{
    ::operator delete(block);
}
void FramePool::Trim() {}

#else

namespace
{
constexpr std::size_t STEP = 128;
constexpr std::size_t LARGEST = 2048;

std::array<std::vector<void*>, LARGEST / STEP>& Shelves()
{
    static auto* shelves = new std::array<std::vector<void*>, LARGEST / STEP>; // It outlives every static.
    return *shelves;
}
}

void* FramePool::Take(std::size_t size)
{
    if (size > LARGEST)
        return ::operator new(size);
    // Sizes 1 to 128 belong to shelf 0, 129 to 256 to shelf 1, and 2048 to shelf 15, the last.
    const std::size_t shelf = (size - 1) / STEP;
    auto& blocks = Shelves()[shelf];
    // A new block has the full size of its shelf, so one made for 130 bytes holds 256 and fits
    // later frames of that shelf.
    if (blocks.empty())
        return ::operator new((shelf + 1) * STEP);
    void* block = blocks.back();
    blocks.pop_back();
    return block;
}

void FramePool::Return(void* block, std::size_t size)
{
    if (size > LARGEST)
        ::operator delete(block);
    else
        Shelves()[(size - 1) / STEP].push_back(block);
}

void FramePool::Trim()
{
    for (std::vector<void*>& blocks : Shelves())
    {
        for (void* block : std::exchange(blocks, {}))
            ::operator delete(block);
    }
}

#endif
}
