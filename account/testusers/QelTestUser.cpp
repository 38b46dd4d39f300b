/*
 * Loads the developer's test user once, on first use, and keeps it for all later calls.
 */
#include "account/testusers/QelTestUser.h"

#include "framework/core/settings/SettingsResource.h"
#include "platform/scene/Global.h"

namespace game::QelAccount
{
QelTestUser* QelTestUser::Instance()
{
    static platform::Global<std::optional<QelTestUser>> instance(LoadSettings<QelTestUser>);
    std::optional<QelTestUser>& user = *instance;
    if (user)
        return &*user;
    user.emplace();
    return nullptr;
}

// Built anew from copies on each call, so changing a listed friend leaves this user's own data
// alone.
FriendBook QelTestUser::Book() const
{
    FriendBook book;
    for (const QelTestUserFriend& info : friends)
        book.Add(std::make_shared<QelTestUserFriend>(info));
    return book;
}
}
