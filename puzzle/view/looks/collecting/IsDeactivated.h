#pragma once

#include "puzzle/view/TileDisplayObject.h"

namespace game
{
// Among the cells of a large obstacle only the parent shows it. The others stay in a clip that hides them.
inline bool IsDeactivated(const TileDisplayObject& look)
{
    return look.GetTypeAnimatorClipName().find("_deactivate") != std::string_view::npos;
}
}
