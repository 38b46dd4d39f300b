#include "lobby/rank/PageRank.h"

#include "events/TopLeagueHelper.h"
#include "framework/core/settings/QelBuildSettings.h"
#include "framework/ui/popups/SimpleLoading.h"
#include "framework/ui/screen/SafeAreaHelper.h"
#include "platform/draw/output/Screen.h"
#include "guild/page/PageFamilyRank.h"
#include "lobby/rank/PageFriendsRank.h"
#include "lobby/rank/PagePlayerRank.h"
#include "lobby/rank/PageRoyalRank.h"
#include "platform/scene/template/Fields.h"
#include "platform/ui/Button.h"
#include "server/api/Server.h"
#include "server/api/calls/Surely.h"
#include "server/model/ServerModel.h"
#include "server/model/cache/ServerModelCacheController.h"
#include "server/statics/service/Systems.h"

namespace game
{
using platform::DateTime;
using platform::JsonNode;
using platform::Ref;

FIELDS(PageRank, OBJ_Content, OBJ_TabMain, _tabButtons, _selectedLooks, _playerRankPage,
       _playerFamilyRankPage, _playerFrinedRankPage, _playerRoyalRankPage)

namespace
{
constexpr float LONGEST_COVER = 1;
constexpr int SERVICE_COOL_DOWN = 60'000;

bool IsCoolingDown(const std::optional<DateTime>& loaded)
{
    const int milliseconds = ServerStatics::Systems::GetValue<int32_t>(
        "req_page_info_cooltime_msec", QelBuildSettings::IsService() ? SERVICE_COOL_DOWN : 0);
    return loaded && (DateTime::UtcNow() - *loaded).TotalMilliseconds() < milliseconds;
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
    const float unitsInPixel = GetFullScreenSize().x / platform::Screen::Size().x;
    OBJ_Content->SetPosition({0, -SafeAreaHelper::SafeAreaTopSize() * unitsInPixel, 0});
    OBJ_TabMain->SetActive(false);
    SetButton(PLAYER);
}

// ---- Tabs

void PageRank::OnWillPageChange()
{
    SimpleLoading::Show(0).TimeOut(LONGEST_COVER);
    LoadStageRanking(
        [this](bool)
        {
            OBJ_TabMain->SetActive(true);
            SimpleLoading::Hide(true);
        });
    ShowTopUI(false);
    SetButton(PLAYER);
}

void PageRank::OnButtonEvent(platform::Button& button)
{
    constexpr std::array LOADS{&PageRank::LoadStageRanking, &PageRank::LoadFamilyRanking,
                               &PageRank::LoadFriendRanking, &PageRank::LoadRoyalRanking};
    const auto tapped = std::ranges::find(_tabButtons, &button, &Ref<platform::Button>::Get);
    if (tapped == _tabButtons.end())
        return;
    const auto tab = static_cast<Tab>(tapped - _tabButtons.begin());
    SimpleLoading::Show(0).TimeOut(LONGEST_COVER);
    (this->*LOADS[tab])(
        [this, tab](bool)
        {
            SetButton(tab);
            SimpleLoading::Hide();
        });
}

void PageRank::SetButton(Tab selected)
{
    for (int tab = 0; tab < TAB_COUNT; ++tab)
    {
        _tabButtons[tab]->GetObject().SetActive(tab != selected);
        _selectedLooks[tab]->SetActive(tab == selected);
    }
    _playerRankPage->InitUI(selected == PLAYER);
    _playerFamilyRankPage->InitUI(selected == FAMILY);
    _playerFrinedRankPage->InitUI(selected == FRIEND);
    _playerRoyalRankPage->InitUI(selected == ROYAL);
}

// ---- From the server

void PageRank::LoadStageRanking(const Callback& callback)
{
    const auto ask = [](const Callback& answered)
    {
        ServerModel::Instance().ranking_info_set().ClearFromServer();
        Server::Instance().ranking_get_all_user_stage_ranking(answered, TopLeagueHelper::Season());
    };
    Load(PLAYER, ask, &PageRank::SetStageRankData, callback);
}

void PageRank::LoadFamilyRanking(const Callback& callback)
{
    const auto ask = [](const Callback& answered)
    {
        ServerModel::Instance().family_ranking_info_set().ClearFromServer();
        Server::Instance().ranking_get_all_family_stage_ranking(answered);
    };
    Load(FAMILY, ask, &PageRank::SetFamilyRankData, callback);
}

void PageRank::LoadFriendRanking(const Callback& callback)
{
    const auto ask = [](const Callback& answered)
    {
        ServerModel::Instance().friend_ranking_info_set().ClearFromServer();
        Server::Instance().ranking_get_all_friend_ranking(answered, TopLeagueHelper::Season());
    };
    Load(FRIEND, ask, &PageRank::SetFriendRankData, callback);
}

void PageRank::LoadRoyalRanking(const Callback& callback)
{
    const auto ask = [](const Callback& answered)
    {
        ServerModel::Instance().royal_ranking_info_set().ClearFromServer();
        Server::Instance().royalranking_rank(answered);
    };
    Load(ROYAL, ask, &PageRank::SetRoyalRankData, callback);
}

// The callback isn't called once the page is gone.
void PageRank::Load(Tab tab, const Ask& ask, void (PageRank::*fill)(), const Callback& callback)
{
    if (IsCoolingDown(_lastReqTimes[tab]))
    {
        callback(true);
        return (this->*fill)();
    }
    const auto loaded = [self = Ref(this), tab, fill, callback](bool success)
    {
        if (!self)
            return;
        self->_lastReqTimes[tab] = DateTime::UtcNow();
        callback(success);
        (self.Get()->*fill)();
    };
    const auto ranked = [loaded](bool isRanked)
    { Co_LoadProfileAndFamilyInfoFromRanking([=](bool isKnown) { loaded(isRanked && isKnown); }); };
    ask(request::Surely(ranked));
}

void PageRank::Co_LoadProfileAndFamilyInfoFromRanking(const Callback& callback)
{
    ServerModelCacheController& cache = ServerModelCacheController::GetController();
    Callback profilesCame;
    Callback guildsCame;
    JsonNode calls = JsonNode::Array();
    if (const JsonNode call = cache.LoadProfileInfoInBatch({}, Rankings::UserIds(), profilesCame);
        profilesCame)
        calls.Add(call);
    if (const JsonNode call = cache.LoadFamilyInfoInBatch({}, Rankings::GuildIds(), guildsCame); guildsCame)
        calls.Add(call);
    const auto answered = [listeners = std::array{profilesCame, guildsCame, callback}](bool success)
    {
        for (const Callback& listener : listeners)
            if (listener)
                listener(success);
    };
    Server::Instance().batch(request::Surely(answered), calls);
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
    _playerFrinedRankPage->SetData(Rankings::OfFriends(), ServerModel::Instance().user_ranking_info().get());
}

void PageRank::SetRoyalRankData()
{
    _playerRoyalRankPage->SetData(Rankings::OfVersus(), ServerModel::Instance().royal_ranking_info().get());
}
}
