#pragma once

#include "account/friends/IFriendInfo.h"
#include "framework/ui/popups/QelPopup.h"
#include "lobby/profile/DailyInviteInfo.h"
#include "server/statics/events/EEventID.h"

#include <map>

namespace platform
{
class Label;
}

namespace game
{
namespace ServerStatics
{
struct Events;
}
class FriendInviteScrollView;
class InviteRewardItem;

// The friends who don't play yet, and the rewards for inviting them. Whoever opens it has asked the server
// for `friend_invite_campaign_status` first.
class PopupFriendInvite final : public QelPopup
{
public:
    static constexpr int EVENT_ID = EEventID::FRIEND_INVITE;

    // Those who are not yet invited come first, and each group is sorted by name.
    const QelAccount::FriendList& InvitableFriends();
    bool IsInvitedFriend(const std::string& inId) const { return invitedFriendSet.contains(inId); }
    bool IsInvitableLimit() const { return dailyInviteInfo.Count < DailyInvitableLimit; } // One more may go.

    // ---- An invitation: from its start on the friend counts as invited, however it ends.
    void MarkInvited(const QelAccount::IFriendInfo& inFriend);
    void DidInviteFriend(const QelAccount::IFriendInfo& inFriend);
    void ThrowErrorInviteFriend(const QelAccount::IFriendInfo& inFriend);

    void PrevOpen() override;
    void PrevClose() override;
    void OnButtonEvent(platform::Button& button) override;

    // ---- Given by the interface, not used by the game
    static std::shared_ptr<const ServerStatics::Events> GetEventData(); // None while the event doesn't run.

private:
    static constexpr int DEFAULT_LIMIT = 30;

    void LoadStaticData();
    void LoadLocalDailyInfo();
    void SaveLocalDailyInfo() const;
    void LoadInvitedFriendList();
    std::string EncodingInvitedFriendList() const;
    void ClaimEarnedReward();
    void ShowCount();
    void UpdateView();
    void UpdateStep(InviteRewardItem& step, const InviteRewardItem* previous);
    platform::Routine CO_ShowRewardPopup();

    std::vector<int> InviteRewardItemId; // The rows of `event_reward`, one for each step.
    std::vector<platform::Ref<InviteRewardItem>> RewardItems;
    platform::Ref<FriendInviteScrollView> _scrollView;
    platform::Ref<platform::Button> BTN_Close;
    platform::Ref<platform::Label> TXT_Invitable;
    platform::Ref<platform::Object> OBJ_Empty;

    int MaxRewardInvitableCount = DEFAULT_LIMIT;
    int INVITE_DAY_OFFSET = DEFAULT_LIMIT; // Days for which a friend stays invited.
    int DailyInvitableLimit = DEFAULT_LIMIT;
    DailyInviteInfo dailyInviteInfo;
    int PrevInviteCount = 0;                           // The server's count, as it is shown.
    platform::Ref<InviteRewardItem> RefWillRewardItem; // The first step without its reward.
    std::map<std::string, int64_t> invitedFriendSet;   // When they were invited, in milliseconds since 1970.
    std::optional<QelAccount::FriendList> invitableFriendList;
    bool _isClaiming = false;
};
}
