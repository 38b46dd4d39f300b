#pragma once

#include "platform/data/NamedEnum.h"

#include <cstddef>
#include <cstdint>
#include <string>

namespace game
{
// A member of a topic, as the channel reports him.
struct WSPresenceUserData
{
    NAMED_MEMBER_ENUM(EType, int, None, State, Join, Leave);

    std::string user_id;
    std::string user_name;
    std::string user_img;
    std::string chat_id; // The id of a chat or of a game.
    int32_t user_grade = 0;
    int64_t online_at = 0;
    EType presence_type = EType::None; // Which message told of him.

    static const WSPresenceUserData None;

    // ---- Given by the interface, not used by the game
    void Print() const;
};
inline const WSPresenceUserData WSPresenceUserData::None;

namespace WSPresenceUserDataExtension
{
inline bool IsNull(const WSPresenceUserData& member)
{
    return member.user_id.empty();
}

// ---- Given by the interface, not used by the game
inline bool IsEquals(const WSPresenceUserData& a, const WSPresenceUserData& b)
{
    return a.user_id == b.user_id;
}
}

// For sets of members: each is known by his id.
struct WSPresenceUserDataEqualityComparer
{
    bool operator()(const WSPresenceUserData& a, const WSPresenceUserData& b) const
    {
        return WSPresenceUserDataExtension::IsEquals(a, b);
    }
    size_t operator()(const WSPresenceUserData& member) const
    {
        return std::hash<std::string>()(member.user_id);
    }
};
}
