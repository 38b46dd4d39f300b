#include <malloc.h>

namespace platform
{
namespace
{
// Memory that is fresh from the system takes many times as long to fill as used memory. So what is freed
// stays, in one heap for all threads, and serves the next. Only whole pages of pictures come and go alone:
// in the heap they would leave holes that nothing fills.
constexpr int MEGABYTE = 1 << 20;
[[maybe_unused]] const bool KEEPS_FREED_MEMORY = mallopt(M_MMAP_THRESHOLD, MEGABYTE) &&
                                                 mallopt(M_TRIM_THRESHOLD, 128 * MEGABYTE) &&
                                                 mallopt(M_ARENA_MAX, 1);
}
}
