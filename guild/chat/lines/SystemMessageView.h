/*
 * Declares the view for notices, which adds only an icon and a text to its base.
 */
#pragma once

#include "guild/chat/lines/IMessageView.h"

namespace game
{
// Somebody has come or gone.
class SystemMessageView final : public IMessageView
{
private:
    void UpdateMessageView() override;

    platform::Ref<platform::Picture> IMG_Icon;
    platform::Ref<platform::Label> TXT_content;
};
}
