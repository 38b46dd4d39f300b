/*
 * Takes the icon's place from its kind's row; without one it keeps order -1 and isn't left.
 */
#include "events/OfferIcon.h"

#include "platform/scene/template/Fields.h"
#include "server/statics/events/HomeIcon.h"

namespace game
{
FIELDS(OfferIcon, kind)

void OfferIcon::SetSideUIInfo()
{
    if (const auto place = ServerStatics::HomeIcon::GetHomeDataType(kind))
    {
        _sortNum = place->order;
        _isLeft = place->position != 0;
    }
}
}
