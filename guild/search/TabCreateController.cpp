#include "guild/search/TabCreateController.h"

#include "platform/scene/template/Fields.h"

namespace game
{
FIELDS(TabCreateController)
}
