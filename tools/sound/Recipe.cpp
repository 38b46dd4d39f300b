/*
 * Renders a sound from a text in which each line adds a voice, puts what came before into a room
 * or sets the final level. Render reads the lines in order; ReadVoice fills a Voice, and AddVoice
 * mixes it into samples that all lines share. A voice is either computed by Oscillator and
 * Envelope or played by an instrument, then filtered and spread over both channels. The level and
 * the trimmed end are applied once, after the last line.
 */
#include "Recipe.h"

#include "Instruments.h"

#include <algorithm>
#include <cmath>
#include <istream>
#include <map>
#include <numbers>
#include <random>
#include <sstream>
#include <stdexcept>

namespace sound
{
namespace
{
constexpr double TURN = 2 * std::numbers::pi;
// Seconds in which a computed voice fades out at its end, so that it does not break off with a
// click.
constexpr double RELEASE = 0.006;

// A value that slides through its points in even steps of time, by equal ratios where all are above 0.
class Slide
{
public:
    // Not explicit, so that a plain number can set up a Slide, as the defaults in Voice do.
    Slide(double value) : _points{value} {}
    explicit Slide(std::vector<double> points) : _points(std::move(points)) {}

    double At(double part) const
    {
        // Held between the ends because an instrument rings on past its length; it then keeps the
        // last point.
        const double place = std::clamp(part, 0.0, 1.0) * double(_points.size() - 1);
        const size_t from = std::min(size_t(place), _points.size() - 1),
                     to = std::min(from + 1, _points.size() - 1);
        const double a = _points[from], b = _points[to], rest = place - double(from);
        // Halfway through 100>400 is 200, an even step to the ear. A point at 0 has no ratio, so
        // 0>1 goes straight and gives 0.5.
        return a > 0 && b > 0 ? a * std::pow(b / a, rest) : a + (b - a) * rest;
    }

private:
    std::vector<double> _points;
};

// One line of a recipe. What the line does not mention keeps the default given here.
struct Voice
{
    std::string wave;
    double at = 0, length = 0.2;
    // Attack is in seconds. Pan runs from -1 on the left to 1 on the right, and vibrato is a share
    // of the pitch.
    double attack = 0.003, fall = 2, pan = 0, vibrato = 0, ring = 3;
    // The pitch is in hertz. Low and high are the limits of the filters, also in hertz, and 0
    // leaves a filter out.
    Slide pitch = 440, volume = 1, low = 0, high = 0;
};

// "440", "A4" or "C#5".
double ReadPitch(const std::string& text)
{
    // The place of a letter is its distance from C in semitones, with blanks for the sharps: D is
    // 2, F is 5, A is 9.
    static const std::string NAMES = "C D EF G A B";
    const size_t step = NAMES.find(text[0]);
    if (step == std::string::npos || text[0] == ' ')
        return std::stod(text);
    const bool sharp = text[1] == '#';
    const int octave = std::stoi(text.substr(sharp ? 2 : 1));
    // A4 gives 440 * 2^0. C#5 gives (0 + 1 - 9) / 12 + 1 = 1/3 of an octave above it, about 554
    // Hz.
    return 440 * std::pow(2, (int(step) + sharp - 9) / 12.0 + octave - 4);
}

// Serves every slide, not just the pitch: "1>0" for a volume passes through ReadPitch as plain
// numbers.
Slide ReadSlide(const std::string& text)
{
    std::vector<double> points;
    std::istringstream parts(text);
    for (std::string part; std::getline(parts, part, '>');)
        points.push_back(ReadPitch(part));
    return Slide(std::move(points));
}

Voice ReadVoice(std::istringstream& line, const std::string& wave)
{
    Voice voice{wave};
    // Both tables point into the local voice, so words can write straight to its fields. A word
    // given twice keeps its last value.
    const std::map<std::string, double*> numbers = {
        {"at", &voice.at},   {"for", &voice.length},      {"attack", &voice.attack}, {"fall", &voice.fall},
        {"pan", &voice.pan}, {"vibrato", &voice.vibrato}, {"ring", &voice.ring}};
    const std::map<std::string, Slide*> slides = {
        {"pitch", &voice.pitch}, {"volume", &voice.volume}, {"low", &voice.low}, {"high", &voice.high}};
    for (std::string key, value; line >> key;)
    {
        if (!(line >> value))
            throw std::runtime_error(key + " wants a value");
        if (numbers.contains(key))
            *numbers.at(key) = std::stod(value);
        else if (slides.contains(key))
            *slides.at(key) = ReadSlide(value);
        else
            throw std::runtime_error("unknown word " + key);
    }
    return voice;
}

// The value of a wave at a phase that counts whole turns.
class Oscillator
{
public:
    // The seed comes from the voice's own times, 515 for a start at 0.5 and a length of 0.2, so a
    // recipe gives the same noise at every run.
    explicit Oscillator(const Voice& voice)
        : _voice(voice), _random(unsigned(voice.at * 1000 + voice.length * 77))
    {
        static constexpr std::string_view WAVES[] = {"sine", "triangle", "square", "saw", "noise", "bell"};
        // Instruments pass too, since AddVoice makes an Oscillator for every voice, though it asks
        // only the computed ones for values.
        if (!IsInstrument(voice.wave) && std::ranges::find(WAVES, voice.wave) == std::end(WAVES))
            throw std::runtime_error("unknown wave " + voice.wave);
    }

    double At(double phase, double part)
    {
        const double turn = phase - std::floor(phase);
        // The second letters of the waves all differ, and a new wave has to keep to that. Sine is
        // the default.
        switch (_voice.wave[1])
        {
        case 'r':
            // -1 at the start of a turn, 1 in its middle, and back again.
            return 1 - 4 * std::abs(turn - 0.5);
        case 'q':
            // The tanh flattens a sine into a square with soft edges. Square and saw stay within
            // 0.6, where the sine reaches 1.
            return std::tanh(6 * std::sin(TURN * phase)) * 0.6;
        case 'a':
            return (2 * turn - 1) * 0.6;
        case 'o':
            return std::uniform_real_distribution(-1.0, 1.0)(_random);
        case 'e':
            // A second sine at 3.5 times the pitch bends the phase of the first. Its strength dies
            // away faster than the voice: a ring of 3 is down to about 0.02 at the end.
            return std::sin(TURN * phase + _voice.ring * std::exp(-5 * part) * std::sin(TURN * phase * 3.5));
        default:
            return std::sin(TURN * phase);
        }
    }

private:
    // Only a reference, so the voice has to outlive its oscillator.
    const Voice& _voice;
    std::minstd_rand _random;
};

// Two filters of one pole each after another: soft, without a ring of its own.
class LowPass
{
public:
    double Next(double in, double frequency)
    {
        // The share of the gap closed with each sample: about 0.37 at 3200 Hz. It is worked out
        // anew each time, so the limit may slide while the sound runs.
        const double share = 1 - std::exp(-TURN * frequency / RATE);
        _first += share * (in - _first);
        _second += share * (_first - _second);
        return _second;
    }

private:
    double _first = 0, _second = 0;
};

// With the defaults, the middle of a voice is past its attack and far from its end, which leaves
// 0.5 squared, or 0.25. The time has to stay below the length, as AddVoice's count sees to.
double Envelope(const Voice& voice, double time)
{
    const double rise = std::min(1.0, time / voice.attack);
    const double end = std::min(1.0, (voice.length - time) / RELEASE);
    return rise * end * std::pow(1 - time / voice.length, voice.fall);
}

void AddVoice(const Voice& voice, Samples& out)
{
    // An instrument plays only the first pitch of a slide, and its note is longer or shorter than
    // the length asked for.
    const std::vector<float> note = IsInstrument(voice.wave)
                                        ? PlayNote(voice.wave, voice.pitch.At(0), voice.length)
                                        : std::vector<float>();
    const size_t start = size_t(voice.at * RATE);
    const size_t count = note.empty() ? size_t(voice.length * RATE) : note.size();
    // The samples only ever grow, with silence, so voices may overlap and come in any order.
    if (out.left.size() < start + count)
    {
        out.left.resize(start + count);
        out.right.resize(start + count);
    }
    // An angle from 0 to 90 degrees: the middle gives both sides 0.71, so the power stays the same
    // wherever the voice stands.
    const double left = std::cos((voice.pan + 1) * TURN / 8), right = std::sin((voice.pan + 1) * TURN / 8);
    Oscillator oscillator(voice);
    LowPass low, high;
    double phase = 0;
    for (size_t i = 0; i < count; ++i)
    {
        const double time = double(i) / RATE, part = time / voice.length;
        // The phase is added up step by step, as multiplying a sliding pitch by the time would
        // bend it wrongly. The vibrato swings seven times a second.
        phase += voice.pitch.At(part) * (1 + voice.vibrato * std::sin(TURN * 7 * time)) / RATE;
        double sample = note.empty() ? oscillator.At(phase, part) : note[i];
        if (const double frequency = voice.low.At(part); frequency > 0)
            sample = low.Next(sample, frequency);
        if (const double frequency = voice.high.At(part); frequency > 0)
            sample -= high.Next(sample, frequency);
        // An instrument brings its own rise and fall, so only the volume acts on it.
        sample *= voice.volume.At(part) * (note.empty() ? Envelope(voice, time) : 1);
        out.left[start + i] += float(sample * left);
        out.right[start + i] += float(sample * right);
    }
}

// What the walls of a small room, hung with cloth, give back of one channel: many faint echoes without a
// beat.
std::vector<float> Reflections(const std::vector<float>& channel, double share, unsigned seed)
{
    constexpr double FIRST = 0.008, LAST = 0.35, STEP = 1 / 1500.0, DULL = 3200;
    // Chosen so that the squares of all echoes add up to roughly the square of the share, however
    // many there are.
    const double strength = share * std::sqrt(std::log(1e6) * STEP / LAST);
    std::minstd_rand random(seed);
    std::uniform_real_distribution<double> chance(0, 1);
    // Room for the latest possible echo of the last sample.
    std::vector<float> back(channel.size() + size_t((LAST + STEP) * RATE));
    for (double time = FIRST; time < LAST; time += STEP)
    {
        // One echo falls at random within each STEP, so they are dense without being evenly
        // spaced.
        const size_t delay = size_t((time + chance(random) * STEP) * RATE);
        // Echoes fade to a thousandth by LAST, and half of them on average are turned upside down.
        const float echo = float(strength * std::pow(1000, -time / LAST) * (chance(random) < 0.5 ? -1 : 1));
        for (size_t i = 0; i < channel.size(); ++i)
            back[delay + i] += echo * channel[i];
    }
    LowPass low;
    for (float& sample : back)
        sample = float(low.Next(sample, DULL));
    return back;
}

// Puts all that came before into a room.
void AddRoom(Samples& samples, double share)
{
    // The two channels get the seeds 2 and 3, so their echoes differ and the room sounds wide, yet
    // the same at every run.
    unsigned seed = 1;
    for (std::vector<float>* channel : {&samples.left, &samples.right})
    {
        std::vector<float> back = Reflections(*channel, share, ++seed);
        // The sum stops at the end of the shorter dry channel; behind it the echoes stay as they
        // are.
        std::ranges::transform(*channel, back, back.begin(), std::plus());
        *channel = std::move(back);
    }
}

// Lets what is hardly heard any more end early: effects stay in memory.
void CutTail(Samples& samples)
{
    constexpr float HARDLY_HEARD = 0.02f;
    constexpr double FADE = 0.1;
    size_t end = samples.left.size();
    // Keeps at least one sample.
    while (end > 1 && std::abs(samples.left[end - 1]) + std::abs(samples.right[end - 1]) < HARDLY_HEARD)
        --end;
    samples.left.resize(end);
    samples.right.resize(end);
    // The last 0.1 s, or all of a shorter sound. It fades from the end backwards, so the very last
    // sample becomes 0.
    const size_t faded = std::min(end, size_t(FADE * RATE));
    for (size_t i = 0; i < faded; ++i)
    {
        const float share = float(i) / float(faded);
        samples.left[end - 1 - i] *= share;
        samples.right[end - 1 - i] *= share;
    }
}
}

Samples Render(std::istream& recipe)
{
    Samples samples;
    double level = 0.8;
    int number = 0;
    for (std::string text; std::getline(recipe, text);)
    {
        ++number;
        // Whatever follows "--" is a remark. Without one, find gives npos and the whole line is
        // kept.
        std::istringstream line(text.substr(0, text.find("--")));
        std::string word;
        if (!(line >> word))
            continue;
        try
        {
            if (word == "level")
                line >> level;
            else if (word == "room")
            {
                // Stays at 0.3 if "room" stands alone. Voices on later lines are added dry.
                double share = 0.3;
                line >> share;
                AddRoom(samples, share);
            }
            else
                AddVoice(ReadVoice(line, word), samples);
        }
        catch (const std::exception& error)
        {
            throw std::runtime_error("line " + std::to_string(number) + ": " + error.what());
        }
    }
    // The level comes first, because CutTail measures against fixed values. A recipe without any
    // sound throws here.
    SetPeak(samples, float(level));
    CutTail(samples);
    return samples;
}
}
