/*
 * Records the members of each topic by user and reference. Removals work upwards: the last
 * reference takes the user with it, and the last user takes the topic, so no empty topic stays
 * behind.
 */
#include "realtime/channel/TopicMembers.h"

namespace game
{
void TopicMembers::Add(const std::string& topic, const std::string& userId, const std::string& reference)
{
    // The references form a set, so adding the same one twice counts once.
    _topics[topic][userId].insert(reference);
}

void TopicMembers::RemoveEntry(const std::string& topic, const std::string& userId,
                               const std::string& reference)
{
    Users* users = _topics.Find(topic);
    References* references = users ? users->Find(userId) : nullptr;
    if (!references)
        return;
    references->erase(reference);
    // With references a and b, removing a keeps the user, and removing b or passing an empty
    // reference drops him.
    if (reference.empty() || references->empty())
        RemoveUser(topic, userId);
}

void TopicMembers::RemoveUser(const std::string& topic, const std::string& userId)
{
    Users* users = _topics.Find(topic);
    if (users && users->Remove(userId) && users->IsEmpty())
        _topics.Remove(topic);
}

bool TopicMembers::Has(const std::string& topic, const std::string& userId) const
{
    const Users* users = _topics.Find(topic);
    return users && users->Contains(userId);
}

std::vector<std::string> TopicMembers::Ids(const std::string& topic) const
{
    std::vector<std::string> ids;
    if (const Users* users = _topics.Find(topic))
    {
        for (const auto& [id, references] : *users)
            ids.push_back(id);
    }
    return ids;
}
}
