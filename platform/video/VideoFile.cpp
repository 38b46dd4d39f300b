/*
 * Takes an Ogg file apart in memory. Splitter hands all bytes to libogg, gets them back page by
 * page and sorts these by stream: sound pages are kept whole, while picture pages are broken up
 * into packets, first headers, then frames. Only the first Theora and the first Vorbis stream
 * count; pages of others are dropped.
 */
#include "platform/video/VideoFile.h"

#include <ogg/ogg.h>

#include <algorithm>
#include <optional>
#include <stdexcept>

namespace platform
{
namespace
{
constexpr std::string_view THEORA = "\x80theora";
constexpr std::string_view VORBIS = "\x01vorbis";
constexpr size_t THEORA_HEADERS = 3;
constexpr size_t MOST_FRAMES = 100'000; // An hour. An empty one takes a single byte of the file.

std::string_view TextOf(const unsigned char* bytes, long size)
{
    return {reinterpret_cast<const char*>(bytes), static_cast<size_t>(size)};
}

// A stream's first page starts with its first packet, whose opening bytes name the codec.
bool Begins(const ogg_page& page, std::string_view codec)
{
    return ogg_page_bos(&page) && TextOf(page.body, page.body_len).starts_with(codec);
}

// Sorts the pages of a file into its first stream of each kind.
class Splitter
{
public:
    Splitter()
    {
        ogg_sync_init(&_sync);
        ogg_stream_init(&_pictures, 0);
    }
    ~Splitter()
    {
        ogg_stream_clear(&_pictures);
        ogg_sync_clear(&_sync);
    }
    Splitter(const Splitter&) = delete;

    VideoFile Split(std::string_view bytes)
    {
        const long size = static_cast<long>(bytes.size());
        char* room = ogg_sync_buffer(&_sync, size);
        if (!room)
            throw std::bad_alloc();
        std::ranges::copy(bytes, room);
        ogg_sync_wrote(&_sync, size);
        ogg_page page;
        // All bytes are in already, so 0, which asks for more, means the end.
        while (const int found = ogg_sync_pageout(&_sync, &page))
        {
            if (found > 0) // Else damaged bytes were passed over.
                Take(page);
        }
        // Moves the result out, so a Splitter serves for one file.
        return std::move(_file);
    }

private:
    void Take(ogg_page& page)
    {
        const int stream = ogg_page_serialno(&page);
        if (!_pictureStream && Begins(page, THEORA))
        {
            _pictureStream = stream;
            // It was set up with serial number 0, and libogg refuses pages with another number
            // than the stream's.
            ogg_stream_reset_serialno(&_pictures, stream);
        }
        if (!_soundStream && Begins(page, VORBIS))
            _soundStream = stream;

        // An empty optional equals no number, so a stream not found yet matches nothing. Headers
        // are kept too, as `sound` has to remain a readable Ogg file.
        if (stream == _soundStream)
            _file.sound.append(TextOf(page.header, page.header_len)).append(TextOf(page.body, page.body_len));
        else if (stream == _pictureStream)
            TakePackets(page);
    }

    void TakePackets(ogg_page& page)
    {
        ogg_stream_pagein(&_pictures, &page);
        ogg_packet packet;
        // A packet may go on in the next page; then this gives 0, and the rest follows with a
        // later call. A negative result marks a gap.
        while (const int found = ogg_stream_packetout(&_pictures, &packet))
        {
            auto& list = _file.headers.size() < THEORA_HEADERS ? _file.headers : _file.frames;
            // The bytes are copied because libogg reuses its memory for later pages.
            if (found > 0 && list.size() < MOST_FRAMES)
                list.emplace_back(TextOf(packet.packet, packet.bytes));
        }
    }

    ogg_sync_state _sync;
    ogg_stream_state _pictures;
    std::optional<int> _pictureStream;
    std::optional<int> _soundStream;
    VideoFile _file;
};
}

VideoFile VideoFile::Read(std::string_view bytes)
{
    VideoFile file = Splitter().Split(bytes);
    if (file.frames.empty())
        throw std::runtime_error("not an Ogg Theora file");
    return file;
}
}
