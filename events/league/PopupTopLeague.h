#pragma once

#include "events/league/TopLeagueHelper.h"
#include "framework/core/controllers/BaseController.h"
#include "framework/core/controllers/ISecondUpdatable.h"
#include "framework/ui/popups/QelPopup.h"
#include "framework/ui/rewards/RewardData.h"
#include "platform/draw/pictures/Sprite.h"
#include "server/statics/events/EventReward.h"
#include "server/statics/events/Events.h"

namespace platform
{
class Label;
class Picture;
class Skeleton;
class UiRect;
}

namespace game
{
class TopLeagueRankScrollView;

// The player's group in the top league with the reward of each place. Once the season is over it pays him
// his.
class PopupTopLeague final : public QelPopup, public BaseController, public ISecondUpdatable
{
public:
    using Rewards = ServerStatics::RowMap<ServerStatics::EventReward>;

    // Fetches the player's group of that season first.
    static void ShowSeason(int64_t season, const std::function<void()>& failed = {});
    static void LoadGroup(int64_t season, const request::Callback& loaded);
    static bool HasFinalGroup(int64_t season);                // Whether that has come since the season ended.
    const Rewards& GetRewardDic() const { return rewardDic; } // Rewards by rank.

    void OnCreated() override;
    void PrevOpen() override;
    void PostOpen() override;

    void OnNewSecond() override;

private:
    void ShowGroup();
    void ShowTimeLeft();
    void CheckReward();
    void TopLeagueReward();
    void ClaimReward();
    void OnClaimFailed();
    void SetRewardTaken();
    void OnInfo();

    platform::Ref<platform::Picture> IMG_Trophy;
    platform::Ref<platform::Skeleton> ANI_Trophy;
    platform::Ref<platform::Skeleton> _skelTopLeague;
    platform::Ref<platform::Label> TXT_Timer;
    platform::Ref<platform::Label> TXT_Day;
    platform::Ref<platform::Label> TXT_End;
    platform::Ref<TopLeagueRankScrollView> _scrollView;
    platform::Ref<platform::UiRect> RTS_ScrollView;
    platform::Sprite _detailSprite;
    float SCROLL_RECT_HEIGHT = 550; // The height on a screen of the design's size.

    ServerStatics::RowPtr<ServerStatics::Events> _staticData;
    Rewards rewardDic;
    int _myRank = 0;
    RewardData _myRewardData;
    bool _isFinal = false; // Nobody's place changes any more.
    int64_t _season = -1;
    bool _rewarded = true;
};
}
