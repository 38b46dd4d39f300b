#pragma once

#include <cstdint>
#include <random>
#include <utility>

namespace platform
{
// Draws that come out the same on every machine for the same seed.
class Generator
{
public:
    explicit Generator(uint64_t seed) : _engine(seed) {}

    int Range(int from, int end);      // `end` itself is never drawn. An empty range gives `from`.
    float Range(float from, float to); // Both ends can be drawn.
    double Share() { return (_engine() >> 11) / 9007199254740991.0; } // 0 to 1, both included.

    template <class List>
    void Shuffle(List& list)
    {
        for (int i = static_cast<int>(list.size()); i > 1; --i)
            std::swap(list[i - 1], list[Range(0, i)]);
    }

private:
    std::mt19937_64 _engine;
};

// The one running generator that the whole game draws from.
class Random
{
public:
    static Generator& Current();
    static void Seed(uint64_t seed);
    // For what only pleases the eye: shaking and sparks must not change the draws of the rules.
    static Generator& ForLooks();

    static int Range(int from, int end) { return Current().Range(from, end); }
    static float Range(float from, float to) { return Current().Range(from, to); }
    template <class List>
    static void Shuffle(List& list)
    {
        Current().Shuffle(list);
    }
};
}
