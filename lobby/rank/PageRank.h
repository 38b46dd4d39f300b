#pragma once

#include "framework/ui/popups/ScreenCover.h"
#include "platform/time/RunningTime.h"
#include "server/api/calls/Arguments.h"
#include "shell/pages/Page.h"

namespace game
{
class PageFamilyRank;
class PageFriendsRank;
class PagePlayerRank;
class PageRoyalRank;

// The lobby's page of rankings, one to a tab. It asks the server for each at most once in a cool-down.
class PageRank final : public Page
{
public:
    using Callback = request::Callback;

    // ---- Each fills its tab with what the model holds afterwards, whether the call went well or not
    void LoadStageRanking(const Callback& callback);
    void LoadFamilyRanking(const Callback& callback);
    void LoadFriendRanking(const Callback& callback);
    void LoadRoyalRanking(const Callback& callback);

    void OnCreated() override;
    void OnFirstFrame() override;
    void OnButtonEvent(platform::Button& button) override;

private:
    using LoadTime = std::optional<platform::RunningTime> PageRank::*;
    using Ask = std::function<void(const Callback& answered)>;

    void OnWillPageChange();
    void SetButton(const platform::Button& tab); // Selects that tab.
    struct Tab
    {
        LoadTime lastTime;
        void (PageRank::*fill)();
        const platform::Behaviour& page;
    };
    void Load(const Tab& tab, const Ask& ask, const Callback& callback);
    // The profiles and guilds that the caches lack, for all four rankings.
    static void Co_LoadProfileAndFamilyInfoFromRanking(const Callback& callback);

    void SetStageRankData();
    void SetFamilyRankData();
    void SetFriendRankData();
    void SetRoyalRankData();

    platform::Ref<platform::Object> OBJ_Content; // Keeps clear of a notch.
    platform::Ref<platform::Object> OBJ_TabMain;
    // A tab is a button until it is selected, and then a picture.
    platform::Ref<platform::Button> BTN_PlayerOFF;
    platform::Ref<platform::Button> BTN_FamOFF;
    platform::Ref<platform::Button> BTN_FriendOFF;
    platform::Ref<platform::Button> BTN_RoyalOFF;
    platform::Ref<platform::Object> BTN_Player;
    platform::Ref<platform::Object> BTN_Fam;
    platform::Ref<platform::Object> BTN_Friend;
    platform::Ref<platform::Object> BTN_Royal;
    platform::Ref<PagePlayerRank> _playerRankPage;
    platform::Ref<PageFamilyRank> _playerFamilyRankPage;
    platform::Ref<PageFriendsRank> _playerFrinedRankPage;
    platform::Ref<PageRoyalRank> _playerRoyalRankPage;

    std::optional<platform::RunningTime> lastPlayerReqTime;
    std::optional<platform::RunningTime> lastFamilyReqTime;
    std::optional<platform::RunningTime> lastFriendReqTime;
    std::optional<platform::RunningTime> lastRoyalReqTime;

    ScreenCover _cover;
    int _choice = 0; // Counts the tabs that he has chosen, and his arrivals.
};
}
