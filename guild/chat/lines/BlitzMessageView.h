#pragma once

#include "guild/chat/lines/IMessageView.h"

namespace game
{
// A friendly game that a member has opened, and how many wait in it.
class BlitzMessageView final : public IMessageView
{
public:
    void OnCreated() override;

private:
    void UpdateMessageView() override;
    void OnClickEnroll();

    platform::Ref<platform::Picture> IMG_Bg;
    platform::Ref<platform::Label> TXT_Desc;
    platform::Ref<platform::Label> TXT_Content;
    platform::Ref<platform::Button> BTN_Check;
};
}
