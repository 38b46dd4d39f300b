/*
 * Binds the popup to its prefab; it adds no fields or behaviour of its own.
 */
#include "events/stars/PopupStarCollectorDetail.h"

#include "platform/scene/template/Fields.h"
#include "platform/scene/template/Template.h"

namespace game
{
FIELDS(PopupStarCollectorDetail)
TEMPLATE(PopupStarCollectorDetail, "Prefab/Popup/PopupStartCollector/PopupStarCollectorDetail")
}
