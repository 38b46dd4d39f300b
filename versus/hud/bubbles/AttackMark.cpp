/*
 * Counts one-second ticks down; an attack on a lit mark only refills the count, so the ticker and
 * `onEnd` of the first call stay in use.
 */
#include "versus/hud/bubbles/AttackMark.h"

#include "platform/time/Stream.h"

namespace game
{
void AttackMark::Light(const platform::Mortal& owner, std::function<void()> onEnd)
{
    _secondsLeft = SECONDS;
    if (IsLit())
        return;
    _tick = platform::Interval(1).Subscribe(owner,
                                            [this, onEnd = std::move(onEnd)](int)
                                            {
                                                // From 10, ten ticks leave 9 down to 0, and the
                                                // eleventh ends it.
                                                if (_secondsLeft-- > 0)
                                                    return;
                                                PutOut();
                                                onEnd();
                                            });
}
}
