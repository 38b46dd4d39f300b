#pragma once

#include "platform/sound/VorbisReader.h"

namespace platform
{
class BundleFiles;

// One sound file. Clips are loaded once and stay: the same path always gives the same clip, so
// clips can be compared by address.
class AudioClip
{
public:
    // "Sound/sfx/sfx_button", letter case and ending ignored; none, with a warning, if there is no
    // such file or it is damaged. From any thread.
    static const AudioClip* Load(std::string_view path);
    // Takes the path without ending, and throws if it is missing. The clip ends with the bundle, and channels
    // that play it stop then.
    static const AudioClip* Load(BundleFiles& bundle, const std::string& path);

    // `diskFile` is where the file lies, if it can be read there again.
    AudioClip(std::string path, std::string file, std::string diskFile = {});
    AudioClip(std::string path, Samples samples);
    AudioClip(const AudioClip&) = delete;

    std::string_view Name() const { return std::string_view(_path).substr(_path.rfind('/') + 1); }
    float Length() const { return _length; }        // seconds
    bool IsStreamed() const { return _isStreamed; } // A long clip is unpacked piece by piece as it is played.
    VorbisReader::File Open() const;                // Opens a streamed one.
    Samples Unpack() const; // Gives all of it, from any thread. The clip doesn't keep it.

private:
    std::string _path;
    float _length = 0;
    bool _isStreamed = false;
    std::string _file; // Empty for a streamed clip that lies on the disk.
    std::string _diskFile;
    Samples _samples; // Only set for a clip without a file.
};
}
