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
    int _wincnt = 0; // The step that it shows.
    platform::Ref<platform::Picture> IMG_BG;
    platform::Ref<platform::Picture> IMG_Arrow;
    platform::Ref<platform::Picture> IMG_SelectedLight;
    // Pictures for the step that the player has reached, and for the others.
    std::vector<platform::Sprite> _arrowSprites;
};
}
