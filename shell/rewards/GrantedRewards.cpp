/*
 * Hands out what waits in the model's reward list, as parsed rewards or as plain texts, and
 * empties the list. The reading must come before the clearing, or there would be nothing left to
 * hand out.
 */
#include "shell/rewards/GrantedRewards.h"

#include "server/model/ServerModel.h"
#include "server/records/rewards/Reward.h"

#include <limits>

namespace game
{
std::vector<RewardData> TakeGranted()
{
    return TakeGranted(std::numeric_limits<int>::max());
}

std::vector<RewardData> TakeGranted(int most)
{
    std::vector<RewardData> rewards = RewardData::GetRewardDataToServer(most);
    ServerModel::Instance().reward_list().ClearFromServer();
    return rewards;
}

std::vector<std::string> TakeGrantedTexts()
{
    auto& granted = ServerModel::Instance().reward_list();
    std::vector<std::string> texts;
    for (const auto& reward : granted)
        texts.push_back(reward->item_ids());
    granted.ClearFromServer();
    return texts;
}
}
