#pragma once

#include "events/stars/StarCollectorHelper.h"
#include "framework/core/controllers/BaseController.h"
#include "framework/core/controllers/ISecondUpdatable.h"
#include "framework/ui/popups/QelPopup.h"
#include "platform/draw/pictures/Sprite.h"
#include "platform/time/Routine.h"
#include "server/model/components/Known.h"
#include "server/statics/events/EventReward.h"
#include "server/statics/events/Events.h"

namespace platform
{
class Label;
class Object;
class Skeleton;
class UiRect;
}

namespace game
{
namespace ServerDatas
{
struct UserStarCollectorInfo;
}
class CommonButton;
class StarCollectorScrollView;

// The race for stars: the player's own in their bottle, and his group. When the event is over, it pays his
// place.
class PopupStarCollector final : public QelPopup, public BaseController, public ISecondUpdatable
{
public:
    using Rewards = ServerStatics::RowMap<ServerStatics::EventReward>;

    const StarCollectorHelper::Group& GroupList() const { return groupList; }
    const Rewards& RewardDic() const { return rewardDic; } // Rewards by rank.

    void OnCreated() override;
    void PrevOpen() override;
    void PostOpen() override;
    void LastClose() override;

    void OnNewSecond() override;

private:
    void RefreshData();
    void RefreshView();
    void ShowBottle(int stars);

    platform::Routine Co_LoadData();
    platform::Routine Co_BeginSeason();
    platform::Routine Co_LoadGroup();
    void RankGroup(bool isReached);

    void ClaimReward();
    void OnInfo();
    void OnClickClose();

    platform::Ref<CommonButton> BTN_Play;
    // ---- The bottle, which fills with stars
    platform::Ref<platform::Object> IMG_OpenCover;
    platform::Ref<platform::Object> IMG_ClsoeCover;
    platform::Ref<platform::Object> IMG_LittleStar;
    platform::Ref<platform::Object> IMG_ManyStar;
    platform::Ref<platform::Object> IMG_BottleLight;
    platform::Ref<platform::Object> IMG_LFlower;
    platform::Ref<platform::Object> IMG_RFlower;
    platform::Ref<platform::Object> OBJ_BottleParticle;
    platform::Ref<platform::Object> _endingParticle;
    platform::Ref<platform::Skeleton> ANI_Character;

    platform::Ref<platform::Object> IMG_RankBG;
    platform::Ref<platform::Label> TXT_Rank;
    platform::Ref<platform::Label> TXT_StarCnt;
    platform::Ref<platform::Label> TXT_MainTimer;
    // Tells how it goes, in place of the group at the season's first opening.
    platform::Ref<platform::Object> OBJ_Empty;
    platform::Ref<platform::UiRect> RTS_ScrollView;
    platform::Ref<platform::UiRect> RTS_Bottom;
    platform::Ref<StarCollectorScrollView> _scrollView;
    platform::Sprite _detailSprite;
    // Heights on a screen of the design's size.
    float SCROLL_RECT_HEIGHT = 620;
    float BOTTOM_RECT_HEIGHT = 665;

    StarCollectorHelper::Group groupList;
    Rewards rewardDic;
    Known<ServerDatas::UserStarCollectorInfo> _meData;
    int _meRank = 0;
    platform::RoutineHandle _loading;
    bool _isOutdated = false; // The race has gone on since its group came.
    bool _isRewared = false;  // The player has had the reward, or was offered it by this popup.
    ServerStatics::RowPtr<ServerStatics::Events> _staticData;
    bool _isPlay = false;
};
}
