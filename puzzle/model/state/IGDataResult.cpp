/*
 * Gives the result of a game its starting values and later works out its stars and rewards. The
 * stars come from the stage tables, the rewards from the list in the server model; both are
 * written into the result of the running game.
 */
#include "puzzle/model/state/IGDataResult.h"

#include "analytics/errors/AppLogCollector.h"
#include "framework/core/settings/QelBuildSettings.h"
#include "framework/core/text/QelExtensionMethod.h"
#include "framework/ui/rewards/RewardData.h"
#include "platform/data/Format.h"
#include "puzzle/model/stage/StageData.h"
#include "puzzle/model/state/IGDataPort.h"
#include "server/model/ServerModel.h"
#include "server/records/rewards/Reward.h"
#include "server/statics/Statics.h"
#include "server/statics/stages/Stage.h"

namespace game
{
// Values that aren't named here are absent until they are written.
ValueStore GameResult::AtStart()
{
    using Result = IGData::Result;
    ValueStore values;
    // Written as floats, the type under which the two properties read them.
    for (const auto* time : {&Result::PlayTime, &Result::RoyalPlayTime})
        values.Set(time->Key(), 0.f);
    for (const auto* count :
         {&Result::RoyalLeftTime, &Result::StageNumber, &Result::StarCount, &Result::ContinueCount,
          &Result::Score, &Result::TicketSpent, &Result::CashSpent, &Result::IngameItemSpent,
          &Result::OutgameItemSpent, &Result::BubbleMakeableCount, &Result::BubbleMakedCount})
        values.Set(count->Key(), 0);
    values.Set<std::string>(Result::ResultType.Key(), "none");
    return values;
}

void IGData::Result::UpdateStarCount(int bonus)
{
    if (!_game->stage)
        return;
    const auto row =
        ServerStatics::StageExtension::GetStageByGroupId(Statics::Instance().stage, _game->stage->StageNum);
    // The bonus counts for the level but isn't added to Score: 9000 with a bonus of 500 is rated
    // as 9500. A stage without a row gets 0 stars.
    StarCount = row ? row->CalcScoreLevel(Score + bonus) : 0;
}

void IGData::Result::ParseClearReward()
{
    // Starting empty keeps a second call from doubling the sums.
    Rewards.clear();
    std::string granted;
    for (const auto& entry : ServerModel::Instance().reward_list())
    {
        const std::string& text = entry->item_ids();
        if (QelExtensionMethod::IsNullOrEmpty(text))
            continue;
        granted += (granted.empty() ? "" : ",") + text;
        // Several rewards of one type add up: 2 and then 3 of it make 5.
        for (const RewardData& reward : RewardData::ParseItemIDs(text, false))
            if (!reward.isNoData())
                Rewards[reward.reward_type] += reward.reward_count;
    }
    // Rewards is complete by now; what follows is just the report that builds other than the
    // service build make.
    if (granted.empty() || QelBuildSettings::IsService())
        return;
    AppLogCollector::ForceSendToSlack(
        "[TEST] 스테이지 클리어후 리워드 존재\n기존에 받았던 보상처리 되지 않는것 같음",
        platform::Format("StageID : {0}, ServerModel.Instance.reward_list : {1}",
                         _game->stage ? _game->stage->StageNum : 0, granted),
        "");
}
}
