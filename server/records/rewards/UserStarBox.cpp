/*
 * Decodes the star box and then hands the new record to the observers under "user_star_box".
 */
#include "server/records/rewards/UserStarBox.h"

#include "framework/core/news/ObserverManager.h"
#include "framework/core/text/QELCommon.h"

namespace game::ServerDatas
{
void UserStarBox::DecodeFromJson(const platform::JsonNode& inNode)
{
    Record::DecodeFromJson(inNode);
    // Must follow the decoding, or observers would read fields that aren't filled yet.
    ObserverManager::it().Dispatch(EObserverEventKey::SERVER_UPDATE_USER_STAR_BOX,
                                   QELCommon::Hash("user_star_box", Share()));
}
}
