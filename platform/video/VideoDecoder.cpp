/*
 * Turns the packets of a Theora stream into RGBA images, asked for by number. The constructor
 * feeds the headers to libtheora and opens the decoder; Frame then decodes from the earliest
 * packet needed up to the wanted one, and LastDecoded cuts out the visible part and converts it.
 * Most frames only describe changes to earlier ones, so packets must go in by their order, and
 * `_decoded` remembers how far the decoder has come.
 */
#include "platform/video/VideoDecoder.h"

#include <SDL.h>
#include <theora/theoradec.h>

#include <algorithm>
#include <stdexcept>

namespace platform
{
namespace
{
constexpr unsigned LONGEST_SIDE = 4096;

// The packet only borrows the bytes, so the string must outlive it. The cast is needed because
// libogg's field isn't const; a granule position of -1 means unknown.
ogg_packet PacketOf(const std::string& bytes)
{
    ogg_packet packet{};
    packet.packet = reinterpret_cast<unsigned char*>(const_cast<char*>(bytes.data()));
    packet.bytes = static_cast<long>(bytes.size());
    packet.granulepos = -1;
    return packet;
}

bool IsPlayable(const th_info& info)
{
    // The lowest bit of the combined value is set if either side is odd: 640 | 361 is odd, so that
    // size is refused. Halved colour planes would not come out even.
    const bool isEven = (info.pic_width | info.pic_height) % 2 == 0;
    return info.pixel_fmt == TH_PF_420 && isEven && Image::IsSound(info.pic_width, info.pic_height) &&
           info.frame_width <= LONGEST_SIDE && info.frame_height <= LONGEST_SIDE;
}

// Adds that part of the plane, unless it reaches beyond.
bool Append(const th_img_plane& plane, int left, int top, int width, int height, std::vector<uint8_t>& to)
{
    if (left < 0 || top < 0 || left > plane.width - width || top > plane.height - height)
        return false;
    // Rows lie `stride` bytes apart, which can differ from the plane's width, so they are copied
    // one by one.
    const uint8_t* row = plane.data + static_cast<ptrdiff_t>(top) * plane.stride + left;
    for (; height > 0; --height, row += plane.stride)
        to.insert(to.end(), row, row + width);
    return true;
}
}

struct VideoDecoder::Theora
{
    th_info info;
    th_comment comment;
    th_setup_info* setup = nullptr;
    th_dec_ctx* decoder = nullptr;

    Theora()
    {
        th_info_init(&info);
        th_comment_init(&comment);
    }
    ~Theora()
    {
        // Both free functions accept null, which they get if the constructor throws before there
        // is a setup or a decoder.
        th_decode_free(decoder);
        th_setup_free(setup);
        th_comment_clear(&comment);
        th_info_clear(&info);
    }
    Theora(const Theora&) = delete;
};

VideoDecoder::VideoDecoder(VideoFile file)
    : _theora(std::make_unique<Theora>()), _frames(std::move(file.frames))
{
    for (const std::string& header : file.headers)
    {
        ogg_packet packet = PacketOf(header);
        // libtheora takes the first header only if it is marked as the beginning of the stream.
        packet.b_o_s = &header == &file.headers.front();
        if (th_decode_headerin(&_theora->info, &_theora->comment, &_theora->setup, &packet) <= 0)
            throw std::runtime_error("a Theora header is damaged");
    }
    if (IsPlayable(_theora->info))
        _theora->decoder = th_decode_alloc(&_theora->info, _theora->setup);
    if (!_theora->decoder)
        throw std::runtime_error("only 4:2:0 pictures with even sides of up to 4096 pixels are played");
}

VideoDecoder::~VideoDecoder() = default;

double VideoDecoder::FrameRate() const
{
    return static_cast<double>(_theora->info.fps_numerator) / _theora->info.fps_denominator;
}

Image VideoDecoder::Frame(int number)
{
    number = std::clamp(number, 0, FrameCount() - 1);
    for (int next = FirstNeededFor(number); next <= number; ++next)
    {
        // A packet that repeats the last picture returns TH_DUPFRAME instead of 0, which leaves
        // `_hasPicture` as it was.
        const ogg_packet packet = PacketOf(_frames[next]);
        // A damaged one leaves the last picture, if there was any.
        _hasPicture |= th_decode_packetin(_theora->decoder, &packet, nullptr) == 0;
    }
    _decoded = number;
    return _hasPicture ? LastDecoded() : Image();
}

// Goes back to a key frame or to the one after the last decoded, whichever comes first. After 5,
// asking for 8 gives 6, unless 7 or 8 is a key frame; asking for 5 again gives 6, so Frame's loop
// doesn't run.
int VideoDecoder::FirstNeededFor(int number) const
{
    if (number == _decoded)
        return number + 1;
    for (; number > 0 && number != _decoded + 1; --number)
    {
        ogg_packet packet = PacketOf(_frames[number]);
        if (th_packet_iskeyframe(&packet) == 1)
            break;
    }
    return number;
}

Image VideoDecoder::LastDecoded() const
{
    th_ycbcr_buffer planes{};
    if (th_decode_ycbcr_out(_theora->decoder, planes) != 0 || !planes[0].data)
        return {};

    const th_info& info = _theora->info;
    Image image(static_cast<int>(info.pic_width), static_cast<int>(info.pic_height));
    std::vector<uint8_t> packed;
    packed.reserve(image.pixels.size() / 2);
    // The planes come as Y, Cb, Cr, which is the order of IYUV, and are packed without gaps, as
    // the pitch given to SDL below says.
    for (const th_img_plane& plane : planes)
    {
        const int step = &plane == planes ? 1 : 2; // Colours have half the resolution.
        if (!Append(plane, static_cast<int>(info.pic_x) / step, static_cast<int>(info.pic_y) / step,
                    image.width / step, image.height / step, packed))
            return {};
    }
    // SDL keeps this mode for the whole program, so it is put back after the conversion.
    const SDL_YUV_CONVERSION_MODE ofPictures = SDL_GetYUVConversionMode();
    SDL_SetYUVConversionMode(SDL_YUV_CONVERSION_BT601);
    SDL_ConvertPixels(image.width, image.height, SDL_PIXELFORMAT_IYUV, packed.data(), image.width,
                      SDL_PIXELFORMAT_RGBA32, image.pixels.data(), image.width * 4);
    SDL_SetYUVConversionMode(ofPictures);
    return image;
}
}
