/*
 * Builds the tables behind named enums. EnumTable empties this thread's list of counted values,
 * lets count fill it by constructing the counters in order, and then pairs each value with the
 * next name cut from the list's text.
 */
#include "platform/data/NamedEnum.h"

#include "platform/data/Text.h"

namespace platform
{
namespace
{
// The values of the enum that is being counted on this thread.
thread_local std::vector<int64_t> countedValues;
}

// With STAGE = 5 before it, SERVICE gets 6.
EnumCounter::EnumCounter() : EnumCounter(countedValues.empty() ? 0 : countedValues.back() + 1) {}

EnumCounter::EnumCounter(int64_t value) : _value(value)
{
    countedValues.push_back(value);
}

EnumTable::EnumTable(std::string_view list, void (*count)())
{
    countedValues.clear();
    count();
    for (const int64_t value : countedValues)
    {
        const size_t end = list.find(',');
        const std::string_view entry = list.substr(0, end);
        const std::string_view name = Trim(entry.substr(0, entry.find('=')));
        _values.Set(name, value);
        // Of several names for one value, the first is the one Name gives.
        if (!_names.Contains(value))
            _names.Set(value, name);
        list.remove_prefix(end == std::string_view::npos ? list.size() : end + 1);
    }
}

std::string_view EnumTable::Name(int64_t value) const
{
    const std::string_view* name = _names.Find(value);
    return name ? *name : std::string_view();
}
}
