/*
 * Sets the bubble's text and fits the label's width to it.
 */
#include "puzzle/hud/clear/IGClearCoinUI.h"

#include "platform/scene/template/Fields.h"
#include "platform/ui/Label.h"
#include "platform/ui/UiRect.h"

namespace game
{
FIELDS(IGClearCoinUI, _txtCount)

void IGClearCoinUI::SetText(std::string text)
{
    constexpr float PADDING = 20;
    _txtCount->text = std::move(text);
    // Measured after the text is set; 50 wide becomes 70.
    _txtCount->GetRect().SetSize(0, _txtCount->PreferredWidth() + PADDING);
}
}
