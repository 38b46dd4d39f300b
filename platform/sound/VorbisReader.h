#pragma once

#include <vorbis/vorbisfile.h>

#include <cstdint>
#include <functional>
#include <string>
#include <string_view>
#include <vector>

namespace platform
{
// Samples of one or two channels, 16 bits each.
struct Samples
{
    std::vector<int16_t> values;
    int channels = 1;
    int rate = 44100;
};

// Unpacks an Ogg Vorbis file from its start to its end. A file may consist of several parts; it ends before
// one with other channels or another rate than the first.
class VorbisReader
{
public:
    // Gives the file's next bytes, fewer than asked for at its end.
    using File = std::function<size_t(char* to, size_t most)>;

    static File InMemory(std::string_view bytes); // The bytes must outlast the reader.

    explicit VorbisReader(File file); // Throws if it is no such file.
    ~VorbisReader() { ov_clear(&_vorbis); }
    VorbisReader(const VorbisReader&) = delete;

    // The next samples: those of so many seconds, fewer at the end, and none after it.
    Samples Read(float seconds);

private:
    static size_t TakeBytes(void* to, size_t size, size_t count, void* self);

    bool IsAsBegun();

    File _file;
    OggVorbis_File _vorbis;
    int _channels = 0;
    int _rate = 0;
};
}
