#pragma once

#include "framework/ui/popups/QelPopup.h"
#include "framework/ui/rewards/RewardData.h"
#include "server/records/ports/RewardPopupPort.h"

namespace platform
{
class Label;
class Picture;
class UiRect;
}

namespace game
{
// Tells of something that the player has got: one reward with its count, or several as a gift.
class PopupReward final : public QelPopup
{
public:
    static constexpr std::string_view KEY_REWARD_DATA = RewardPopupPort::KEY_REWARD_DATA;
    static constexpr std::string_view KEY_REWARD_TITLE = RewardPopupPort::KEY_REWARD_TITLE;
    // Without it the text names the reward.
    static constexpr std::string_view KEY_REWARD_DEC = "KEY_REWARD_DEC";
    static constexpr float DEFAULT_BG_WIDTH = 585;
    static constexpr float DEFAULT_BG_HEIHGT = 640;

    void PrevOpen() override;

private:
    void ShowReward(const RewardData& reward);
    std::string Description() const;
    void FitBackground();

    platform::Ref<platform::Label> TXT_Title;
    platform::Ref<platform::Label> TXT_ItemCount;
    platform::Ref<platform::Label> TXT_LimitTime;
    platform::Ref<platform::Label> TXT_reward;
    platform::Ref<platform::Picture> IMG_RewardItem;
    platform::Ref<platform::UiRect> RTS_BG;
    std::vector<RewardData> _rewardList;
};
}
