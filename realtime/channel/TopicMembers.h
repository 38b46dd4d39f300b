#pragma once

#include "platform/data/OrderedMap.h"

#include <set>
#include <string>
#include <string_view>
#include <vector>

namespace game
{
// Who is on which topic. A player can be there several times at once, as with two devices. Each of
// his entries has a reference, and he has left when none remains.
class TopicMembers
{
public:
    void Add(const std::string& topic, const std::string& userId, const std::string& reference = {});
    // An empty reference stands for all of his entries.
    void RemoveEntry(const std::string& topic, const std::string& userId, const std::string& reference);
    void RemoveUser(const std::string& topic, const std::string& userId);
    void RemoveTopic(const std::string& topic) { _topics.Remove(topic); }
    void Clear() { _topics.Clear(); }

    bool Has(const std::string& topic, const std::string& userId) const;
    std::vector<std::string> Ids(const std::string& topic) const; // Sorted by when they came.

private:
    using References = std::set<std::string>;
    using Users = platform::OrderedMap<std::string, References>;

    platform::OrderedMap<std::string, Users> _topics; // Only topics where somebody is.
};
}
