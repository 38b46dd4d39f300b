// What the events bring along to the lobby.
#include "events/CardAttendanceManager.h"
#include "events/EventAttendHelper.h"
#include "events/OpenPackageHelper.h"
#include "events/RPEventHelper.h"
#include "events/StarCollectorHelper.h"
#include "events/TopLeagueHelper.h"
#include "events/TovelaEventStageHelper.h"
#include "events/WinningHelper.h"
#include "events/popups/PopupEventAttend.h"
#include "events/popups/PopupOpenPackage.h"
#include "events/popups/PopupRecommendPoint.h"
#include "events/popups/PopupStarCollector.h"
#include "events/popups/PopupTovelaEventStage.h"
#include "events/popups/PopupWinningStreak.h"
#include "framework/core/waits/AwaitedCallbacks.h"
#include "framework/ui/popups/PopupManager.h"
#include "server/api/calls/Surely.h"
#include "shell/features/LobbyFeature.h"

namespace game
{
namespace
{
// Makes the callback for one request and counts it among the answers that are awaited. Call it
// only as the argument of a request that is really sent, as the Refresh methods do behind their
// conditions; otherwise an answer would be expected that nobody gives.
request::Callback Expected(AwaitedCallbacks& answers)
{
    return request::Surely(answers.Expect());
}

// Has no Refresh of its own: the icon goes by what WinningHelper knows already, and no request is
// sent for it.
class StreakInLobby final : public LobbyFeature
{
    bool ShowsIcon() override { return WinningHelper::IsShowOffer(); }
    void OpenPopup() override { PopupManager::Instance().Reserve<PopupWinningStreak>(); }
};

class AttendanceCardInLobby final : public LobbyFeature
{
    bool ShowsIcon() override { return CardAttendanceManager::it().isAttendable(); }
};

// Icon and request have different conditions. The data are fetched as soon as the event is
// enabled, also for a player who hasn't joined, while the icon waits until IsJoined holds.
class StarCollectorInLobby final : public LobbyFeature
{
    bool ShowsIcon() override { return StarCollectorHelper::IsJoined(); }
    void OpenPopup() override { PopupManager::Instance().Reserve<PopupStarCollector>(); }
    void Refresh(AwaitedCallbacks& answers) override
    {
        if (StarCollectorHelper::IsEnabledByStarCollector())
            StarCollectorHelper::UpdateData(Expected(answers));
    }
};

class PackagesInLobby final : public LobbyFeature
{
    bool ShowsIcon() override { return OpenPackageHelper::IsEnabled(); }
    void OpenPopup() override { PopupManager::Instance().Reserve<PopupOpenPackage>(); }
    void Refresh(AwaitedCallbacks& answers) override
    {
        // Narrower than the icon's question: the packages can be on show without a new request, as
        // long as IsUpdate says no.
        if (OpenPackageHelper::IsUpdate())
            OpenPackageHelper::UpdateData(Expected(answers));
    }
};

// Has three states to tell apart: the league runs, it has ended but its event is still there, or
// only a reward is left. The icon can show in each of them, but new data are asked for only in the
// first.
class TopLeagueInLobby final : public LobbyFeature
{
    bool ShowsIcon() override
    {
        // Only here because IsNeedUIReward takes a season; nobody reads it afterwards.
        int64_t season = 0;
        // The reward is looked at only when the league itself isn't there. It keeps the icon in
        // place after the event is gone.
        return TopLeagueHelper::IsTopLeague(TopLeagueHelper::EVENT_ID) ||
               TopLeagueHelper::IsNeedUIReward(season);
    }
    void Refresh(AwaitedCallbacks& answers) override
    {
        // Both questions are needed, because IsTopLeague alone would go on asking for data after
        // the league's end.
        if (TopLeagueHelper::IsTopLeague(TopLeagueHelper::EVENT_ID) && !TopLeagueHelper::IsEndTopLeague())
            TopLeagueHelper::InitTopLeagueData(Expected(answers));
    }
};

// The icon follows IsShowUI and the request IsEnabledByEventAttend. Keep the two apart: whether
// there is something to show and whether there is something to ask are separate questions for the
// helper.
class SevenDaysInLobby final : public LobbyFeature
{
    bool ShowsIcon() override { return EventAttendHelper::IsShowUI(); }
    void OpenPopup() override { PopupManager::Instance().Reserve<PopupEventAttend>(); }
    void Refresh(AwaitedCallbacks& answers) override
    {
        if (EventAttendHelper::IsEnabledByEventAttend())
            EventAttendHelper::UpdateData(Expected(answers));
    }
};

// Here one condition serves both, so the group's data are asked for just when the icon may show.
class RecommendPointsInLobby final : public LobbyFeature
{
    bool ShowsIcon() override { return RPEventHelper::IsEventEnable(); }
    void OpenPopup() override { PopupManager::Instance().Reserve<PopupRecommendPoint>(); }
    void Refresh(AwaitedCallbacks& answers) override
    {
        if (RPEventHelper::IsEventEnable())
            RPEventHelper::GetGroupData(Expected(answers));
    }
};

class CelebrityStagesInLobby final : public LobbyFeature
{
    bool ShowsIcon() override { return TovelaEventStageHelper::IsShowUI(); }
    void OpenPopup() override { PopupManager::Instance().Reserve<PopupTovelaEventStage>(); }
    // As with the seven days, the request doesn't depend on the icon, so data can come in before
    // there is anything to show.
    void Refresh(AwaitedCallbacks& answers) override
    {
        if (TovelaEventStageHelper::IsEnabledByEventAttend())
            TovelaEventStageHelper::UpdateData(Expected(answers));
    }
};

// Each entry ties a class to its icon and prefab. The classes that override OpenPopup also name
// their `popup`; the attendance card and the top league do neither, so change both together. Only
// the streak and the star collector set `obeysForce`. What an entry leaves out keeps its default.
JOINS_LOBBY(StreakInLobby, {.icon = ESideUIType::WINNINGSTREAK,
                            .popup = EEventPopup::WINNINGSTREAK,
                            .iconPath = "Prefab/MainUI/Side/OfferWinningStreak",
                            .obeysForce = true})
JOINS_LOBBY(AttendanceCardInLobby,
            {.icon = ESideUIType::ATTEND, .iconPath = "Prefab/MainUI/Side/OfferAttend"})
JOINS_LOBBY(StarCollectorInLobby, {.icon = ESideUIType::STAR_COLLECTOR,
                                   .popup = EEventPopup::STAR_COLLECTOR,
                                   .iconPath = "Prefab/MainUI/Side/OfferStarCollector",
                                   .obeysForce = true})
JOINS_LOBBY(PackagesInLobby, {.icon = ESideUIType::OPENPACKAGE,
                              .popup = EEventPopup::OPEN_PACKAGE,
                              .iconPath = "Prefab/MainUI/Side/OfferOpenPackage"})
JOINS_LOBBY(TopLeagueInLobby,
            {.icon = ESideUIType::TOPLEAGUE, .iconPath = "Prefab/MainUI/Side/OfferTopLeague"})
JOINS_LOBBY(SevenDaysInLobby, {.icon = ESideUIType::EVENT_ATTEND,
                               .popup = EEventPopup::EVENT_ATTEND,
                               .iconPath = "Prefab/MainUI/Side/OfferEventAttend"})
JOINS_LOBBY(RecommendPointsInLobby, {.icon = ESideUIType::EVENT_RECOMMEND_POINT,
                                     .popup = EEventPopup::RECOMMEND_POINT_EVENT,
                                     .iconPath = "Prefab/MainUI/Side/OfferRPEvent"})
JOINS_LOBBY(CelebrityStagesInLobby, {.icon = ESideUIType::TOVELA_STAGE,
                                     .popup = EEventPopup::TOVELA_STAGE,
                                     .iconPath = "Prefab/MainUI/Side/OfferTovelaEventStage"})
}
}
