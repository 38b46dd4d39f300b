#pragma once

#include "puzzle/effects/IGBaseEffect.h"

namespace game
{
class BlockObject;
struct RequestChangeEffect;

// A block becomes one of another kind, at once.
class IGTypeChangeEffect : public IGBaseEffect
{
public:
    platform::Routine Co_PlayEffect(RequestChangeEffect request);

    // ---- Given by the interface, not used by the game
    // A block that turns into a normal one shows nothing more.
    static platform::Routine Co_ChangeNormalTypeEffect(BlockObject& block, platform::Signal& signal);
};
}
