/*
 * Works out a quest's counts, reward state and times once, at decoding, so that the getters need
 * no parsing.
 */
#include "server/records/versus/RoyalQuest.h"

#include "framework/core/text/QELCommon.h"
#include "framework/core/text/QelExtensionMethod.h"
#include "server/model/ServerModel.h"

namespace game::ServerDatas
{
using namespace QelExtensionMethod;

RecordPtr<RoyalQuest> RoyalQuest::GetData(int64_t inQuestId)
{
    // The set is searched by the id as text, so 42 is looked up as "42".
    return ServerModel::Instance().royal_quest_set().Find(std::to_string(inQuestId));
}

void RoyalQuest::DecodeFromJson(const platform::JsonNode& inNode)
{
    Record::DecodeFromJson(inNode);
    _values.count = ToInt(_count);
    _values.maxCount = ToInt(_max_count);
    _values.created = ToLong(_created);
    // Any text but "false" counts as claimed, even an empty one. Otherwise the counts decide,
    // which is why they are read first: 3 of 3 gives Available, 2 of 3 gives Disable.
    if (_reward != "false")
        _values.rewardState = ERewardState::Claimed;
    else
        _values.rewardState = Count() >= MaxCount() ? ERewardState::Available : ERewardState::Disable;
    const ServerTime created = ServerTime::FromUnixSeconds(static_cast<double>(_values.created));
    _values.day = ServerTime::FromUtc(created.Utc().Date());
    _values.end = _values.day + platform::TimeSpan::FromHours(24 - QELCommon::timeZone);
}

int64_t RoyalQuest::Expired() const
{
    return static_cast<int64_t>(_values.end.UnixMilliseconds());
}
}
