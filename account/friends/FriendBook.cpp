#include "account/friends/FriendBook.h"

namespace game::QelAccount
{
void FriendBook::Add(const FriendPtr& info)
{
    if (info && !_friends.Contains(info->Id()))
        _friends.Set(info->Id(), info);
}

const IFriendInfo* FriendBook::Find(std::string_view id) const
{
    const FriendPtr* found = _friends.Find(id);
    return found ? found->get() : nullptr;
}

FriendList FriendBook::All() const
{
    FriendList list;
    for (const auto& [id, info] : _friends)
        list.push_back(info);
    return list;
}

FriendList FriendBook::Those(bool whoPlay) const
{
    FriendList list = All();
    std::erase_if(list, [=](const FriendPtr& info) { return info->IsAppFriend() != whoPlay; });
    return list;
}
}
