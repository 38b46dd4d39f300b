#include "guild/search/TabSearchController.h"

#include "platform/scene/template/Fields.h"

namespace game
{
FIELDS(TabSearchController)
}
