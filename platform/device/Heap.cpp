#include "platform/device/Heap.h"

#include "platform/scene/Global.h"
#include "platform/time/FramePool.h"

#include <malloc.h>

#include <atomic>
#include <cstdlib>
#include <cstring>
#include <vector>

namespace platform
{
namespace
{
constexpr int MEGABYTE = 1 << 20;
constexpr int WHILE_LOADING = MEGABYTE;
constexpr int USUALLY = 32 * MEGABYTE; // The most that the allocator allows.
Global<bool> isLoading;
std::atomic<int> largestBlock; // The size from which a block lies outside the heap.

bool LimitBlocks(int bytes)
{
    largestBlock = bytes;
    return mallopt(M_MMAP_THRESHOLD, bytes);
}

[[maybe_unused]] const bool KEEPS_FREED_MEMORY =
    LimitBlocks(WHILE_LOADING) && mallopt(M_TRIM_THRESHOLD, 128 * MEGABYTE) && mallopt(M_ARENA_MAX, 1);
}

void Heap::BeginLoading()
{
    *isLoading = true;
    LimitBlocks(WHILE_LOADING);
}

bool Heap::IsLoading()
{
    return *isLoading;
}

void Heap::EndLoading()
{
    *isLoading = false;
    FramePool::Trim();
    malloc_trim(0);
    LimitBlocks(USUALLY);
}

// ---- Used memory

namespace
{
constexpr size_t FOR_OTHERS = MEGABYTE / 2; // Room for smaller blocks that the library takes first.
}

void UsedMemory::Free::operator()(void* block) const
{
    std::free(block);
}

// Whoever asks for aligned memory needs a little more.
UsedMemory::Block UsedMemory::Take(size_t size)
{
    constexpr size_t FOR_ALIGNMENT = 128;
    return Block(std::malloc(size + FOR_ALIGNMENT));
}

UsedMemory::UsedMemory(size_t size) : _size(size)
{
    if (size + FOR_OTHERS >= static_cast<size_t>(largestBlock))
        return; // Such a block would go back to the system.
    _block = Take(size + FOR_OTHERS);
    if (_block)
        std::memset(_block.get(), 0, size + FOR_OTHERS);
}

// The allocator prefers the smallest hole that is large enough, so those before this one are closed
// meanwhile.
void UsedMemory::HandOver(const std::function<void()>& allocate)
{
    constexpr size_t MOST_HOLES = 6;
    if (!_block)
        return allocate();
    const char* used = static_cast<char*>(_block.get());
    _block.reset();
    const auto isUsed = [&](const Block& block)
    {
        const char* start = static_cast<char*>(block.get());
        return start <= used && used < start + _size;
    };
    std::vector<Block> holes;
    while (holes.size() < MOST_HOLES)
    {
        Block next = Take(_size);
        if (!next || isUsed(next))
            break;
        holes.push_back(std::move(next));
    }
    allocate();
}
}
