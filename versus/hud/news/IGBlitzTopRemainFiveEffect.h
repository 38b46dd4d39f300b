#pragma once

#include "framework/core/behaviours/QelUI.h"

namespace platform
{
class Label;
class Skeleton;
}

namespace game
{
// Stops the board for a moment, and tells how many are left and what time that brings. Meanwhile the
// opponents' bubbles, which grow then, find new places. It is hidden otherwise.
class IGBlitzTopRemainFiveEffect final : public QelUI
{
public:
    void Show(int count);
    bool IsPlay() const { return _isPlaying; }
    void ForceStop() { GetObject().SetActive(false); } // The board goes on at once.

    void OnLateFrame() override;
    void OnDisabled() override; // However it ends, the board goes on.

private:
    platform::Routine CO_Play();
    void HoldGame(bool hold);

    platform::Ref<platform::Skeleton> _effect;
    platform::Ref<platform::Label> TXT_RemainCount;
    platform::Ref<platform::Label> TXT_AddSeconds;
    bool _isPlaying = false;
};
}
