/*
 * Enlarges a painting once, on creation, until it covers the view.
 */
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
    // A view of 1400 over a painting of 1120 gives 1.25; the 1 keeps it from shrinking on a
    // narrower view.
    const float wider = std::max(1.f, view.width / painted.x);
    if (painted.y > 0)
        GetObject().SetScale(std::max(wider, view.height / painted.y));
    else
        GetObject().SetScale({wider, 1});
}
}
