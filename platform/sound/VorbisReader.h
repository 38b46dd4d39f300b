#pragma once

#include "platform/sound/AudioClip.h"

#include <vorbis/vorbisfile.h>

namespace platform
{
// Unpacks an Ogg Vorbis file in memory from its start to its end. The file must outlast it.
class VorbisReader
{
public:
    explicit VorbisReader(std::string_view file); // throws if it is no such file
    ~VorbisReader() { ov_clear(&_vorbis); }
    VorbisReader(const VorbisReader&) = delete;

    // The next samples: those of so many seconds, fewer at the end, and none after it.
    Samples Read(float seconds);

private:
    static size_t TakeBytes(void* to, size_t size, size_t count, void* self);

    std::string_view _unread;
    OggVorbis_File _vorbis;
};
}
