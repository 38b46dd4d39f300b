/*
 * Reads the first reward of a grant into plain fields, and shows the model's grants as a chain of
 * popups. The popups parse the full text again, so they don't depend on the fields that decoding
 * fills.
 */
#include "server/records/rewards/Reward.h"

#include "framework/core/text/QELCommon.h"
#include "framework/core/text/StringHelper.h"
#include "server/model/ServerModel.h"
#include "server/records/ports/RewardPopupPort.h"

namespace game::ServerDatas
{
void Reward::DecodeFromJson(const platform::JsonNode& inNode)
{
    Record::DecodeFromJson(inNode);
    const std::string_view first = StringHelper::Split(_item_ids, ',').front();
    // A reward needs at least three parts between colons: "1:0:50" passes, while "1:0" leaves
    // type, subType and count as they were.
    isParsed = StringHelper::Split(first, ':').size() >= 3;
    if (!isParsed)
        return;
    const RewardData reward(first);
    type = static_cast<ERewardType>(reward.reward_type);
    subType = reward.reward_sub;
    count = reward.reward_count;
}

void Reward::ShopPopupReward(const std::string& inTitle)
{
    QelList<Reward>& granted = ServerModel::Instance().reward_list();
    for (size_t i = 0; i < granted.Count(); ++i)
    {
        HashtablePtr parameters = QELCommon::Hash(RewardPopupPort::KEY_REWARD_DATA,
                                                  RewardData::ParseItemIDs(granted[i]->item_ids(), false),
                                                  RewardPopupPort::KEY_REWARD_TITLE, inTitle);
        // The first opens at once and the others wait their turn: three grants make one Show and
        // two Reserves.
        if (i == 0)
            RewardPopupPort::Current().Show(std::move(parameters));
        else
            RewardPopupPort::Current().Reserve(std::move(parameters));
    }
    // Comes last because the loop reads from this list; a second call then has nothing to show
    // again.
    granted.ClearFromServer();
}
}
