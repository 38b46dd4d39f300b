/*
 * Stretches the background over the full width of the screen on the first frame, at a fixed
 * height.
 */
#include "guild/page/NoFamilyView.h"

#include "platform/scene/template/Fields.h"
#include "platform/ui/UiRect.h"
#include "shell/pages/Page.h"

namespace game
{
FIELDS(NoFamilyView, BG)

void NoFamilyView::OnFirstFrame()
{
    constexpr float HEIGHT = 188;
    BG->SetSize({Page::GetFullScreenSize().x, HEIGHT});
}
}
