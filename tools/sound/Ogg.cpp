/*
 * Sets the level of stereo samples and writes them as Ogg Vorbis. SetPeak scales to the loudest
 * point, while SetLoudness scales to the mean and holds down the peaks by turns. WriteOgg feeds an
 * Encoder in chunks; samples become blocks, then packets, then pages, which go straight to the
 * file. The headers leave in the Encoder's constructor, and an Add with a count of 0 has to be the
 * last call.
 */
#include "Ogg.h"

#include <algorithm>
#include <cmath>
#include <cstring>
#include <fstream>
#include <stdexcept>
#include <vorbis/vorbisenc.h>

namespace sound
{
namespace
{
// On the encoder's own scale, which ends at 1 for the best and largest.
constexpr float QUALITY = 0.2f;
constexpr size_t CHUNK = 4096;

// The encoder's states, torn down in reverse order.
class Encoder
{
public:
    explicit Encoder(std::ostream& out) : _out(out)
    {
        // The order matters: each state is built on the ones before it.
        vorbis_info_init(&_info);
        if (vorbis_encode_init_vbr(&_info, 2, RATE, QUALITY))
            throw std::runtime_error("the Vorbis encoder refuses its settings");
        vorbis_comment_init(&_comment);
        vorbis_analysis_init(&_analysis, &_info);
        vorbis_block_init(&_analysis, &_block);
        ogg_stream_init(&_stream, 1);

        ogg_packet header, comment, code;
        vorbis_analysis_headerout(&_analysis, &_comment, &header, &comment, &code);
        for (ogg_packet* packet : {&header, &comment, &code})
            ogg_stream_packetin(&_stream, packet);
        ogg_page page;
        // Flushing forces the headers out even if the page is not full, because the sound has to
        // begin on a new page.
        while (ogg_stream_flush(&_stream, &page))
            Write(page);
    }

    ~Encoder()
    {
        ogg_stream_clear(&_stream);
        vorbis_block_clear(&_block);
        vorbis_dsp_clear(&_analysis);
        vorbis_comment_clear(&_comment);
        vorbis_info_clear(&_info);
    }

    // A count of 0 ends the stream.
    void Add(const float* left, const float* right, size_t count)
    {
        if (count)
        {
            // The buffer belongs to the encoder; vorbis_analysis_wrote then tells how much of it
            // was filled.
            float** buffer = vorbis_analysis_buffer(&_analysis, int(count));
            std::copy_n(left, count, buffer[0]);
            std::copy_n(right, count, buffer[1]);
        }
        vorbis_analysis_wrote(&_analysis, int(count));
        // The encoder keeps samples until they fill a block, so one call may give no block or
        // several. After a count of 0 it hands out the rest.
        while (vorbis_analysis_blockout(&_analysis, &_block) == 1)
        {
            vorbis_analysis(&_block, nullptr);
            vorbis_bitrate_addblock(&_block);
            ogg_packet packet;
            while (vorbis_bitrate_flushpacket(&_analysis, &packet))
                ogg_stream_packetin(&_stream, &packet);
            ogg_page page;
            // Gives only pages that are full enough, and the last one at the end of the stream.
            while (ogg_stream_pageout(&_stream, &page))
                Write(page);
        }
    }

private:
    void Write(const ogg_page& page)
    {
        _out.write(reinterpret_cast<const char*>(page.header), page.header_len);
        _out.write(reinterpret_cast<const char*>(page.body), page.body_len);
    }

    std::ostream& _out;
    // These states point to one another, so an Encoder has to stay where it was built.
    vorbis_info _info;
    vorbis_comment _comment;
    vorbis_dsp_state _analysis;
    vorbis_block _block;
    ogg_stream_state _stream;
};

float Peak(const Samples& samples)
{
    float peak = 0;
    for (const std::vector<float>* channel : {&samples.left, &samples.right})
    {
        for (float sample : *channel)
            peak = std::max(peak, std::abs(sample));
    }
    // Also keeps SetPeak from dividing by 0, for samples that are empty as well as silent.
    if (peak < 0.0001f)
        throw std::runtime_error("there is nothing to hear");
    return peak;
}

// The root of the mean square over both channels: a single point of 0.3 and 0.4 gives the root of
// 0.25 / 2, about 0.35.
float Mean(const Samples& samples)
{
    double sum = 0;
    for (size_t i = 0; i < samples.left.size(); ++i)
        sum += samples.left[i] * samples.left[i] + samples.right[i] * samples.right[i];
    return float(std::sqrt(sum / double(2 * samples.left.size())));
}

void Scale(Samples& samples, float factor)
{
    for (std::vector<float>* channel : {&samples.left, &samples.right})
    {
        for (float& sample : *channel)
            sample *= factor;
    }
}

// Turns the loudness down around each point above the highest, softly and across the seam of a loop.
void HoldDown(Samples& samples, float highest)
{
    // 882 samples, or 20 ms.
    constexpr size_t REACH = RATE / 50; // The reach to each side.
    const size_t length = samples.left.size();
    std::vector<float> factors(length, 1);
    for (size_t i = 0; i < length; ++i)
    {
        // Both channels share one factor, so a loud point on one side does not shift the sound to
        // the other.
        const float peak = std::max(std::abs(samples.left[i]), std::abs(samples.right[i]));
        for (size_t near = 0; peak > highest && near <= 2 * REACH; ++near)
        {
            // Adding the length first keeps the unsigned index from falling below 0. In a loop of
            // 10000 samples, the reach of point 0 begins at 9118.
            float& factor = factors[(i + length + near - REACH) % length];
            // A peak of 0.8 under a highest of 0.5 asks for 0.625. Where stretches overlap, the
            // smallest factor wins.
            factor = std::min(factor, highest / peak);
        }
    }

    // The mean of a stretch in which every factor does for its middle does for it too.
    double sum = 0;
    for (size_t near = 0; near <= 2 * REACH; ++near)
        sum += factors[(length + near - REACH) % length];
    for (size_t i = 0; i < length; ++i)
    {
        const float factor = float(sum / (2 * REACH + 1));
        samples.left[i] *= factor;
        samples.right[i] *= factor;
        // Moves the stretch on by one: the next factor comes in and the oldest goes out, which
        // saves adding up 1765 factors for each sample.
        sum += factors[(i + REACH + 1) % length] - factors[(i + length - REACH) % length];
    }
}
}

void SetPeak(Samples& samples, float level)
{
    Scale(samples, level / Peak(samples));
}

void SetLoudness(Samples& samples, float mean, float highest)
{
    // Holding the peaks down takes a little off the mean, which the next round makes good.
    for (int round = 0; round < 4; ++round)
    {
        // Holding down comes last in each round, so at the end the highest point is kept and the
        // mean may be a little short.
        Scale(samples, mean / Mean(samples));
        HoldDown(samples, highest);
    }
}

void WriteOgg(const Samples& samples, const std::filesystem::path& file)
{
    std::filesystem::create_directories(file.parent_path());
    std::ofstream out(file, std::ios::binary);
    Encoder encoder(out);
    // 10000 samples go in as 4096, 4096 and 1808.
    for (size_t at = 0; at < samples.left.size(); at += CHUNK)
        encoder.Add(&samples.left[at], &samples.right[at], std::min(CHUNK, samples.left.size() - at));
    encoder.Add(nullptr, nullptr, 0);
    // A stream that has failed stays failed, so this one test also covers the opening and all the
    // writes before.
    if (!out.flush())
        throw std::runtime_error("cannot write " + file.string());
}
}
