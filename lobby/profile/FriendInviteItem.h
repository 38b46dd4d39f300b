#pragma once

#include "account/friends/IFriendInfo.h"
#include "framework/ui/lists/QELBaseTableViewCell.h"

namespace platform
{
class Label;
class Picture;
}

namespace game
{
class PopupFriendInvite;

// A friend who can be invited, or has been.
class FriendInviteItem final : public QELVerticalTableViewCell
{
public:
    void ResetData(const QelAccount::FriendPtr& inInfo, PopupFriendInvite& root);
    void UpdateView();
    // Tells the server, then writes to the friend. That goes on when the row or the popup has gone.
    void OnClickInviteButton();

private:
    platform::Ref<platform::Picture> IMG_Profile;
    platform::Ref<platform::Label> TXT_Nickname;
    platform::Ref<platform::Button> BTN_Invite;
    platform::Ref<platform::Button> BTN_InviteDisable;

    QelAccount::FriendPtr FriendInfo;
    platform::Ref<PopupFriendInvite> RootPopup;
};
}
