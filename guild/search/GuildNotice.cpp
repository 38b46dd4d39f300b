/*
 * Shows a text as a notice near a given button, by passing the notice popup a height derived from
 * the button's world position.
 */
#include "guild/search/GuildNotice.h"

#include "framework/core/text/QELCommon.h"
#include "framework/ui/popups/PopupManager.h"
#include "framework/ui/popups/PopupNoticeText.h"

namespace game::GuildNotice
{
void ToastAbove(const platform::Object& button, const std::string& text)
{
    constexpr float DISTANCE = 20;
    // The height is the button's world y plus 20: a button at 100 puts the notice at 120.
    PopupManager::Instance().Show<PopupNoticeText>({}, {},
                                                   QELCommon::Hash(PopupNoticeText::KEY_TEXT, text,
                                                                   PopupNoticeText::KEY_POSY,
                                                                   button.WorldPosition().y + DISTANCE));
}
}
