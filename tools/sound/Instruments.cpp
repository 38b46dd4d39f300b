/*
 * Plays single notes of sampled instruments through FluidSynth and gives them back as one channel
 * of samples. PlayNote turns the frequency into a key, lets a shared Player record it, then scales
 * the note and trims its silence. The Player uses one synthesizer and one channel for all notes,
 * so they have to be played one after another.
 */
#include "Instruments.h"

#include "Ogg.h"

#include <algorithm>
#include <cmath>
#include <fluidsynth.h>
#include <map>
#include <memory>
#include <stdexcept>

namespace sound
{
namespace
{
// How hard the key is struck, on MIDI's scale up to 127.
constexpr int STRENGTH = 96;
constexpr double RINGS_OUT = 1.5; // seconds
// A share of the note's peak, as it is compared only after scaling.
constexpr float AUDIBLE = 0.01f;

// General MIDI programs, counted from 0.
const std::map<std::string, int> PROGRAMS = {
    {"celesta", 8}, {"musicbox", 10}, {"marimba", 12},  {"accordion", 21}, {"pizzicato", 45},
    {"harp", 46},   {"timpani", 47},  {"strings", 48},  {"trumpet", 56},   {"horn", 60},
    {"brass", 61},  {"bassoon", 70},  {"recorder", 74}, {"kalimba", 108}};

// The deleting function is part of the type, so the pointer carries no state for it.
template <typename T, void (*Delete)(T*)>
using Owned = std::unique_ptr<T, decltype([](T* what) { Delete(what); })>;

class Player
{
public:
    Player()
    {
        fluid_set_log_function(FLUID_WARN, nullptr, nullptr);
        _settings.reset(new_fluid_settings());
        fluid_settings_setnum(_settings.get(), "synth.sample-rate", RATE);
        // Notes come dry; a recipe adds its own room. The settings have to be made before the
        // synthesizer, which is built from them.
        fluid_settings_setint(_settings.get(), "synth.reverb.active", 0);
        fluid_settings_setint(_settings.get(), "synth.chorus.active", 0);
        // Loads only the samples of the programs that are chosen, not the whole file.
        fluid_settings_setint(_settings.get(), "synth.dynamic-sample-loading", 1);
        _synth.reset(new_fluid_synth(_settings.get()));
        if (!_synth || fluid_synth_sfload(_synth.get(), INSTRUMENTS, 1) == FLUID_FAILED)
            throw std::runtime_error(std::string("cannot load ") + INSTRUMENTS);
    }

    // Half a second held gives 22050 samples, then 66150 of ringing out. Silencing the channel at
    // the end keeps this note out of the next one.
    std::vector<float> Play(int program, int key, double seconds)
    {
        fluid_synth_program_change(_synth.get(), 0, program);
        fluid_synth_noteon(_synth.get(), 0, key, STRENGTH);
        std::vector<float> note = Record(seconds);
        fluid_synth_noteoff(_synth.get(), 0, key);
        const std::vector<float> rest = Record(RINGS_OUT);
        fluid_synth_all_sounds_off(_synth.get(), 0);
        note.insert(note.end(), rest.begin(), rest.end());
        return note;
    }

private:
    std::vector<float> Record(double seconds)
    {
        std::vector<float> left(size_t(seconds * RATE)), right(left.size());
        fluid_synth_write_float(_synth.get(), int(left.size()), left.data(), 0, 1, right.data(), 0, 1);
        // Both sides are added into one; the level does not matter, as PlayNote scales it.
        std::ranges::transform(left, right, left.begin(), std::plus());
        return left;
    }

    // Declared before the synthesizer and so destroyed after it, which needs its settings to the
    // end.
    Owned<fluid_settings_t, delete_fluid_settings> _settings;
    Owned<fluid_synth_t, delete_fluid_synth> _synth;
};
}

bool IsInstrument(const std::string& name)
{
    return PROGRAMS.contains(name);
}

std::vector<float> PlayNote(const std::string& instrument, double hertz, double seconds)
{
    // Made at the first note, so recipes without instruments never load the file.
    static Player player;
    // 440 Hz is key 69 and 261.63 Hz is key 60. Pitches between two keys go to the nearer one.
    const int key = int(std::lround(69 + 12 * std::log2(hertz / 440)));
    std::vector<float> note = player.Play(PROGRAMS.at(instrument), key, seconds);

    const auto louder = [](float a, float b) { return std::abs(a) < std::abs(b); };
    const float peak = std::abs(*std::ranges::max_element(note, louder));
    // Silence must not reach the division below.
    if (peak == 0)
        throw std::runtime_error(instrument + " has no such note");
    for (float& sample : note)
        sample /= peak;

    // Recorded instruments breathe in first, and end in silence.
    const auto audible = [](float sample) { return std::abs(sample) > AUDIBLE; };
    // base() points just behind the last audible sample. The peak is 1 by now, so something always
    // remains.
    note.erase(std::find_if(note.rbegin(), note.rend(), audible).base(), note.end());
    note.erase(note.begin(), std::ranges::find_if(note, audible));
    return note;
}
}
