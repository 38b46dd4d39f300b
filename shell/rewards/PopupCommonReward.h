#pragma once

#include "framework/ui/popups/QelPopup.h"
#include "framework/ui/rewards/RewardData.h"

namespace platform
{
class Label;
class Picture;
}

namespace game
{
class StarArriveRewardItem;

// The rewards of events: one large, or tiles. "Reward" is their text and "Desc" says what they are for;
// "AttendReward" shows a calendar in place of the one. With a KEY_IS_ flag the popup claims them itself, and
// answers KEY_IS_CLAIMED.
class PopupCommonReward final : public QelPopup
{
public:
    static constexpr std::string_view KEY_IS_STAR_COLLECT = "KEY_IS_STAR_COLLECT";
    static constexpr std::string_view KEY_RANK_STAR_COLLECT = "KEY_RANK_STAR_COLLECT";
    static constexpr std::string_view KEY_IS_EVENT_ATTEND = "KEY_IS_EVENT_ATTEND";             // with "day"
    static constexpr std::string_view KEY_IS_EVENT_TOVELA_STAGE = "KEY_IS_EVENT_TOVELA_STAGE"; // with "stage"
    static constexpr std::string_view KEY_IS_CLAIMED = "KEY_IS_CLAIMED";

    void PrevOpen() override;
    void PressDimmedExit() override;

private:
    void ShowOne(const RewardData& reward);
    void ShowTiles(const std::vector<RewardData>& rewards);
    bool HasClaim() const { return _isStarCollect || _isEveneAttend || _isEveneTovelaStage; }
    void OnClaim();
    void ClaimStarCollector();
    void ClaimEvent(int eventId, std::string_view levelKey);
    void CloseClaimed(bool success);

    platform::Ref<platform::Object> BTN_OK;
    platform::Ref<platform::Object> BTN_Claim;
    platform::Ref<platform::Label> TXT_Coin;
    platform::Ref<platform::Label> TXT_HeartTime;
    platform::Ref<platform::Label> TXT_Desc;
    platform::Ref<platform::Picture> IMG_Item;
    platform::Ref<platform::Object> IMG_AttendReward;
    platform::Ref<platform::Object> _root1;
    std::vector<platform::Ref<StarArriveRewardItem>> _items;
    bool _isStarCollect = false;
    bool _isEveneAttend = false;
    bool _isEveneTovelaStage = false;
};
}
