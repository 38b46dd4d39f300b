// What an arrival asks of the server.
#include "account/profile/EquipedCustomItem.h"
#include "analytics/AnalyticsHelper.h"
#include "framework/core/files/LocalCacheHelper.h"
#include "framework/core/settings/EScene.h"
#include "framework/core/waits/AwaitedCallbacks.h"
#include "lobby/home/PageAdventureManager.h"
#include "lobby/home/StageButton.h"
#include "lobby/scene/LobbyScene.h"
#include "lobby/scene/NextStage.h"
#include "puzzle/model/state/IGDataGame.h"
#include "puzzle/model/state/PlayedGame.h"
#include "puzzle/ports/ResultPort.h"
#include "server/api/Server.h"
#include "server/api/calls/Surely.h"
#include "server/api/calls/Unseen.h"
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
constexpr double PATIENCE = 10; // Seconds for which the lobby stays closed.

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

// Gives the stars of that clear. Adds nothing and gives none if the server has confirmed all clears.
std::optional<int> AddUnconfirmedClear(JsonNode& calls)
{
    const std::string text =
        LocalCacheHelper::LoadDataFromFile() ? LocalCacheHelper::GetKey<std::string>(STAGE_CLEAR_INFO) : "";
    if (text.empty())
        return std::nullopt;
    const JsonNode clear = JsonNode::TryParse(text).value_or(JsonNode());
    const int stage = clear["stage"].Int();
    if (stage < 1)
    {
        ForgetClear();
        return std::nullopt;
    }
    JsonNode attributes = JsonNode::Object();
    attributes.Set("star_cnt", clear["star_cnt"]);
    attributes.Set("score", clear["score"]);
    Server& server = Server::Instance();
    calls.Add(server.stage_attr_set({}, stage, attributes, true));
    if (stage == ServerModel::Instance().currentStage())
        calls.Add(server.stage_info_set({}, stage + 1, ServerStatics::Episode::GetEpisodeIDByStage(stage + 1),
                                        true, true));
    return clear["star_cnt"].Int();
}

void SendWhatWaits(const Callback& done)
{
    JsonNode calls = JsonNode::Array();
    const std::optional<int> stars = AddUnconfirmedClear(calls);
    AnalyticsHelper::FlushBatchedCalls(calls);
    IGData::Analytics::RequestModels(calls);
    if (calls.Size() == 0)
    {
        done(true);
        return;
    }
    Server::Instance().batch(
        [stars, done](bool success)
        {
            if (!success || !stars)
                return done(success);
            ForgetClear();
            ResultPort::Current().CollectStars(ServerModel::Instance().currentStage(), *stars, done);
        },
        calls);
}

void SendStatsOfVersusGame()
{
    JsonNode calls = JsonNode::Array();
    AnalyticsHelper::FlushBatchedCalls(calls);
    if (calls.Size() > 0)
        Server::Instance().batch(request::Unseen(), calls);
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
    SendWhatWaits(Expected(answers));
    co_await answers.Wait(PATIENCE);
    if (!answers.HaveCome())
        StartRoutine(Co_CatchUp(answers));
}

// An answer that the lobby has not waited for may have moved him on.
Routine LobbyScene::Co_CatchUp(AwaitedCallbacks late)
{
    co_await late.WaitForGame();
    co_await platform::Until([this] { return !_isProgressChange; });
    if (_currSceneType != EScene::LOBBY)
        co_return;
    CheckLocks();
    LobbyFeature::RefreshIcon(ESideUIType::ALL);
    PageHome->stageButton().ShowCurrentStage();
    dueList.AskAgain();
}

Routine LobbyScene::Co_StageDataLoad()
{
    std::optional<PlayedGame> offered;
    for (const std::unique_ptr<LobbyFeature>& feature : LobbyFeature::All())
        co_await feature->Co_OfferGame(offered);
    if (!offered)
    {
        NextStage::LoadCurrent();
        co_return;
    }
    PlayedGame::Set(*offered);
    NextStage::Load(offered->mapNumber);
}
}
