/*
 * Carries a member's weekly entry as texts, and names the kinds of weekly ranking: contribution or
 * stars, for this week or the last.
 */
#pragma once

#include "platform/data/NamedEnum.h"
#include "server/records/base/Record.h"

namespace game::ServerDatas
{
// A member's points of one week.
struct FamilyWeekly : Record<FamilyWeekly>
{
    RECORD_FIELD(std::string, point);
    RECORD_FIELD(std::string, point_updated);
    RECORD_FIELD(std::string, rewarded);
    RECORD_FIELD(std::string, user_id);
    RECORD_FIELD(std::string, type);

    NAMED_MEMBER_ENUM(EWeekliyRankType, int, this_contrib, last_contrib, this_star, last_star);
};
}
