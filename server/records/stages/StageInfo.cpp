/*
 * Announces each decoded progress record to the observers, and adds up the player's stars from the
 * number of stages at each star count.
 */
#include "server/records/stages/StageInfo.h"

#include "framework/core/news/ObserverManager.h"
#include "framework/core/text/QELCommon.h"
#include "framework/core/text/QelExtensionMethod.h"

namespace game::ServerDatas
{
void StageInfo::DecodeFromJson(const platform::JsonNode& inNode)
{
    Record::DecodeFromJson(inNode);
    // Sent after the decoding, so that observers find the fields filled.
    ObserverManager::it().Dispatch(EObserverEventKey::SERVER_UPDATE_STAGE_INFO,
                                   QELCommon::Hash("stage_info", Share()));
}

int64_t StageInfo::totalStarCount() const
{
    // Unsigned, so that no count can overflow the sum.
    const auto count = [](const std::string& text)
    { return static_cast<uint64_t>(QelExtensionMethod::ToLong(text)); };
    // Each count is weighted by its stars, the etc_ counts like the plain ones: 10 stages at one
    // star, 4 at two and 2 at three give 10 + 8 + 6 = 24.
    return static_cast<int64_t>(
        count(_star1_cnt) + count(_etc_star1_cnt) + 2 * (count(_star2_cnt) + count(_etc_star2_cnt)) +
        3 * (count(_star3_cnt) + count(_etc_star3_cnt)) + 4 * count(_star4_cnt) + 5 * count(_star5_cnt));
}
}
