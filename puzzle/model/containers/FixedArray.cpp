#include "puzzle/model/containers/FixedArray.h"

namespace game
{
uint32_t FixedArrayHeader::NextUid()
{
    static uint32_t last = 0;
    if (++last == 0)
        ++last;
    return last;
}
}
