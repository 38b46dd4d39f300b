#pragma once

#include "account/friends/IFriendInfo.h"
#include "platform/data/OrderedMap.h"

namespace game::QelAccount
{
// Friends in the order in which they came. Of two with the same id, the first stays.
class FriendBook
{
public:
    void Add(const FriendPtr& info);
    void Clear() { _friends.Clear(); }

    const IFriendInfo* Find(std::string_view id) const;
    FriendList All() const;
    FriendList Those(bool whoPlay) const;

private:
    platform::OrderedMap<std::string, FriendPtr> _friends;
};
}
