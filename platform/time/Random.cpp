/*
 * Turns the engine's raw numbers into ranges, and holds the game's generator apart from the one
 * for looks.
 */
#include "platform/time/Random.h"

#include "platform/scene/Global.h"

namespace platform
{
int Generator::Range(int from, int end)
{
    if (end <= from)
        return from;
    const uint64_t width = static_cast<int64_t>(end) - from;
    // Scales the upper 32 bits to the width: a draw of half their range with width 6 gives 3. The
    // product fits 64 bits, as the width is below 2^32.
    return static_cast<int>(from + static_cast<int64_t>((_engine() >> 32) * width >> 32));
}

float Generator::Range(float from, float to)
{
    return static_cast<float>(from + (static_cast<double>(to) - from) * Share());
}

Generator& Random::Current()
{
    static Generator generator{std::random_device{}()};
    return generator;
}

Generator& Random::ForLooks()
{
    static Global<Generator> generator([] { return Generator(1); });
    return *generator;
}

void Random::Seed(uint64_t seed)
{
    Current() = Generator(seed);
}
}
