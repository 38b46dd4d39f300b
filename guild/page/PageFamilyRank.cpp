#include "guild/page/PageFamilyRank.h"

#include "platform/scene/template/Fields.h"

namespace game
{
FIELDS(PageFamilyRank)
}
