#include "guild/search/TabRecommendController.h"

#include "platform/scene/template/Fields.h"

namespace game
{
FIELDS(TabRecommendController)
}
