#pragma once

#include "framework/ui/popups/QelPopup.h"
#include "framework/ui/rewards/RewardData.h"
#include "server/api/calls/Arguments.h"

namespace platform
{
class Label;
class Picture;
}

namespace game
{
class StarArriveRewardItem;

// The rewards of an event: one large, or tiles. The player has them already, or claims them here by the call
// that the event brings along.
class PopupCommonReward final : public QelPopup
{
public:
    // Asks the server, and hands it what hears of the answer. After a failure the player reads an alert.
    using Claim = std::function<void(const request::Callback& ended)>;
    struct Gift
    {
        std::string reward; // "type:item:count,…"
        std::string desc;   // Tells what it is for.
        Claim claim = {};   // None for what is his already.
    };
    static void Show(const Gift& gift, Closed closed);

    // ---- What it is given
    static constexpr std::string_view KEY_REWARD = "Reward";
    static constexpr std::string_view KEY_DESC = "Desc";
    // Shows a calendar in place of the reward.
    static constexpr std::string_view KEY_ATTEND_REWARD = "AttendReward";
    static constexpr std::string_view KEY_CLAIM = "Claim";
    // ---- What it answers
    static constexpr std::string_view KEY_IS_CLAIMED = "KEY_IS_CLAIMED";

    void PrevOpen() override;
    void PressDimmedExit() override;

private:
    void ShowOne(const RewardData& reward);
    void ShowTiles(const std::vector<RewardData>& rewards);
    void OnClaim();
    void OnClaimed();
    void OnRefused();

    platform::Ref<platform::Object> BTN_OK;
    platform::Ref<platform::Object> BTN_Claim;
    platform::Ref<platform::Label> TXT_Coin;
    platform::Ref<platform::Label> TXT_HeartTime;
    platform::Ref<platform::Label> TXT_Desc;
    platform::Ref<platform::Picture> IMG_Item;
    platform::Ref<platform::Object> IMG_AttendReward;
    platform::Ref<platform::Object> _root1;
    std::vector<platform::Ref<StarArriveRewardItem>> _items;
    Claim _claim;
};
}
