/*
 * Reads as much of a MIDI file as it takes to measure its bars and to find volume changes on
 * channels that a track does not play. ReadTune goes through the chunks and ReadTrack through the
 * events of a track, and both fill one Tune. The stray volumes in it are pointers into the
 * caller's bytes, so these must stay in place as long as the Tune is used; DropStrayVolumes relies
 * on that to overwrite them where they stand.
 */
#include "Midi.h"

#include <algorithm>
#include <cstdint>
#include <fstream>
#include <iterator>
#include <stdexcept>
#include <string>
#include <string_view>
#include <vector>

namespace music
{
namespace
{
// A cursor over borrowed bytes. Whatever is consumed goes through Take, which throws when too
// little is left, so a broken length cannot lead past the end.
class Reader
{
public:
    explicit Reader(std::string_view bytes) : _bytes(bytes) {}

    bool AtEnd() const { return _bytes.empty(); }

    std::string_view Take(size_t count)
    {
        if (count > _bytes.size())
            throw std::runtime_error("the tune breaks off");
        const std::string_view taken = _bytes.substr(0, count);
        _bytes.remove_prefix(count);
        return taken;
    }

    // The highest byte comes first: 01 e0 is 1 * 256 + 224 = 480. The cast keeps bytes above 127
    // from turning negative.
    uint32_t Number(size_t size)
    {
        uint32_t value = 0;
        for (char byte : Take(size))
            value = value << 8 | uint8_t(byte);
        return value;
    }

    // Each byte brings seven bits, and its top bit says that another follows: 83 60 is 3 * 128 +
    // 96 = 480.
    uint32_t Variable()
    {
        uint32_t value = 0, byte;
        do
        {
            byte = Number(1);
            value = value << 7 | (byte & 127);
        } while (byte & 128);
        return value;
    }

    uint8_t Peek() const { return _bytes.empty() ? 0 : uint8_t(_bytes[0]); }

private:
    std::string_view _bytes;
};

struct Tune
{
    uint32_t quarter = 480;       // ticks
    uint32_t tempo = 500000;      // microseconds to a quarter
    uint32_t beats = 4, unit = 4; // In 3/8 they are 3 and 8.
    uint32_t end = 0;             // ticks
    std::vector<const char*> strayVolumes;
};

constexpr uint8_t NOTE = 0x90, CONTROL = 0xb0; // each with its channel
constexpr char VOLUME = 7;

void ReadMeta(uint8_t kind, std::string_view data, Tune& tune)
{
    if (kind == 0x51)
        tune.tempo = Reader(data).Number(3);
    if (kind == 0x58)
    {
        tune.beats = uint8_t(data[0]);
        // The file holds the unit as a power of two, so 3 means eighths.
        tune.unit = 1u << data[1];
    }
}

void ReadTrack(Reader track, Tune& tune)
{
    uint32_t time = 0;
    uint8_t status = 0;
    uint32_t played = 0; // A bit for each channel.
    // Judged only at the end of the track, since the first note of a channel may come after its
    // volume.
    std::vector<std::pair<int, const char*>> volumes;
    while (!track.AtEnd())
    {
        time += track.Variable();
        // A byte without the top bit is already data: the event then shares the status of the one
        // before it, and nothing may be taken here.
        if (track.Peek() & 128)
            status = uint8_t(track.Number(1));
        if (status == 0xff)
        {
            const uint8_t kind = uint8_t(track.Number(1));
            ReadMeta(kind, track.Take(track.Variable()), tune);
        }
        else if (status >= 0xf0)
            track.Take(track.Variable());
        else
        {
            // Programs and channel pressure carry one byte.
            const std::string_view data = track.Take(status >> 5 == 6 ? 1 : 2);
            const int channel = status & 15;
            if ((status & 0xf0) == NOTE)
                played |= 1u << channel;
            if ((status & 0xf0) == CONTROL && data[0] == VOLUME)
                volumes.emplace_back(channel, data.data());
        }
    }
    for (const auto& [channel, volume] : volumes)
    {
        if (!(played >> channel & 1))
            tune.strayVolumes.push_back(volume);
    }
    // Tracks sound side by side, so the longest one sets the end.
    tune.end = std::max(tune.end, time);
}

std::string ReadFile(const std::filesystem::path& midi)
{
    std::ifstream file(midi, std::ios::binary);
    return {std::istreambuf_iterator<char>(file), {}};
}

Tune ReadTune(std::string_view bytes)
{
    Reader reader(bytes);
    Tune tune;
    while (!reader.AtEnd())
    {
        const std::string_view kind = reader.Take(4);
        Reader chunk(reader.Take(reader.Number(4)));
        if (kind == "MThd")
        {
            chunk.Take(4);
            tune.quarter = chunk.Number(2);
        }
        else if (kind == "MTrk")
            ReadTrack(chunk, tune);
    }
    return tune;
}
}

double LoopLength(const std::filesystem::path& midi)
{
    const std::string bytes = ReadFile(midi);
    const Tune tune = ReadTune(bytes);
    // In 3/8 with 480 ticks to a quarter a bar has 480 * 4 * 3 / 8 = 720 ticks. A tune of 7300
    // ticks has 10 whole bars, 7200 ticks or 15 quarters, which take 7.5 seconds at the default
    // tempo.
    const uint32_t bar = tune.quarter * 4 * tune.beats / tune.unit;
    return double(tune.end / bar) * bar / tune.quarter * tune.tempo / 1e6;
}

void DropStrayVolumes(const std::filesystem::path& midi)
{
    constexpr char NOTHING = 119; // a controller without a meaning
    std::string bytes = ReadFile(midi);
    for (const char* volume : ReadTune(bytes).strayVolumes)
        bytes[volume - bytes.data()] = NOTHING;
    std::ofstream(midi, std::ios::binary) << bytes;
}
}
