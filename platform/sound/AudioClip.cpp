#include "platform/sound/AudioClip.h"

#include "platform/bundle/BundleFiles.h"
#include "platform/data/Paths.h"
#include "platform/data/Text.h"
#include "platform/device/Log.h"
#include "platform/sound/Sounds.h"

#include <vorbis/vorbisfile.h>

#include <algorithm>
#include <chrono>
#include <map>
#include <memory>
#include <mutex>
#include <stdexcept>

namespace platform
{
namespace
{
// Shorter ones are unpacked at once: that takes a few milliseconds at most.
constexpr float LONG_CLIP = 4;

// An Ogg Vorbis file in memory, open for reading.
class VorbisFile
{
public:
    explicit VorbisFile(std::string file) : _file(std::move(file))
    {
        const ov_callbacks callbacks{&Read, nullptr, nullptr, nullptr};
        if (ov_open_callbacks(this, &_vorbis, nullptr, 0, callbacks) != 0)
            throw std::runtime_error("not an Ogg Vorbis file");
    }
    ~VorbisFile() { ov_clear(&_vorbis); }
    VorbisFile(const VorbisFile&) = delete;

    // `length` is what the file says of itself, in seconds.
    Samples Unpack(float length)
    {
        const vorbis_info* info = ov_info(&_vorbis, -1);
        Samples samples{{}, info->channels, static_cast<int>(info->rate)};
        constexpr double MOST_VALUES = 1 << 25;
        const double values = (length + 0.01) * samples.rate * samples.channels;
        samples.values.reserve(static_cast<size_t>(std::min(values, MOST_VALUES)));
        std::vector<char> piece(1 << 16);
        int section = 0;
        for (;;)
        {
            const long size =
                ov_read(&_vorbis, piece.data(), static_cast<int>(piece.size()), 0, 2, 1, &section);
            if (size == OV_HOLE)
                continue; // a damaged page is left out
            if (size <= 0)
                return samples;
            const auto* read = reinterpret_cast<const int16_t*>(piece.data());
            samples.values.insert(samples.values.end(), read, read + size / 2);
        }
    }

private:
    static size_t Read(void* to, size_t size, size_t count, void* self)
    {
        auto& file = *static_cast<VorbisFile*>(self);
        const size_t bytes = std::min(size * count, file._file.size() - file._at);
        std::copy_n(file._file.data() + file._at, bytes, static_cast<char*>(to));
        file._at += bytes;
        return bytes;
    }

    std::string _file;
    size_t _at = 0;
    OggVorbis_File _vorbis;
};

// The last page of the file tells at which sample it ends.
float LengthOf(std::string_view file)
{
    constexpr size_t POSITION = 6;
    constexpr size_t HEADER = 27;
    constexpr size_t RATE = 12; // in the first packet, behind its name
    const size_t last = file.rfind("OggS");
    const size_t first = file.find("\x01vorbis");
    if (last == file.npos || last + HEADER > file.size() || first == file.npos ||
        first + RATE + 4 > file.size())
        return 0;
    const auto number = [file](size_t at, int bytes)
    {
        uint64_t value = 0;
        for (int i = bytes - 1; i >= 0; --i)
            value = value << 8 | static_cast<uint8_t>(file[at + i]);
        return value;
    };
    const uint64_t rate = number(first + RATE, 4);
    return rate == 0 ? 0 : static_cast<float>(static_cast<double>(number(last + POSITION, 8)) / rate);
}

std::shared_future<Samples> Ready(Samples samples)
{
    std::promise<Samples> promise;
    promise.set_value(std::move(samples));
    return promise.get_future().share();
}

std::unique_ptr<AudioClip> TryLoad(const std::string& path)
{
    try
    {
        return std::make_unique<AudioClip>(path, Paths::ReadResource(path + ".ogg"));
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
    const std::scoped_lock lock(guard);
    const std::string key = ToLower(path.substr(0, path.find(".ogg")));
    const auto known = clips.find(key);
    if (known != clips.end())
        return known->second.get();
    return clips.emplace(key, TryLoad(std::string(path.substr(0, key.size())))).first->second.get();
}

const AudioClip* AudioClip::Load(BundleFiles& bundle, const std::string& path)
{
    const std::string file = path + ".ogg";
    const auto make = [&]
    {
        const auto clip = std::make_shared<AudioClip>(path, bundle.Read(file));
        bundle.OnClose([clip] { Sounds::Current().Release(*clip); });
        return clip;
    };
    return bundle.Once<AudioClip>(file, make).get();
}

AudioClip::AudioClip(std::string path, std::string file) : _path(std::move(path)), _length(LengthOf(file))
{
    auto vorbis = std::make_shared<VorbisFile>(std::move(file));
    if (_length < LONG_CLIP)
        _samples = Ready(vorbis->Unpack(_length));
    else
        _samples =
            std::async(std::launch::async, [vorbis, length = _length] { return vorbis->Unpack(length); })
                .share();
}

AudioClip::AudioClip(std::string path, Samples samples)
    : _path(std::move(path)),
      _length(static_cast<float>(samples.values.size()) /
              static_cast<float>(samples.channels * samples.rate)),
      _samples(Ready(std::move(samples)))
{
}

bool AudioClip::IsReady() const
{
    return _samples.wait_for(std::chrono::seconds(0)) == std::future_status::ready;
}

const Samples& AudioClip::GetSamples() const
{
    return _samples.get();
}
}
