#pragma once

#include "framework/core/behaviours/QELBehaviour.h"

namespace platform
{
class CanvasGroup;
}

namespace game
{
// The maker's mark, which lies over the title for a moment and fades.
class TitleSplashPlayer final : public QELBehaviour
{
public:
    void Play();

    // ---- Given by the interface, not used by the game
    bool PlayCompleted() const { return _playCompleted; }

private:
    platform::Ref<platform::CanvasGroup> _innerBG;
    bool _playCompleted = false;
};
}
