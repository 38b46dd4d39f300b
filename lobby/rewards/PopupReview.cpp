#include "lobby/rewards/PopupReview.h"

#include "platform/scene/template/Fields.h"
#include "platform/scene/template/Template.h"

namespace game
{
FIELDS(PopupReview)
TEMPLATE(PopupReview, "Prefab/Popup/PopupReview")
}
