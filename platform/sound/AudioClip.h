#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

namespace platform
{
class BundleFiles;

// Samples of one or two channels, 16 bits each.
struct Samples
{
    std::vector<int16_t> values;
    int channels = 1;
    int rate = 44100;
};

// One sound file. Clips are loaded once and stay: the same path always gives the same clip, so
// clips can be compared by address.
class AudioClip
{
public:
    // "Sound/sfx/sfx_button", letter case and ending ignored; none, with a warning, if there is no
    // such file or it is damaged. From any thread.
    static const AudioClip* Load(std::string_view path);
    // By path without ending; or throws. It ends with the bundle, and channels that play it stop then.
    static const AudioClip* Load(BundleFiles& bundle, const std::string& path);

    AudioClip(std::string path, std::string file);
    AudioClip(std::string path, Samples samples);
    AudioClip(const AudioClip&) = delete;

    const std::string& Path() const { return _path; }
    std::string_view Name() const { return std::string_view(_path).substr(_path.rfind('/') + 1); }
    float Length() const { return _length; } // seconds
    // A long clip stays packed, and is unpacked piece by piece as it is played.
    bool IsStreamed() const;
    std::string_view PackedFile() const { return _file; }
    const Samples& GetSamples() const; // all of them; a long clip takes its time and keeps them
    // For a device that keeps them itself: the clip lets them go, and unpacks them anew if it is asked again.
    Samples HandOverSamples() const;

private:
    std::string _path;
    float _length = 0;
    std::string _file;
    mutable Samples _samples;
};
}
