/*
 * Turns a film's frames and its finished sound file into the bytes of one Ogg file. MakeReel
 * shoots and encodes the frames in stretches, each on a thread with an Encoder of its own, and
 * joins their packets in order. PicturePages wraps those packets in Ogg pages, and AddSoundPages
 * takes the sound apart into the pages it has. Sorting by time then weaves the pages of both
 * streams together.
 */
#include "Reel.h"

#include "tools/sound/Ogg.h"

#include <SDL.h>
#include <theora/theoraenc.h>

#include <algorithm>
#include <future>

namespace film
{
namespace
{
constexpr int STRETCH = 48;  // So many frames begin with a whole picture, and can be encoded apart.
constexpr int BLOCK = 16;    // Theora's frames are whole blocks.
constexpr int STREAM = 2;    // The number of the film's stream. The sound's is 1.
// The frames since a whole picture must stay below 1 << 6 = 64. Each stretch starts with one, so
// they reach 47 at most.
constexpr int KEY_SHIFT = 6; // So many bits of a position count the frames since a whole picture.

using Packets = std::vector<std::string>;

// Copies the bytes, for libogg and libtheora may use their memory again at the next call.
std::string TextOf(const unsigned char* bytes, long size)
{
    return {reinterpret_cast<const char*>(bytes), static_cast<size_t>(size)};
}

int InBlocks(int pixels)
{
    return (pixels + BLOCK - 1) / BLOCK * BLOCK;
}

class Encoder
{
public:
    explicit Encoder(const ReelFormat& format)
    {
        th_info info;
        th_info_init(&info);
        info.pic_width = format.width;
        info.pic_height = format.height;
        info.frame_width = InBlocks(format.width);
        info.frame_height = InBlocks(format.height);
        info.fps_numerator = format.rate;
        info.fps_denominator = info.aspect_numerator = info.aspect_denominator = 1;
        info.pixel_fmt = TH_PF_420;
        info.quality = format.quality;
        info.keyframe_granule_shift = KEY_SHIFT;
        _encoder.reset(th_encode_alloc(&info));
        if (!_encoder)
            throw std::runtime_error("the Theora encoder refuses its settings");

        th_comment comment;
        th_comment_init(&comment);
        // The headers must all be taken before the first picture goes in.
        for (ogg_packet packet; th_encode_flushheader(_encoder.get(), &comment, &packet) > 0;)
            headers.push_back(TextOf(packet.packet, packet.bytes));
        th_comment_clear(&comment);
    }

    std::string Encode(const Pixels& shot)
    {
        const int width = InBlocks(shot.width), height = InBlocks(shot.height), area = width * height;
        std::vector<uint32_t> padded(area);
        for (int y = 0; y < shot.height; ++y)
            std::copy_n(shot.values.begin() + y * shot.width, shot.width, padded.begin() + y * width);
        // A full plane of brightness is followed by two colour planes of a quarter each: at 112 by
        // 64, area is 7168 and the planes start at 0, 7168 and 8960.
        std::vector<uint8_t> colors(area * 3 / 2);
        SDL_ConvertPixels(width, height, SDL_PIXELFORMAT_ARGB8888, padded.data(), width * 4,
                          SDL_PIXELFORMAT_IYUV, colors.data(), width);
        th_ycbcr_buffer planes{{width, height, width, colors.data()},
                               {width / 2, height / 2, width / 2, colors.data() + area},
                               {width / 2, height / 2, width / 2, colors.data() + area + area / 4}};
        ogg_packet packet;
        if (th_encode_ycbcr_in(_encoder.get(), planes) ||
            th_encode_packetout(_encoder.get(), 0, &packet) <= 0)
            throw std::runtime_error("the Theora encoder refuses a picture");
        return TextOf(packet.packet, packet.bytes);
    }

    Packets headers;

private:
    std::unique_ptr<th_enc_ctx, decltype(&th_encode_free)> _encoder{nullptr, th_encode_free};
};

// Pages stand in the file by their times. First pages come before all other headers.
struct Page
{
    static constexpr double FIRST = -2;
    static constexpr double HEADER = -1;

    Page(const ogg_page& page, double seconds)
        : time(ogg_page_bos(&page) ? FIRST : seconds),
          bytes(TextOf(page.header, page.header_len) + TextOf(page.body, page.body_len))
    {
    }

    double time;
    std::string bytes;
};

// Each packet ends a page.
std::vector<Page> PicturePages(const Packets& headers, const Packets& frames, int rate)
{
    std::vector<Page> pages;
    ogg_stream_state stream;
    ogg_stream_init(&stream, STREAM);
    int64_t count = 0, whole = 0;
    const auto add = [&](const std::string& bytes, double time)
    {
        ogg_packet packet{};
        packet.packet = reinterpret_cast<unsigned char*>(const_cast<char*>(bytes.data()));
        packet.bytes = static_cast<long>(bytes.size());
        // Compares addresses, so add must get the element of frames itself and no copy.
        packet.e_o_s = &bytes == &frames.back();
        whole = th_packet_iskeyframe(&packet) == 1 ? count : whole;
        // If frame 49 is the last whole one, frame 50 has the position (49 << 6) + 1 = 3137.
        // Headers aren't whole pictures and stay at 0.
        packet.granulepos = (whole << KEY_SHIFT) + count - whole;
        ogg_stream_packetin(&stream, &packet);
        for (ogg_page page; ogg_stream_flush(&stream, &page);)
            pages.emplace_back(page, time);
    };
    for (const std::string& header : headers)
        add(header, Page::HEADER);
    // A frame's time is its end, as with the sound: at 25 frames a second the first has 0.04.
    for (const std::string& frame : frames)
        add(frame, static_cast<double>(++count) / rate);
    ogg_stream_clear(&stream);
    return pages;
}

void AddSoundPages(std::string_view file, std::vector<Page>& pages)
{
    ogg_sync_state sync;
    ogg_sync_init(&sync);
    std::ranges::copy(file, ogg_sync_buffer(&sync, static_cast<long>(file.size())));
    ogg_sync_wrote(&sync, static_cast<long>(file.size()));
    double time = Page::HEADER;
    for (ogg_page page; ogg_sync_pageout(&sync, &page) > 0;)
    {
        // Header pages have position 0 and keep the time HEADER; a page on which no packet ends
        // has -1 and keeps the time of the one before.
        if (const int64_t sample = ogg_page_granulepos(&page); sample > 0)
            time = static_cast<double>(sample) / sound::RATE;
        pages.emplace_back(page, time);
    }
    ogg_sync_clear(&sync);
}
}

std::string MakeReel(const ReelFormat& format, const std::function<Pixels(int)>& shoot,
                     std::string_view sound)
{
    SDL_SetYUVConversionMode(SDL_YUV_CONVERSION_BT601);
    // Runs on several threads at once, so shoot must bear that.
    const auto encodeFrom = [&](int first)
    {
        Encoder encoder(format);
        Packets frames;
        for (int frame = first; frame < std::min(first + STRETCH, format.frames); ++frame)
            frames.push_back(encoder.Encode(shoot(frame)));
        return frames;
    };
    std::vector<std::future<Packets>> stretches;
    for (int first = 0; first < format.frames; first += STRETCH)
        stretches.push_back(std::async(std::launch::async, encodeFrom, first));
    Packets frames;
    // Waits for each stretch in turn, which keeps the frames in order, and throws again what was
    // thrown in its thread.
    for (std::future<Packets>& stretch : stretches)
        std::ranges::move(stretch.get(), std::back_inserter(frames));

    // These headers fit the packets of the other encoders, as all are set up from the same format.
    std::vector<Page> pages = PicturePages(Encoder(format).headers, frames, format.rate);
    AddSoundPages(sound, pages);
    // Must be stable: a long packet may fill several pages of the same time, which have to keep
    // their order.
    std::ranges::stable_sort(pages, {}, &Page::time);
    std::string reel;
    for (const Page& page : pages)
        reel += page.bytes;
    return reel;
}
}
