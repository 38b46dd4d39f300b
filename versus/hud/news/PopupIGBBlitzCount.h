#pragma once

#include "framework/ui/popups/QelPopup.h"

namespace platform
{
class Skeleton;
}

namespace game
{
// Counts down to the start of a game, and closes itself.
class PopupIGBBlitzCount final : public QelPopup
{
public:
    PopupIGBBlitzCount();

    void PrevOpen() override;
    bool OnAndroidBackbutton() override { return false; }

private:
    platform::Routine Co_CountAnimation();
    void HandleEvent(std::string_view event);

    platform::Ref<platform::Skeleton> _animation;
    int _countIndex = 0;
};
}
