/*
 * Decodes Ogg Vorbis data from front to back into 16-bit samples, a requested number of seconds at
 * a time. The bytes come through a File function, which libvorbisfile reaches by way of TakeBytes.
 * There is no seeking, so starting over takes a new reader.
 */
#include "platform/sound/VorbisReader.h"

#include <algorithm>
#include <array>
#include <stdexcept>

namespace platform
{
VorbisReader::File VorbisReader::InMemory(std::string_view bytes)
{
    return [bytes](char* to, size_t most) mutable
    {
        // Gives less than asked for near the end and 0 behind it. The bytes aren't owned and must
        // outlive the function.
        const size_t taken = bytes.copy(to, most);
        bytes.remove_prefix(taken);
        return taken;
    };
}

// Silence takes next to no room in a file, so more channels or a higher rate could fill any memory.
VorbisReader::VorbisReader(File file) : _file(std::move(file))
{
    constexpr long HIGHEST_RATE = 48000;
    const ov_callbacks callbacks{&TakeBytes, nullptr, nullptr, nullptr};
    // The library keeps this address for TakeBytes, so the reader has to stay where it is.
    if (ov_open_callbacks(this, &_vorbis, nullptr, 0, callbacks) != 0)
        throw std::runtime_error("not an Ogg Vorbis file");
    const vorbis_info* info = ov_info(&_vorbis, -1);
    _channels = info->channels;
    _rate = static_cast<int>(info->rate);
    if (info->channels <= 2 && info->rate <= HIGHEST_RATE)
        return;
    // The destructor doesn't run when a constructor throws.
    ov_clear(&_vorbis);
    throw std::runtime_error("only one or two channels of up to 48000 samples a second are played");
}

Samples VorbisReader::Read(float seconds)
{
    Samples samples{{}, _channels, _rate};
    // Multiplied by the channels last, so that they stay even: 0.1 seconds of stereo at 44100 are
    // 4410 times 2, or 8820 values.
    const size_t wanted = static_cast<size_t>(seconds * static_cast<float>(samples.rate)) * samples.channels;
    std::array<int16_t, 4096> piece;
    while (samples.values.size() < wanted)
    {
        const size_t room = std::min(piece.size(), wanted - samples.values.size()) * sizeof(int16_t);
        const long size = ov_read(&_vorbis, reinterpret_cast<char*>(piece.data()), static_cast<int>(room), 0,
                                  2, 1, nullptr);
        if (size == OV_HOLE)
            continue; // A damaged page is left out.
        // 0 is the end of the file, below 0 an error; what was read before is still returned.
        if (size <= 0 || !IsAsBegun())
            break;
        samples.values.insert(samples.values.end(), piece.data(), piece.data() + size / 2);
    }
    samples.values.shrink_to_fit();
    return samples;
}

bool VorbisReader::IsAsBegun()
{
    // An Ogg file may chain streams of different kinds, but a Samples has one rate and one number
    // of channels.
    const vorbis_info* info = ov_info(&_vorbis, -1);
    return info->channels == _channels && info->rate == _rate;
}

size_t VorbisReader::TakeBytes(void* to, size_t size, size_t count, void* self)
{
    return static_cast<VorbisReader*>(self)->_file(static_cast<char*>(to), size * count);
}
}
