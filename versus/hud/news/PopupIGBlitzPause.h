#pragma once

#include "framework/ui/popups/QelPopup.h"

namespace platform
{
class Label;
class Picture;
}

namespace game
{
// A banner: the game is over, or the title of a lesson. It closes itself.
//     "Text": what stands below. "Traning": the lesson's title.
class PopupIGBlitzPause final : public QelPopup
{
public:
    void PrevOpen() override;

private:
    platform::Routine Co_Close(float delay);

    platform::Ref<platform::Picture> _imgRibbon;
    platform::Ref<platform::Label> _txtTitle;
    platform::Ref<platform::Label> _txtDesc;
};
}
