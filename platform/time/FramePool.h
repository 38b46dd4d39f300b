#pragma once

#include <cstddef>

namespace platform
{
// Memory for coroutine frames: blocks of a few sizes that are used again, so that starting
// a routine in play costs no allocation. For the main thread only.
class FramePool
{
public:
    static void* Take(std::size_t size);
    static void Return(void* block, std::size_t size);
    // Frees the blocks that are not in use.
    static void Trim();
};

struct PooledFrame
{
    static void* operator new(std::size_t size) { return FramePool::Take(size); }
    static void operator delete(void* block, std::size_t size) { FramePool::Return(block, size); }
};
}
