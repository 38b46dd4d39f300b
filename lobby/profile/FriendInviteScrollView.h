#pragma once

#include "account/friends/IFriendInfo.h"
#include "framework/ui/lists/QELVerticalTableView.h"

namespace game
{
class PopupFriendInvite;

// The rows of the friends who can be invited.
class FriendInviteScrollView final : public QELVerticalTableView
{
public:
    void Inject(PopupFriendInvite& inRootPopup);
    void Reset();

private:
    void ResetItem(int index, QELBaseTableViewCell& cell) override;

    platform::Ref<PopupFriendInvite> RootPopup;
    QelAccount::FriendList _friends; // The friends in the order of the last Reset.
};
}
