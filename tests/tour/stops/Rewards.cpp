/*
 * Three ways to a reward: the star chest, a coupon and an invited friend. Each stop takes the
 * reward and then looks at what remains, such as a chest that isn't full or a coupon that is used
 * up. The last one also opens the reward popup directly, to show several goods at once.
 */
#include "framework/core/text/ProjectExtensions.h"
#include "framework/core/text/QELCommon.h"
#include "shell/rewards/PopupCommonReward.h"
#include "tests/tour/Visitor.h"

namespace tour
{
namespace
{
void Chest(Visitor& visitor)
{
    visitor.Arrive(7);
    visitor.Look("full").Tap("BTN_Chest");
    visitor.LookAt("PopupStarArriveReward", "opening", 0.8).WaitFor("TXT_Screen");
    // The chest was emptied by opening it, so the same button now leads to the popup that explains
    // it.
    visitor.Look("open").Tap("PopupStarArriveReward/BTN_Close").WaitForPopup("").Wait(2).Tap("BTN_Chest");
    visitor.LookAt("PopupStarArriveInfo", "not-full");
}

void Coupon(Visitor& visitor)
{
    visitor.Arrive().Tap("BTN_Setting").Tap("BTN_Coupon");
    visitor.LookAt("PopupCoupon", "empty").Type("IF_coupon", "PICNIC").Tap("BTN_center");
    // The same code is typed a second time on purpose, to be turned down as used.
    visitor.LookAt("PopupReward", "gift").Tap("BTN_OK").Type("IF_coupon", "PICNIC").Tap("BTN_center");
    visitor.Look("used", 0.8);
}

void Invitation(Visitor& visitor)
{
    visitor.ArriveWithAccount().Tap("RankButton").Tap("BTN_Friend/Off").Wait(1).Tap("BTN_InviteFriend");
    visitor.LookAt("PopupFriendInvite", "friends").Tap("BTN_Invite");
    visitor.LookAt("PopupCommonReward", "reward").Tap("BTN_OK");
    visitor.LookAt("PopupFriendInvite", "sent").Tap("BTN_exit").WaitForPopup("");
    visitor.LookBehindTheScenes(
        "PopupCommonReward", "rewards",
        game::QELCommon::Hash(game::PopupCommonReward::KEY_DESC,
                              game::ProjectExtensions::Locale("POPUP_REWARD_FRIEND_INVITE"),
                              game::PopupCommonReward::KEY_REWARD, "1:0:300,3:3001:2,3:4001:1,5:0:3"));
}

const Stop CHEST("chest", Chest);
const Stop COUPON("coupon", Coupon);
const Stop INVITATION("invite", Invitation);
}
}
