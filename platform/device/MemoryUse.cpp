/*
 * Reads the program's memory use from Linux's /proc and from the allocator's own count.
 */
#include "platform/device/MemoryUse.h"

#include <fstream>
#include <malloc.h>
#include <unistd.h>

namespace platform
{
MemoryUse MemoryUse::Now()
{
    size_t reservedPages = 0, residentPages = 0;
    // Both count in pages, and stay 0 if the file can't be read.
    std::ifstream("/proc/self/statm") >> reservedPages >> residentPages;
    const size_t page = sysconf(_SC_PAGESIZE);
    const auto mb = [](size_t bytes) { return static_cast<int>(bytes >> 20); };
    return {mb(residentPages * page), mb(reservedPages * page), mb(mallinfo2().uordblks)};
}
}
