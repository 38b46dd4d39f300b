// What an arrival asks of the server.
#include "account/profile/EquipedCustomItem.h"
#include "analytics/AnalyticsHelper.h"
#include "events/league/TopLeagueHelper.h"
#include "events/streak/WinningHelper.h"
#include "framework/core/files/LocalCacheHelper.h"
#include "framework/core/settings/EScene.h"
#include "framework/core/waits/AwaitedCallbacks.h"
#include "lobby/scene/LobbyScene.h"
#include "lobby/scene/NextStage.h"
#include "puzzle/model/state/IGDataGame.h"
#include "puzzle/model/state/PlayedGame.h"
#include "server/api/Server.h"
#include "server/api/calls/Surely.h"
#include "server/model/ServerModel.h"
#include "server/records/identity/AdventureUserProfile.h"
#include "server/records/player/AdventureItem.h"
#include "server/statics/story/Episode.h"
#include "shell/features/LobbyFeature.h"

namespace game
{
using platform::JsonNode;
using platform::Routine;
using Callback = Server::Callback;
using LocalCacheHelper::STAGE_CLEAR_INFO;

namespace
{
constexpr double PATIENCE = 10; // seconds for which the lobby stays closed

Callback Expected(AwaitedCallbacks& answers)
{
    return request::Surely(answers.Expect());
}

// The profile shows all the decorations that the player owns.
void WearCustomItems(AwaitedCallbacks& answers)
{
    const auto profile = ServerModel::Instance().adventure_user_profile();
    const std::string owned = ServerDatas::AdventureItem::GetCustomItemIds();
    if (!profile || profile->GetCustomItemIds().value_or("") == owned)
        return;
    Server::Instance().aitem_use([done = Expected(answers)](bool) { Server::Instance().aprofile(done); }, 0,
                                 0, EquipedCustomItem(owned).GetStringItems(), {});
}

void ForgetClear()
{
    LocalCacheHelper::RemoveKey<std::string>(STAGE_CLEAR_INFO);
}

// Whether there is a clear that the server has not confirmed. One of the league is dropped.
bool AddUnconfirmedClear(JsonNode& calls)
{
    const std::string text =
        LocalCacheHelper::LoadDataFromFile() ? LocalCacheHelper::GetKey<std::string>(STAGE_CLEAR_INFO) : "";
    if (text.empty())
        return false;
    const JsonNode clear = JsonNode::TryParse(text).value_or(JsonNode());
    const int stage = clear["stage"].Int();
    if (stage < 1 || TopLeagueHelper::IsPlayAble())
    {
        ForgetClear();
        return false;
    }
    JsonNode attributes = JsonNode::Object();
    attributes.Set("star_cnt", clear["star_cnt"]);
    attributes.Set("score", clear["score"]);
    Server& server = Server::Instance();
    calls.Add(server.stage_attr_set({}, stage, attributes, true));
    if (stage == ServerModel::Instance().currentStage())
        calls.Add(server.stage_info_set({}, stage + 1, ServerStatics::Episode::GetEpisodeIDByStage(stage + 1),
                                        true, true));
    return true;
}

void SendWhatWaits(const Callback& done)
{
    JsonNode calls = JsonNode::Array();
    const bool hasClear = AddUnconfirmedClear(calls);
    AnalyticsHelper::FlushBatchedCalls(calls);
    IGData::Analytics::RequestModels(calls);
    if (calls.Size() == 0)
    {
        done(true);
        return;
    }
    Server::Instance().batch(
        [hasClear, done](bool success)
        {
            if (success && hasClear)
                ForgetClear();
            done(success);
        },
        calls);
}

void SendStatsOfVersusGame()
{
    JsonNode calls = JsonNode::Array();
    AnalyticsHelper::FlushBatchedCalls(calls);
    if (calls.Size() > 0)
        Server::Instance().batch({}, calls);
}

// It sets the league's stage only if its map has come, and the league has not ended meanwhile.
Routine Co_FindLeagueStage(std::optional<int>& stage)
{
    AwaitedCallbacks answers;
    const auto hasMap = std::make_shared<bool>(false);
    TopLeagueHelper::SetStage(0);
    TopLeagueHelper::InitTopLeagueMapData(
        [hasMap, done = Expected(answers)](bool success)
        {
            *hasMap = success;
            if (success)
                TopLeagueHelper::CheckTopLeagueMapData(done);
            else
                done(false);
        });
    co_await answers.Wait(PATIENCE);
    const int played = TopLeagueHelper::GetPlayMapNumber();
    if (*hasMap && played > 0 && !TopLeagueHelper::IsEndTopLeague())
        stage = played;
}
}

Routine LobbyScene::Co_EventUpdateData()
{
    if (_prevSceneType == EScene::BLITZ_MODE_SCENE)
    {
        SendStatsOfVersusGame();
        co_return;
    }
    AwaitedCallbacks answers;
    for (const std::unique_ptr<LobbyFeature>& feature : LobbyFeature::All())
        feature->Refresh(answers);
    WearCustomItems(answers);
    WinningHelper::WinComplete([done = Expected(answers)] { SendWhatWaits(done); });
    co_await answers.Wait(PATIENCE);
}

Routine LobbyScene::Co_StageDataLoad()
{
    std::optional<int> leagueStage;
    if (TopLeagueHelper::IsTopLeague(TopLeagueHelper::EVENT_ID))
        co_await Co_FindLeagueStage(leagueStage);
    if (!leagueStage)
    {
        NextStage::LoadCurrent();
        co_return;
    }
    TopLeagueHelper::SetStage(*leagueStage);
    PlayedGame::Set({.kind = PlayedGame::EKind::LEAGUE,
                     .stage = TopLeagueHelper::GetPlayStage(),
                     .season = TopLeagueHelper::Season(),
                     .mapNumber = *leagueStage});
    NextStage::Load(*leagueStage);
}
}
