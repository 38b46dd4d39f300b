#pragma once

#include <filesystem>
#include <vector>

namespace sound
{
constexpr int RATE = 44100;

// Two channels of the same length, from -1 to 1.
struct Samples
{
    std::vector<float> left, right;
};

// Brings the loudest point to the given level. Throws when there is nothing to hear.
void SetPeak(Samples& samples, float level);

// Brings the mean level of a loop to the given one, and holds down the points that would pass the highest.
// The loop has to be longer than a tenth of a second.
void SetLoudness(Samples& samples, float mean, float highest);

// Writes Ogg Vorbis of exactly as many samples as given, so that a loop closes without a gap.
void WriteOgg(const Samples& samples, const std::filesystem::path& file);
}
