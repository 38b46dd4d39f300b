#include "lobby/rewards/ChestStarView.h"

#include "platform/scene/template/Fields.h"

namespace game
{
FIELDS(ChestStarView)
}
