/*
 * Collects the reward rows of one event from the shared table into a map by grade.
 */
#include "server/statics/events/EventReward.h"

#include "server/statics/Statics.h"

namespace game::ServerStatics
{
RowMap<EventReward> EventReward::GetRewardDicById(int eventId)
{
    return Statics::Instance().event_reward.By(&EventReward::grade, [&](const EventReward& row)
                                               { return row.event_id == eventId; });
}
}
