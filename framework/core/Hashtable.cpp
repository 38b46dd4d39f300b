/*
 * Removes entries by key; a key that is not there is ignored.
 */
#include "framework/core/Hashtable.h"

namespace game
{
void Hashtable::Remove(std::string_view key)
{
    if (const auto found = _entries.find(key); found != _entries.end())
        _entries.erase(found);
}
}
