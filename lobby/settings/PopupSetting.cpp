#include "lobby/settings/PopupSetting.h"

#include "platform/scene/template/Fields.h"
#include "platform/scene/template/Template.h"

namespace game
{
FIELDS(PopupSetting)
TEMPLATE(PopupSetting, "Prefab/Popup/PopupSetting")
}
