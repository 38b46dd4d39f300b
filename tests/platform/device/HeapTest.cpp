/*
 * Checks that memory already used once is handed to an allocation made inside a call. It counts
 * page faults, since a page touched for the first time costs one and a reused page does not.
 */
#include "platform/device/Heap.h"

#include <gtest/gtest.h>
#include <sys/resource.h>

#include <cstdlib>
#include <cstring>

using namespace platform;

namespace
{
long FreshPages()
{
    rusage usage{};
    getrusage(RUSAGE_SELF, &usage);
    return usage.ru_minflt;
}

TEST(HeapTest, UsedMemoryGoesToWhoAsksForItInTheCall)
{
#if defined(__has_feature)
#if __has_feature(address_sanitizer)
    GTEST_SKIP() << "the sanitizer has an allocator of its own";
#endif
#endif
    constexpr size_t SIZE = 3 << 20;
    Heap::EndLoading();
    // The second and fourth blocks stay allocated, so the freed ones between them cannot merge
    // into a larger piece.
    void* neighbours[]{std::malloc(SIZE), std::malloc(SIZE), std::malloc(SIZE + 1), std::malloc(1)};
    std::free(neighbours[0]);
    std::free(neighbours[2]); // It was never filled, and is as good a fit.
    UsedMemory memory(SIZE);
    void* taken = nullptr;
    const long before = FreshPages();
    // Filling 3 MiB touches 768 pages of 4 KiB, so with fresh memory the count would rise by about
    // that many.
    memory.HandOver([&] { taken = std::memset(std::aligned_alloc(64, SIZE), 1, SIZE); });
    EXPECT_LT(FreshPages() - before, 32) << "of 768";
    for (void* block : {taken, neighbours[1], neighbours[3]})
        std::free(block);
    Heap::BeginLoading();
}
}
