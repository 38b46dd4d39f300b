/*
 * Runs four ranking tabs through one loading path. A tap or an arrival raises the cover and starts
 * a load, which asks for the ranking, then for the profiles and guilds of those in it, and at last
 * fills the tab from the model. A ranking that is still fresh skips the server. As answers can
 * come late or out of order, a running number tells whether the answer still belongs to the latest
 * choice.
 */
#include "lobby/rank/PageRank.h"

#include "events/league/TopLeagueHelper.h"
#include "framework/core/text/ProjectExtensions.h"
#include "framework/ui/screen/SafeAreaHelper.h"
#include "guild/page/PageFamilyRank.h"
#include "lobby/rank/PageFriendsRank.h"
#include "lobby/rank/PagePlayerRank.h"
#include "platform/draw/output/Screen.h"
#include "platform/scene/template/Fields.h"
#include "platform/ui/Button.h"
#include "platform/ui/Label.h"
#include "server/api/Server.h"
#include "server/api/calls/Leavable.h"
#include "server/model/ServerModel.h"
#include "shell/lobby/Lobby.h"
#include "shell/rank/RankedPlayers.h"
#include "versus/league/PageRoyalRank.h"

namespace game
{
using platform::RunningTime;

FIELDS(PageRank, OBJ_Content, OBJ_TabMain, BTN_PlayerOFF, BTN_FamOFF, BTN_FriendOFF, BTN_RoyalOFF, BTN_Player,
       BTN_Fam, BTN_Friend, BTN_Royal, _playerRankPage, _playerFamilyRankPage, _playerFrinedRankPage,
       _playerRoyalRankPage)

namespace
{
// Otherwise the sign would say that there are no rankings yet.
void TellOfFailure(const platform::Behaviour& tab)
{
    tab.GetObject().Find("_scrollView/OBJ_Empty/Sign/Text")->Get<platform::Label>()->text =
        ProjectExtensions::Locale("RANK_EMPTY");
}
}

void PageRank::OnCreated()
{
    Page::OnCreated();
    PageType = EPageType::RANKING;
}

void PageRank::OnFirstFrame()
{
    WhenTurnedTo([this] { OnWillPageChange(); });
    // The clearance is in pixels but positions are in interface units. With 720 units across 1440
    // pixels the factor is 0.5, so a clearance of 80 pixels moves the content down by 40 units.
    const float unitsInPixel = GetFullScreenSize().x / platform::Screen::Size().x;
    OBJ_Content->SetPosition({0, -SafeAreaHelper::TopClearance() * unitsInPixel, 0});
    // The tabs stay hidden until the first stage ranking has been answered, well or not.
    OBJ_TabMain->SetActive(false);
    SetButton(*BTN_PlayerOFF);
}

// ---- Tabs

void PageRank::OnWillPageChange()
{
    _cover = ScreenCover::ForAMoment();
    // An arrival counts as a choice too, so a tab tapped before it can't select itself when its
    // answer comes. The tabs appear in any case, but the cover is lifted only if nothing was
    // chosen since, for otherwise it belongs to the later choice.
    LoadStageRanking(
        [this, choice = ++_choice](bool)
        {
            OBJ_TabMain->SetActive(true);
            if (choice == _choice)
                _cover.Lift();
        });
    ShowTopUI(false);
    // The stage tab is selected at once here, whereas a tapped tab is selected only when its load
    // has been answered.
    SetButton(*BTN_PlayerOFF);
}

// He may have chosen another tab before the answer comes.
void PageRank::OnButtonEvent(platform::Button& button)
{
    // Pairs each unselected tab button with its loader. A button that isn't in the table does
    // nothing.
    const std::array loads{std::pair(BTN_PlayerOFF.Get(), &PageRank::LoadStageRanking),
                           std::pair(BTN_FamOFF.Get(), &PageRank::LoadFamilyRanking),
                           std::pair(BTN_FriendOFF.Get(), &PageRank::LoadFriendRanking),
                           std::pair(BTN_RoyalOFF.Get(), &PageRank::LoadRoyalRanking)};
    for (const auto& [tab, load] : loads)
    {
        if (tab != &button)
            continue;
        // The number is drawn when the lambda is made, before the load starts, because a fresh
        // ranking answers within the load call itself. If choice 4 is followed by 5, the answer to
        // 4 returns early and leaves both the tab and the cover to 5.
        const auto loaded = [this, &button, choice = ++_choice](bool)
        {
            if (choice != _choice)
                return;
            SetButton(button);
            _cover.Lift();
        };
        // Must come before the load: a fresh ranking lifts the cover at once, and a cover raised
        // afterwards would stay behind.
        _cover = ScreenCover::ForAMoment();
        (this->*load)(loaded);
    }
}

// Goes through all four tabs, so that selecting one also deselects the others. The tab is
// recognised by the address of its OFF button, and so callers must pass one of those and not the
// picture.
void PageRank::SetButton(const platform::Button& tab)
{
    const auto show = [&tab](platform::Button& off, platform::Object& on, auto& page)
    {
        const bool isSelected = &off == &tab;
        off.GetObject().SetActive(!isSelected);
        on.SetActive(isSelected);
        page.InitUI(isSelected);
    };
    show(*BTN_PlayerOFF, *BTN_Player, *_playerRankPage);
    show(*BTN_FamOFF, *BTN_Fam, *_playerFamilyRankPage);
    show(*BTN_FriendOFF, *BTN_Friend, *_playerFrinedRankPage);
    show(*BTN_RoyalOFF, *BTN_Royal, *_playerRoyalRankPage);
}

// ---- From the server

void PageRank::LoadStageRanking(const Callback& callback)
{
    const auto ask = [](const Callback& answered)
    {
        // Clearing belongs to the request, so a ranking that is still fresh keeps its rows. The
        // other three loaders do the same with their own sets.
        ServerModel::Instance().ranking_info_set().ClearFromServer();
        Server::Instance().ranking_get_all_user_stage_ranking(answered, TopLeagueHelper::Season());
    };
    Load({&PageRank::lastPlayerReqTime, &PageRank::SetStageRankData, *_playerRankPage}, ask, callback);
}

void PageRank::LoadFamilyRanking(const Callback& callback)
{
    const auto ask = [](const Callback& answered)
    {
        ServerModel::Instance().family_ranking_info_set().ClearFromServer();
        Server::Instance().ranking_get_all_family_stage_ranking(answered);
    };
    Load({&PageRank::lastFamilyReqTime, &PageRank::SetFamilyRankData, *_playerFamilyRankPage}, ask, callback);
}

void PageRank::LoadFriendRanking(const Callback& callback)
{
    const auto ask = [](const Callback& answered)
    {
        ServerModel::Instance().friend_ranking_info_set().ClearFromServer();
        Server::Instance().ranking_get_all_friend_ranking(answered, TopLeagueHelper::Season());
    };
    Load({&PageRank::lastFriendReqTime, &PageRank::SetFriendRankData, *_playerFrinedRankPage}, ask, callback);
}

void PageRank::LoadRoyalRanking(const Callback& callback)
{
    const auto ask = [](const Callback& answered)
    {
        ServerModel::Instance().royal_ranking_info_set().ClearFromServer();
        Server::Instance().royalranking_rank(answered);
    };
    Load({&PageRank::lastRoyalReqTime, &PageRank::SetRoyalRankData, *_playerRoyalRankPage}, ask, callback);
}

// The callback isn't called once the page is gone.
void PageRank::Load(const Tab& tab, const Ask& ask, const Callback& callback)
{
    // On every path the callback runs before the fill, so a tab that was tapped is already
    // selected when its rows are set.
    if (IsFresh(this->*tab.lastTime))
    {
        callback(true);
        return (this->*tab.fill)();
    }
    // Second step, after the profiles and guilds. The time is noted only if they came too, so
    // after a failure the next visit asks again instead of waiting out the cool-down. The tab is
    // copied into the lambda because the caller's is a temporary; its page reference leads to the
    // page itself and not into that temporary.
    const auto known = platform::WhileAlive(this,
                                            [this, tab, callback](bool success)
                                            {
                                                if (success) // Else he sees no names or photos.
                                                    this->*tab.lastTime = RunningTime::Now();
                                                callback(success);
                                                (this->*tab.fill)();
                                            });
    // First step, the ranking's own answer. A failure leaves the time untouched, still fills the
    // tab from the model, and changes the sign last, after the fill is through with the tab.
    const auto ranked = [this, tab, callback, known](bool success)
    {
        if (success)
            return Co_LoadProfileAndFamilyInfoFromRanking(known);
        callback(false);
        (this->*tab.fill)();
        TellOfFailure(tab.page);
    };
    ask(request::Leavable(platform::WhileAlive(this, ranked))
            .AwaitedWhile([] { return Lobby::IsAt(EPageType::RANKING); }));
}

void PageRank::Co_LoadProfileAndFamilyInfoFromRanking(const Callback& callback)
{
    RankedPlayers::Load(Rankings::UserIds(), Rankings::GuildIds(), callback);
}

// ---- From the model

void PageRank::SetStageRankData()
{
    _playerRankPage->SetData(Rankings::OfStages(), ServerModel::Instance().user_ranking_info().get());
}

void PageRank::SetFamilyRankData()
{
    _playerFamilyRankPage->SetData(Rankings::OfGuilds(),
                                   ServerModel::Instance().user_family_ranking_info().get());
}

void PageRank::SetFriendRankData()
{
    // The player's own record is the same one that the stage tab uses; only the list differs.
    _playerFrinedRankPage->SetData(Rankings::OfFriends(), ServerModel::Instance().user_ranking_info().get());
}

void PageRank::SetRoyalRankData()
{
    _playerRoyalRankPage->SetData(Rankings::OfVersus(), ServerModel::Instance().royal_ranking_info().get());
}
}
