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
void IGData::Result::Clear()
{
    Rewards.clear();
    _values.Clear();
    for (const StoredValue<float>* time : {&PlayTime, &RoyalPlayTime})
        *time = 0.f;
    for (const StoredValue<int>* count :
         {&RoyalLeftTime, &StageNumber, &StarCount, &ContinueCount, &Score, &TicketSpent, &CashSpent,
          &IngameItemSpent, &OutgameItemSpent, &BubbleMakeableCount, &BubbleMakedCount})
        *count = 0;
    ResultType = "none";
}

void IGData::Result::UpdateStarCount(int bonus)
{
    if (!_stageData)
        return;
    const auto row =
        ServerStatics::StageExtension::GetStageByGroupId(Statics::Instance().stage, _stageData->StageNum);
    StarCount = row ? row->CalcScoreLevel(Score + bonus) : 0;
}

void IGData::Result::ParseClearReward()
{
    Rewards.clear();
    std::string granted;
    for (const auto& entry : ServerModel::Instance().reward_list())
    {
        const std::string& text = entry->item_ids();
        if (QelExtensionMethod::IsNullOrEmpty(text))
            continue;
        granted += (granted.empty() ? "" : ",") + text;
        for (const RewardData& reward : RewardData::ParseItemIDs(text, false))
            if (!reward.isNoData())
                Rewards[reward.reward_type] += reward.reward_count;
    }
    if (granted.empty() || QelBuildSettings::IsService())
        return;
    AppLogCollector::ForceSendToSlack(
        "[TEST] 스테이지 클리어후 리워드 존재\n기존에 받았던 보상처리 되지 않는것 같음",
        platform::Format("StageID : {0}, ServerModel.Instance.reward_list : {1}",
                         _stageData ? _stageData->StageNum : 0, granted),
        "");
}
}
