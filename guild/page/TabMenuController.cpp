#include "guild/page/TabMenuController.h"

#include "platform/scene/template/Fields.h"

namespace game
{
FIELDS(TabMenuController)

void TabMenuController::UpdateUI() {}
}
