#pragma once

#include "framework/ui/calls/DelayedCall.h"
#include "framework/ui/popups/QelPopup.h"
#include "framework/ui/rewards/RewardData.h"
#include "platform/time/Random.h"
#include "services/ads/AdManager.h"

namespace platform
{
class Animator;
class Button;
class Label;
class Picture;
}

namespace game
{
class AttendanceTableViewCell;

// The boxes of the day: the player opens a few of nine, and more for an ad. "reward" holds what may be in
// them, a list of RewardData; chance fills the boxes as they are opened.
class PopupAttendance final : public QelPopup
{
public:
    static constexpr std::string_view KEY_REWARD = "reward";
    static constexpr int MAX_ATTEND_COUNT = 9;
    static constexpr int MAX_SHOW_AD_COUNT = 2; // a day

    void PrevOpen() override;
    void PrevClose() override;
    void OnButtonEvent(platform::Button& button) override;

private:
    void FillFirstSet();
    void Draw(int count);
    void ShowFeatured();
    void ShowSet();
    void ShowPicksLeft();
    int OpenedOfSet() const;

    void OnBox(AttendanceTableViewCell& box);
    void Grant(AttendanceTableViewCell& box);
    void RememberItem(AttendanceTableViewCell& box);
    void Reveal(AttendanceTableViewCell& box);
    platform::Routine Co_IdleChances();

    void FinishSet();
    void WatchAd();
    void BeginNextSet();

    platform::Ref<platform::Label> TXT_RewardCnt;
    platform::Ref<platform::Object> OBJ_DailyItems;
    platform::Ref<platform::Object> OBJ_Chance;
    platform::Ref<platform::Animator> ANI_Chance;
    platform::Ref<platform::Picture> IMG_BestRewardItem;
    platform::Ref<platform::Button> BTN_NextTime;
    platform::Ref<platform::Button> BTN_AD;

    std::vector<RewardData> _reminRewardList; // Rewards that are not drawn yet.
    std::vector<RewardData> _curRewardList;   // Rewards of this set, in the order in which boxes reveal them.
    int _showAdCount = 0;
    AdManager::Row _advertisement;
    DelayedCallObject _nextDelayCall;
    platform::Generator _rReward{0};
    bool _knowsOfItems = true;
    bool _isGranted = false; // The first reward has been granted, though no box has shown it yet.
};
}
