#pragma once

#include "framework/core/controllers/BaseController.h"
#include "framework/core/controllers/ISecondUpdatable.h"
#include "framework/ui/popups/QelPopup.h"
#include "server/statics/events/EventReward.h"

namespace platform
{
class Button;
class Label;
}

namespace game
{
// The player's points, the best five of his group, and the rewards that his points bring one after the other.
class PopupRecommendPoint final : public QelPopup, public BaseController, public ISecondUpdatable
{
public:
    void OnCreated() override;
    void PrevOpen() override;
    void PostOpen() override;
    void OnButtonEvent(platform::Button& button) override;
    void OnNewSecond() override;

    int64_t MyPoints() const { return mePoint; }
    void Refresh(); // Called after a reward was claimed.

private:
    void UpdateData();
    void UpdateUI();
    void ShowWhatClearsEarn(); // The contest may end while he looks on.
    void UpdateRewards();
    void UpdateRank();
    platform::Routine Co_LoadRank();
    void HideInfos();

    platform::Ref<platform::Button> BTN_MainInfo;
    platform::Ref<platform::Button> BTN_RewardInfo;
    platform::Ref<platform::Button> BTN_BG; // A tap beside the explanations closes them.
    platform::Ref<platform::Label> TXT_EventTerm;
    platform::Ref<platform::Label> TXT_MePoint;
    platform::Ref<platform::Label> TXT_Desc;
    platform::Ref<platform::Object> OBJ_RankItems;
    platform::Ref<platform::Object> OBJ_BounsItems;
    platform::Ref<platform::Object> IMG_desc;
    platform::Ref<platform::Object> IMG_RewardDecs;
    ServerStatics::RowMap<ServerStatics::EventReward> _rewardDic; // Keyed by the points that they need.
    int64_t mePoint = 0;
};
}
