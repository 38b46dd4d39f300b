/*
 * Shows the popup's invitable friends as rows. Inject has to come first, since Reset asks the
 * stored popup for the friends and ResetItem passes it to the cells.
 */
#include "lobby/profile/FriendInviteScrollView.h"

#include "lobby/profile/FriendInviteItem.h"
#include "lobby/profile/PopupFriendInvite.h"
#include "platform/device/Log.h"
#include "platform/scene/template/Fields.h"

namespace game
{
FIELDS(FriendInviteScrollView)

void FriendInviteScrollView::Inject(PopupFriendInvite& inRootPopup)
{
    platform::Log::Warning("[FriendInviteScrollView] Inject :: Inejct root popup.");
    RootPopup = &inRootPopup;
    Reset();
}

void FriendInviteScrollView::Reset()
{
    // A copy, so that the indexes keep their meaning when the popup sorts its own list again.
    _friends = RootPopup->InvitableFriends();
    SetTotalCellCount(static_cast<int>(_friends.size()));
    Refresh();
}

void FriendInviteScrollView::ResetItem(int index, QELBaseTableViewCell& cell)
{
    dynamic_cast<FriendInviteItem&>(cell).ResetData(_friends.at(index), *RootPopup);
}
}
