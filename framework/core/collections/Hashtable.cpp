#include "framework/core/collections/Hashtable.h"

namespace game
{
void Hashtable::Remove(std::string_view key)
{
    if (const auto found = _entries.find(key); found != _entries.end())
        _entries.erase(found);
}

bool Hashtable::HasValue(std::string_view key) const
{
    const auto found = _entries.find(key);
    return found != _entries.end() && found->second.has_value();
}
}
