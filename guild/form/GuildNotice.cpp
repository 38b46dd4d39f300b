/*
 * Shows a toast at a fixed distance above a button, measured from the button's world position.
 */
#include "guild/form/GuildNotice.h"

#include "framework/ui/popups/PopupNoticeText.h"

namespace game::GuildNotice
{
void ToastAbove(const platform::Object& button, const std::string& text)
{
    constexpr float DISTANCE = 20;
    PopupNoticeText::ToastAt(text, button.WorldPosition().y + DISTANCE);
}
}
