/*
 * Numbers the memory blocks of FixedArray and works out their size before they are allocated.
 */
#include "puzzle/model/containers/FixedArray.h"

#include "platform/data/Format.h"

#include <climits>
#include <stdexcept>

namespace game
{
uint32_t FixedArrayHeader::NextUid()
{
    static uint32_t last = 0;
    // The counter wraps to 0 on overflow, and UID() returns 0 for a list without a block, so 0 is
    // skipped.
    if (++last == 0)
        ++last;
    return last;
}

std::size_t FixedArrayHeader::SizeOf(int capacity, std::size_t elementSize)
{
    const std::size_t room = INT_MAX - sizeof(FixedArrayHeader);
    // Dividing the room, rather than multiplying the capacity, keeps the check itself from
    // overflowing.
    if (capacity < 0 || static_cast<std::size_t>(capacity) > room / elementSize)
        throw std::length_error(platform::Format(
            "Length * sizeof(T)는 부호있는 정수범위 {0} 바이트를 벗어날수 없습니다.", INT_MAX));
    return sizeof(FixedArrayHeader) + elementSize * capacity;
}
}
