#include "framework/ui/screen/SceneryScaler.h"

#include "platform/draw/output/Screen.h"
#include "platform/scene/template/Fields.h"

#include <algorithm>

namespace game
{
FIELDS(SceneryScaler, painted)

void SceneryScaler::OnCreated()
{
    const platform::Rect view = platform::Screen::View();
    GetObject().SetScale(std::max({1.f, view.width / painted.x, view.height / painted.y}));
}
}
