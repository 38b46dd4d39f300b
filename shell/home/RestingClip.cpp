/*
 * Draws a figure's resting clip from a generator seeded with the server's second, so equal
 * percentages within one second give the same clip. With 70, the weights are 70 and 30.
 */
#include "shell/home/RestingClip.h"

#include "framework/core/math/QELMath.h"
#include "framework/core/time/ServerTime.h"

namespace game
{
std::string DrawRestingClip(int usualPercent)
{
    const auto second = static_cast<int64_t>(ServerTime::Now().UnixSeconds());
    platform::Generator generator(static_cast<uint64_t>(second));
    return QELMath::GetWeightedRandom<std::string>({{"idle1", usualPercent}, {"idle2", 100 - usualPercent}},
                                                   generator);
}
}
