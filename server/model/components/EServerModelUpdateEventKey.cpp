/*
 * Builds, on the first call, the table of the keys' names; names and counters both come from
 * Components.def, so their order agrees.
 */
#include "server/model/components/EServerModelUpdateEventKey.h"

namespace game
{
const platform::EnumTable& EnumTableOf(EServerModelUpdateEventKey)
{
    constexpr std::string_view NAMES =
#define KEY(key) #key ","
#include "server/model/components/Components.def"
        ;
    const auto count = []
    {
#define KEY(key) const platform::EnumCounter key;
#include "server/model/components/Components.def"
    };
    static const platform::EnumTable TABLE(NAMES, count);
    return TABLE;
}
}
