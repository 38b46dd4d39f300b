// render_music <target.ogg> <tune.abc>
// Plays a tune in ABC notation with sampled instruments and closes it to a loop: what still
// sounds after the last bar is laid over the first.

#include "Midi.h"
#include "tools/sound/Instruments.h"
#include "tools/sound/Ogg.h"

#include <cstdio>
#include <exception>
#include <fstream>
#include <iterator>
#include <memory>
#include <stdexcept>
#include <string>

namespace
{
// Fluidsynth plays into a file, in a small room hung with cloth.
constexpr const char* PLAYER = "fluidsynth -n -i -q -g 0.5 -o synth.dynamic-sample-loading=1"
                               " -o synth.reverb.room-size=0.5 -o synth.reverb.damp=0.3"
                               " -o synth.reverb.width=0.9 -o synth.reverb.level=1 -T raw -O float -r ";
constexpr float MEAN = 0.085f; // The loudness of a tune that names none.
constexpr float HIGHEST = 0.87f;

// What the program printed. Throws when it failed.
std::string Run(const std::string& command)
{
    const auto close = [](FILE* pipe) { return pclose(pipe); };
    // Error messages are sent into the same pipe, so that they end up in the exception's text.
    std::unique_ptr<FILE, decltype(close)> pipe(popen((command + " 2>&1").c_str(), "r"), close);
    std::string text;
    for (char part[256]; pipe && std::fgets(part, sizeof part, pipe.get());)
        text += part;
    // The pipe is taken from its owner so that it is closed only once, here, where the exit status
    // can be seen. If the reading throws, the owner still closes it.
    if (!pipe || pclose(pipe.release()))
        throw std::runtime_error(command + "\n" + text);
    return text;
}

std::string Quoted(const std::filesystem::path& path)
{
    return "'" + path.string() + "'";
}

sound::Samples ReadRaw(const std::filesystem::path& raw)
{
    std::ifstream file(raw, std::ios::binary);
    sound::Samples samples;
    // The player writes 32-bit floats, left and right in turn. A pair cut short at the end fails
    // to read and is dropped.
    for (float pair[2]; file.read(reinterpret_cast<char*>(pair), sizeof pair);)
    {
        samples.left.push_back(pair[0]);
        samples.right.push_back(pair[1]);
    }
    return samples;
}

// What the tune's line "%%loudness" asks for.
float ReadLoudness(const std::filesystem::path& tune)
{
    const std::string key = "%%loudness ";
    std::ifstream file(tune);
    for (std::string line; std::getline(file, line);)
    {
        if (!line.starts_with(key))
            continue;
        const float mean = std::stof(line.substr(key.size()));
        // Written as a negation so that a NaN is refused too, since it fails every comparison. The
        // limit is 0.87 / 2 = 0.435. Only the first such line of the tune counts.
        if (!(mean > 0 && mean < HIGHEST / 2))
            throw std::runtime_error("cannot be so loud: " + line);
        return mean;
    }
    return MEAN;
}

// Lays the sound after the loop's end over its beginning and cuts it off. With a length of 100 and
// 130 samples, those from 100 to 129 are added to 0 to 29. Whatever sounds longer than one more
// whole loop is dropped.
void CloseLoop(std::vector<float>& channel, size_t length)
{
    // Without this check the resize would fill up a short channel with silence and leave a gap in
    // the loop.
    if (channel.size() < length)
        throw std::runtime_error("the tune ends before its last bar");
    for (size_t i = length; i < std::min(channel.size(), 2 * length); ++i)
        channel[i - length] += channel[i];
    channel.resize(length);
}

// Goes from ABC to MIDI to raw sound by way of two files beside the target, which are removed once
// the loop is closed.
sound::Samples Play(const std::filesystem::path& tune, const std::filesystem::path& target)
{
    const std::filesystem::path midi = target.string() + ".mid", raw = target.string() + ".raw";
    const std::string notes = Run("abc2midi " + Quoted(tune) + " -o " + Quoted(midi));
    // Run has already thrown if the exit status was a failure; this catches errors that abc2midi
    // only prints.
    if (notes.find("Error") != std::string::npos)
        throw std::runtime_error(notes);
    // Has to happen before the player reads the file. The length measured later is not touched by
    // it, since no event changes its time.
    music::DropStrayVolumes(midi);
    Run(PLAYER + std::to_string(sound::RATE) + " -F " + Quoted(raw) + " " + sound::INSTRUMENTS + " " +
        Quoted(midi));

    sound::Samples samples = ReadRaw(raw);
    const size_t length = size_t(music::LoopLength(midi) * sound::RATE);
    CloseLoop(samples.left, length);
    CloseLoop(samples.right, length);
    std::filesystem::remove(midi);
    std::filesystem::remove(raw);
    return samples;
}
}

int main(int count, char** arguments)
try
{
    if (count != 3)
    {
        std::fputs("usage: render_music <target.ogg> <tune.abc>\n", stderr);
        return 2;
    }
    const std::filesystem::path target = arguments[1];
    std::filesystem::create_directories(target.parent_path());
    sound::Samples samples = Play(arguments[2], target);
    // Comes after the loop is closed, because laying the end over the beginning changes how loud
    // the samples are.
    sound::SetLoudness(samples, ReadLoudness(arguments[2]), HIGHEST);
    sound::WriteOgg(samples, target);
}
catch (const std::exception& error)
{
    std::fprintf(stderr, "render_music: %s: %s\n", arguments[2], error.what());
    return 1;
}
