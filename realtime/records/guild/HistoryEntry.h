/*
 * Reads fields of a JSON node and remembers whether one was missing or unreadable. Each reader
 * passes its result through Needed, which lowers a shared flag on failure and answers a zero or
 * empty value. A caller can thus fill a whole record and ask IsWhole once, after the last read.
 */
#pragma once

#include "platform/data/JsonNode.h"

#include <optional>
#include <string>
#include <string_view>
#include <utility>

namespace game
{
// A stored message that must have all that is read from it:
//
//     HistoryEntry entry(node);
//     notice.fam_id = entry.Number<int64_t>("fam_id");
//     if (entry.IsWhole())
class HistoryEntry
{
public:
    explicit HistoryEntry(const platform::JsonNode& node) : _node(node) {}

    bool IsWhole() const { return _isWhole; }

    template <class T>
    T Number(std::string_view key)
    {
        return Needed(platform::ParseNumber<T>(_node[key].Text()));
    }
    bool Truth(std::string_view key) { return Needed(platform::ParseBool(_node[key].Text())); }
    std::string Text(std::string_view key)
    {
        // Has is asked first, so a text that is present but empty still counts as there.
        return Needed(_node.Has(key) ? std::optional(_node[key].Text()) : std::nullopt);
    }

private:
    template <class T>
    T Needed(std::optional<T> value)
    {
        _isWhole = _isWhole && value;
        return std::move(value).value_or(T());
    }

    // Only a reference: the node must outlive the entry.
    const platform::JsonNode& _node;
    bool _isWhole = true;
};
}
