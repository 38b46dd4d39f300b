#pragma once

#include "framework/ui/popups/QelPopup.h"
#include "framework/ui/rewards/RewardData.h"
#include "shell/rewards/ERewardBoxType.h"

namespace platform
{
class Skeleton;
class UiRect;
}

namespace game
{
class StarArriveRewardItem;

// A box that bursts open and shows what the server has already granted. Open it without animation.
class PopupStarArriveReward final : public QelPopup
{
public:
    static constexpr std::string_view KEY_REWARD_TYPE = "KEY_REWARD_TYPE";     // An ERewardBoxType.
    static constexpr std::string_view KEY_ROYALBOX_TYPE = "KEY_ROYALBOX_TYPE"; // A RoyalChest::EType.
    // Without it the model's rewards show.
    static constexpr std::string_view KEY_REWARD_DATA = "KEY_REWARD_DATA";
    static constexpr int MAX_REWARD_COUNT = 3;

    void PrevOpen() override;
    void Exit() override; // Does nothing until all rewards are out.

private:
    platform::Skeleton& ChooseBox();
    void TakeContent();
    void OnBoxEvent(std::string_view name);
    platform::Routine SetOpenUI();
    platform::Routine Co_CloseBox();

    platform::Ref<platform::Object> BTN_Close;
    platform::Ref<platform::Object> TXT_Screen;
    platform::Ref<platform::Skeleton> ANI_StartBox;
    platform::Ref<platform::Skeleton> ANI_SnsBox;
    platform::Ref<platform::Skeleton> ANI_AttendBox;
    platform::Ref<platform::Skeleton> ANI_RoyalBox;
    std::vector<platform::Ref<platform::UiRect>> _itemRectArray;
    platform::Ref<platform::Object> _BG;
    std::vector<platform::Ref<platform::Object>> _particles;

    platform::Ref<platform::Skeleton> _boxAni;
    std::vector<RewardData> _dataList; // One for each slot.
    std::vector<platform::Ref<StarArriveRewardItem>> _itemList;
    bool _hasBurst = false;
};
}
