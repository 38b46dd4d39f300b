#pragma once

#include "puzzle/effects/IGBaseEffect.h"
#include "puzzle/model/records/Removal.h"

namespace game
{
// The picture of a range that no block stands behind: the rocket of a skill or a crate, or the lines or the
// blast that a bullet opens where it lands.
class IGRemoveRangeEffect : public IGBaseEffect
{
public:
    platform::Routine Co_PlayEffect(RequestRemoveRangeEffect request);

private:
    platform::Routine Co_Special22FxBulletStart(int start, int target, int bulletType);
    platform::Routine Co_Special22FxRemove(int target, uint8_t range, bool isReserved);
    platform::Routine Co_Special4L(int target);
    platform::Routine Co_Special5TL(int target);
};
}
