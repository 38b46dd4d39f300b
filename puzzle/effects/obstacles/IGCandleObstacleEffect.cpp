/*
 * Plays the hit of a burning candle, and posts trigger and completion together once the clip's
 * length has passed.
 */
#include "puzzle/effects/obstacles/IGCandleObstacleEffect.h"

#include "puzzle/model/kinds/EObstacleObjectType.h"
#include "puzzle/view/ETileObjectAnimation.h"
#include "puzzle/view/Sounds.h"
#include "puzzle/view/TileDisplayObject.h"

namespace game
{
using platform::Routine;
using platform::Seconds;
using Clip = ETileObjectAnimation;

Routine IGCandleObstacleEffect::Co_Remove()
{
    // A candle that is already out has nothing to show. It answers with the trigger alone, with no
    // sound and no completion.
    if (EObstacleObjectTypeValue::Candle::IsLightOff(Target().TypeValue()))
    {
        PostTrigger(Target());
        co_return;
    }
    PlaySfx("sfx_hit_candle");
    Target().Look().PlayTypeAnimation({Clip::OB_CANDLE_HIT, Clip::OB_CANDLE_IDLE1});
    co_await Seconds(Target().Look().TypeTimes().length);
    PostTrigger(Target());
    PostComplete(Target());
}
}
