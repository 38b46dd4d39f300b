/*
 * Starts the hint clip on the requested cells together and waits for the length of the last one
 * started; without cells the wait is zero.
 */
#include "puzzle/effects/flow/IGMissionNotifyEffect.h"

namespace game
{
platform::Routine IGMissionNotifyEffect::Co_PlayEffect(RequestShowMissionNotifyEffect request)
{
    float length = 0;
    for (const int cell : request.NotiIndices)
        length = DequeueAt(IGResources::FX_HINT, cell).Play("FX1_Hint").length;
    co_await platform::Seconds(length);
}
}
