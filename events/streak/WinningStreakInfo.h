#pragma once

#include "framework/core/behaviours/QelUI.h"
#include "platform/draw/pictures/Sprite.h"

namespace platform
{
class Picture;
}

namespace game
{
// One step of the streak, which stands out while the player has reached it.
class WinningStreakInfo final : public QelUI
{
public:
    void UpdateUI();

private:
    int _wincnt = 0; // the step
    platform::Ref<platform::Picture> IMG_BG;
    platform::Ref<platform::Picture> IMG_Arrow;
    platform::Ref<platform::Picture> IMG_SelectedLight;
    std::vector<platform::Sprite> _arrowSprites; // of the step that he has reached, of the others
};
}
