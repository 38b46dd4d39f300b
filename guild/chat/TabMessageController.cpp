#include "guild/chat/TabMessageController.h"

#include "platform/scene/template/Fields.h"

namespace game
{
FIELDS(TabMessageController)
}
