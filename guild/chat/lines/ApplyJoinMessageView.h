#pragma once

#include "guild/chat/lines/IMessageView.h"

namespace game
{
// Somebody asks to be let in. Only the guild's leaders see it.
class ApplyJoinMessageView final : public IMessageView
{
public:
    void OnButtonEvent(platform::Button& button) override;

private:
    void UpdateMessageView() override;

    platform::Ref<platform::Label> TXT_content;
    platform::Ref<platform::Button> BTN_Refuse;
    platform::Ref<platform::Button> BTN_Accep;
};
}
