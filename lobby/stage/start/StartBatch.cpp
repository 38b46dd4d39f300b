/*
 * Gathers what one start of a stage has to tell the server. The constructor fills _calls in order:
 * the heart, the report on the last game, the new streak, then the items. On the way it notes in
 * flags whether a heart is paid and which ad rewards are drawn on. The rewards themselves are
 * cleared only in Settle, which also stores the heart cost for HasCostHeart. So the caller sends
 * Calls() first and calls Settle after the answer.
 */
#include "lobby/stage/start/StartBatch.h"

#include "events/league/TopLeagueHelper.h"
#include "events/streak/WinningHelper.h"
#include "framework/core/text/QelExtensionMethod.h"
#include "platform/scene/Global.h"
#include "server/api/Server.h"
#include "server/model/ServerModel.h"
#include "server/records/player/AdventureItem.h"
#include "server/records/player/AdventureUserAttr.h"
#include "server/statics/shop/EItemType.h"
#include "services/ads/AdManager.h"
#include "shell/bars/Hearts.h"
#include "versus/match/BlitzManager.h"

namespace game
{
using platform::JsonNode;
using ServerDatas::AdventureItem;

namespace
{
constexpr AD_PLACEMENT HEART_AD = AD_PLACEMENT::POPUP_GAME_START_FREE_HEART;
constexpr AD_PLACEMENT ITEM_AD = AD_PLACEMENT::POPUP_GAME_START_EQUIP_PLUS_MOVE;

bool& HasLastStartCostHeart()
{
    static platform::SessionGlobal<bool> hasCost;
    return *hasCost;
}

// Carries either the season and map number of the top league or the current stage as text, not
// both.
JsonNode WhereTheHeartGoes()
{
    JsonNode extra;
    if (TopLeagueHelper::IsTopLeague(TopLeagueHelper::EVENT_ID))
    {
        extra.Set("topleague_season", TopLeagueHelper::Season());
        extra.Set("topleague_map_number", TopLeagueHelper::GetPlayMapNumber());
    }
    else
        extra.Set("stage", std::to_string(ServerModel::Instance().currentStage()));
    return extra;
}
}

StartBatch::StartBatch(int stageNumber, const JsonNode& equippedItems, bool reportsLastGame)
{
    // A versus match, or its offline mode, skips the heart and the streak but still adds the
    // items. Settle then records that no heart was paid.
    const BlitzManager& versus = BlitzManager::Instance();
    if (!versus.IsPlaying() && !versus.IsOfflineMode())
    {
        AddHeart();
        if (reportsLastGame)
            WinningHelper::WinComplete(_calls);
        WinningHelper::WinReady(_calls);
    }
    if (equippedItems.IsObject())
        AddItems(stageNumber, equippedItems);
}

void StartBatch::AddHeart()
{
    // The ad's heart is looked at first, so it counts as used even where endless hearts or a free
    // stage would have covered the start.
    _usesFreeHeart = HasFreeHeart();
    if (_usesFreeHeart || Hearts::AreEndless() || IsFreeStage())
        return;
    _costsHeart = true;
    const bool isFull = ServerModel::Instance().adventure_user_attr()->IsHeartFull();
    _calls.Add(Server::Instance().userAttr_heart_decr({}, 1, isFull, WhereTheHeartGoes(), true));
}

void StartBatch::AddItems(int stageNumber, const JsonNode& equippedItems)
{
    const std::string adItem = std::to_string(EItemType::PASSIVE_ITEM_3001);
    // An earned item counts as used only if the player brings it along. Otherwise the reward is
    // kept for a later start.
    _usesFreeItem = HasFreeItem() && equippedItems.Has(adItem);

    JsonNode spent = JsonNode::Object();
    for (const auto& [id, count] : equippedItems.Members())
    {
        // An item whose endless counterpart the player holds isn't spent, nor is the one that the
        // ad pays for.
        const int endlessId = AdventureItem::GetInfinityId(QelExtensionMethod::ToInt(id));
        if (!AdventureItem::TryGetItemById(endlessId) && !(_usesFreeItem && id == adItem))
            spent.Set(id, count);
    }
    // If the ad's item is the only one brought, spent is empty and no call is made. With a second,
    // ordinary item, spent holds that one and the call goes out. Without an ad item the call is
    // made even if spent is empty.
    if (spent.Size() > 0 || !_usesFreeItem)
        _calls.Add(
            Server::Instance().aitem_use({}, stageNumber, Server::SEASON_OF_STAGE_ITEMS, spent, {}, true));
}

void StartBatch::Settle() const
{
    // Is written at every settled start, so a free one also wipes the true of the start before.
    HasLastStartCostHeart() = _costsHeart;
    WinningHelper::OnReady();
    if (_usesFreeHeart)
        AdManager::Instance().ClearRewardActionData(HEART_AD);
    if (_usesFreeItem)
        AdManager::Instance().ClearRewardActionData(ITEM_AD);
}

bool StartBatch::HasCostHeart()
{
    return HasLastStartCostHeart();
}

bool StartBatch::IsFreeStage()
{
    // Goes by the player's current stage, not by the stage number that the constructor was given.
    const int stage = ServerModel::Instance().currentStage();
    return stage == 1 || stage == 2;
}

bool StartBatch::HasFreeHeart()
{
    return AdManager::Instance().ShouldPerformRewardAction(HEART_AD, false);
}

bool StartBatch::HasFreeItem()
{
    return AdManager::Instance().ShouldPerformRewardAction(ITEM_AD, false);
}
}
