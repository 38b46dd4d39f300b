/*
 * Loads Ogg Vorbis files into clips and decides from their length whether they are played from one
 * buffer or in pieces. Clips loaded by path stay in a map for the whole run, those of a bundle
 * until it closes. Open gives a new reading position from the start each time, from memory or
 * disk, and Unpack uses it to decode a whole clip.
 */
#include "platform/sound/AudioClip.h"

#include "platform/bundle/BundleFiles.h"
#include "platform/data/Paths.h"
#include "platform/data/Text.h"
#include "platform/device/Log.h"
#include "platform/sound/Sounds.h"

#include <fstream>
#include <map>
#include <memory>
#include <mutex>
#include <stdexcept>

namespace platform
{
namespace
{
// To unpack a shorter one takes a few milliseconds at most.
constexpr float LONG_CLIP = 4;
// Bounds what Unpack can take: two channels at 48000 samples a second come to 115.2 million bytes.
constexpr float MOST_SECONDS = 600;

// The last page of the file tells at which sample it ends.
float LengthOf(std::string_view file)
{
    constexpr size_t POSITION = 6;
    constexpr size_t HEADER = 27;
    constexpr size_t RATE = 12; // Its place in the first packet, behind the name.
    const size_t last = file.rfind("OggS");
    const size_t first = file.find("\x01vorbis");
    // Both numbers must lie inside the file before they are read. A length of 0 also makes the
    // clip count as short.
    if (last == file.npos || last + HEADER > file.size() || first == file.npos ||
        first + RATE + 4 > file.size())
        return 0;
    const auto number = [file](size_t at, int bytes)
    {
        // The lowest byte comes first: 44 AC 00 00 in hex gives 0xAC44, which is 44100. The cast
        // keeps bytes above 127 from turning negative.
        uint64_t value = 0;
        for (int i = bytes - 1; i >= 0; --i)
            value = value << 8 | static_cast<uint8_t>(file[at + i]);
        return value;
    };
    const uint64_t rate = number(first + RATE, 4);
    // At a rate of 44100, an end position of 220500 gives 5 seconds, so such a clip is streamed.
    return rate == 0 ? 0 : static_cast<float>(static_cast<double>(number(last + POSITION, 8)) / rate);
}

std::unique_ptr<AudioClip> TryLoad(const std::string& path)
{
    try
    {
        return std::make_unique<AudioClip>(path, Paths::ReadResource(path + ".ogg"),
                                           Paths::FindResource(path + ".ogg").value_or(""));
    }
    catch (const std::exception& error)
    {
        Log::Warning("no sound " + path + ": " + error.what());
        return nullptr;
    }
}
}

const AudioClip* AudioClip::Load(std::string_view path)
{
    static std::map<std::string, std::unique_ptr<AudioClip>> clips;

    static std::mutex guard;
    // Held while loading too, so that two threads asking for the same path get one clip.
    const std::scoped_lock lock(guard);
    const std::string key = ToLower(path.substr(0, path.find(".ogg")));
    const auto known = clips.find(key);
    if (known != clips.end())
        return known->second.get();
    // A failed load is kept as null, so it is neither tried nor reported again. The path keeps the
    // caller's letter case; only the key is lowered.
    return clips.emplace(key, TryLoad(std::string(path.substr(0, key.size())))).first->second.get();
}

const AudioClip* AudioClip::Load(BundleFiles& bundle, const std::string& path)
{
    const std::string file = path + ".ogg";
    const auto make = [&]
    {
        const auto clip = std::make_shared<AudioClip>(path, bundle.Read(file));
        // The lambda shares ownership, so the clip still exists when the channels and the device
        // are told to let go of it.
        bundle.OnClose([clip] { Sounds::Current().Release(*clip); });
        return clip;
    };
    return bundle.Once<AudioClip>(file, make).get();
}

// Members are set in the order of their declaration: the length is read from the text before it is
// moved away, and _isStreamed needs the length.
AudioClip::AudioClip(std::string path, std::string file, std::string diskFile)
    : _path(std::move(path)),
      _length(LengthOf(file)),
      _isStreamed(_length >= LONG_CLIP),
      _file(std::move(file)),
      _diskFile(std::move(diskFile))
{
    const VorbisReader reader(VorbisReader::InMemory(_file)); // Throws if it is no such file.
    // Swapping with an empty string gives the memory back, which clear() need not do.
    if (_isStreamed && !_diskFile.empty())
        std::string().swap(_file);
}

AudioClip::AudioClip(std::string path, Samples samples)
    : _path(std::move(path)),
      _length(static_cast<float>(samples.values.size()) /
              static_cast<float>(samples.channels * samples.rate)),
      _samples(std::move(samples))
{
}

VorbisReader::File AudioClip::Open() const
{
    if (!_file.empty())
        return VorbisReader::InMemory(_file);
    // A stream can't be copied, but the lambda can, because it only shares it.
    return [file = std::make_shared<std::ifstream>(_diskFile, std::ios::binary)](char* to, size_t most)
    {
        file->read(to, static_cast<std::streamsize>(most));
        return static_cast<size_t>(file->gcount());
    };
}

Samples AudioClip::Unpack() const
{
    const bool hasFile = !_file.empty() || !_diskFile.empty();
    return hasFile ? VorbisReader(Open()).Read(MOST_SECONDS) : _samples;
}
}
