/*
 * Renders sounds from written recipes and measures the samples, then checks loudness, Ogg files
 * and MIDI files. Pitch is measured by counting periods, so a stretch of known length has to be
 * rendered or cut out first. The tests that need a file write it to the temporary folder, hand its
 * path to the tool and remove it at the end.
 */
#include "tools/music/Midi.h"
#include "tools/sound/Recipe.h"

#include <cmath>
#include <fstream>
#include <gtest/gtest.h>
#include <sstream>
#include <vorbis/vorbisfile.h>

namespace
{
sound::Samples Render(const std::string& recipe)
{
    std::istringstream text(recipe);
    return sound::Render(text);
}

// Counts how often the left channel rises through zero.
int Periods(const sound::Samples& samples)
{
    int count = 0;
    // A sample of exactly zero counts as risen, so a period that passes through it counts once. A
    // wave that starts at zero has no rise there, which is one reason why the tests allow a
    // difference of 1.
    for (size_t i = 1; i < samples.left.size(); ++i)
        count += samples.left[i - 1] < 0 && samples.left[i] >= 0;
    return count;
}

TEST(Recipe, PitchIsGivenInHertzOrAsANote)
{
    // The sound lasts one second, so the periods counted are the hertz. C#5 lies four semitones
    // above A4: 440 times 2 to the power of 4/12 is about 554.
    EXPECT_NEAR(Periods(Render("sine for 1 pitch 440 fall 0")), 440, 1);
    EXPECT_NEAR(Periods(Render("sine for 1 pitch A4 fall 0")), 440, 1);
    EXPECT_NEAR(Periods(Render("sine for 1 pitch C#5 fall 0")), 554, 1);
}

TEST(Recipe, InstrumentsPlayInTuneAndWithoutDelay)
{
    sound::Samples note = Render("celesta for 0.5 pitch A4\nlevel 1");
    const auto heard = std::ranges::find_if(note.left, [](float sample) { return sample > 0.1f; });
    // The note has to be heard within 5 milliseconds. If no sample is loud enough, the search ends
    // at the end of the note and this fails as well.
    EXPECT_LT(heard - note.left.begin(), sound::RATE / 200);

    note.left.erase(note.left.begin(), note.left.begin() + sound::RATE / 10); // the stroke
    // A quarter of a second is left, and 440 hertz make 110 periods in it. The note lasts 0.5
    // seconds, so after losing 0.1 it is still long enough not to be filled up with silence.
    note.left.resize(sound::RATE / 4);
    EXPECT_NEAR(Periods(note), 110, 1);
}

TEST(Recipe, TheLoudestPointIsTheLevel)
{
    // The level holds for the mix of all lines with the room added, and not for one sound. What
    // follows the two dashes is a remark.
    const sound::Samples samples = Render("noise\nsine at 0.1\nroom 0.4\nlevel 0.3 -- quiet");
    float peak = 0;
    for (size_t i = 0; i < samples.left.size(); ++i)
        peak = std::max({peak, std::abs(samples.left[i]), std::abs(samples.right[i])});
    EXPECT_NEAR(peak, 0.3, 0.001);
}

TEST(Recipe, FaultsNameTheirLine)
{
    // The first line is good in each of these, so the number shows that the fault's own line is
    // named. The faults are an unknown sound, an unknown word, a missing value and a value that is
    // no number.
    for (const char* fault :
         {"sine\nsin for 1", "sine\nsine loud 1", "sine\nsine for", "sine\nsine for much"})
    {
        try
        {
            Render(fault);
            // Reached only if Render accepts the fault.
            ADD_FAILURE() << fault;
        }
        catch (const std::exception& error)
        {
            EXPECT_EQ(std::string(error.what()).substr(0, 7), "line 2:") << fault;
        }
    }
    EXPECT_THROW(Render("-- nothing at all"), std::runtime_error);
}

TEST(Ogg, ALoudTuneKeepsItsMeanWhileItsPeaksAreHeldDownAlsoAtTheSeam)
{
    sound::Samples samples;
    // A loud beginning and one lone peak in a tune that is otherwise ten times quieter: raising
    // the mean to 0.2 would push these peaks above 0.5 unless they are held down.
    for (int i = 0; i < sound::RATE; ++i)
        samples.left.push_back(std::sin(float(i) * 0.05f) * (i < 500 || i == 20000 ? 1 : 0.1f));
    samples.right = samples.left;
    // SetLoudness changes the samples in place, and the gain below is found by comparing with this
    // copy.
    const sound::Samples before = samples;
    sound::SetLoudness(samples, 0.2f, 0.5f);

    double sum = 0;
    for (float sample : samples.left)
    {
        EXPECT_LE(std::abs(sample), 0.5001f);
        sum += sample * sample;
    }
    // The mean is the root of the mean square, over one second and thus RATE samples.
    EXPECT_NEAR(std::sqrt(sum / sound::RATE), 0.2, 0.01);
    // In a loop the last sample is followed by the first, so the gain has to be nearly the same at
    // both ends or the seam would be heard. Sample 1 is taken because sample 0 is the sine of 0
    // and can't be divided by.
    EXPECT_NEAR(samples.left.back() / before.left.back(), samples.left[1] / before.left[1], 0.02);
}

TEST(Ogg, ALoopKeepsItsLengthToTheSample)
{
    const std::filesystem::path file = std::filesystem::path(testing::TempDir()) / "loop.ogg";
    sound::Samples samples;
    // An odd length, which can't be a whole number of the encoder's blocks; the file has to record
    // where the last one is cut.
    for (int i = 0; i < 54321; ++i)
        samples.left.push_back(std::sin(float(i) * 0.05f) * 0.5f);
    samples.right = samples.left;
    sound::WriteOgg(samples, file);

    OggVorbis_File stream;
    ASSERT_EQ(ov_fopen(file.c_str(), &stream), 0);
    EXPECT_EQ(ov_pcm_total(&stream, -1), 54321);
    // Closes the file too, so it comes before the removal.
    ov_clear(&stream);
    std::filesystem::remove(file);
}

TEST(Music, ALoopIsAsLongAsItsWholeBars)
{
    // 96 ticks to a quarter, 120 quarters a minute, 3/4; the track ends a little after its second bar.
    const std::string track("\x00\xff\x51\x03\x07\xa1\x20\x00\xff\x58\x04\x03\x02\x18\x08"
                            "\x00\x90\x3c\x40\x84\x40\x3c\x00\x05\xff\x2f\x00",
                            27);
    const std::filesystem::path file = std::filesystem::path(testing::TempDir()) / "waltz.mid";
    std::ofstream(file, std::ios::binary)
        << std::string("MThd\0\0\0\6\0\1\0\1\0\x60MTrk\0\0\0\x1b", 22) << track;
    // A quarter lasts half a second and a bar of three lasts 1.5, so two bars make 3 seconds. The
    // little that the track runs on doesn't count.
    EXPECT_DOUBLE_EQ(music::LoopLength(file), 3.0);
    std::filesystem::remove(file);
}

TEST(Music, AMelodysVolumeCountsOnlyWhereItPlays)
{
    using namespace std::string_literals;
    // The second track plays on channel 1, and repeats what the first says of channel 0, twice.
    const std::string head = "MThd\0\0\0\6\0\1\0\2\0\x60"s;
    const std::string melody = "MTrk\0\0\0\x08\0\xb0\x07\x3b\0\x90\x3c\x40"s;
    // Builds the second track with the given byte in both places where it speaks of channel 0. The
    // literals end in s because they contain zero bytes, which have to stay in the text.
    const auto chords = [](const std::string& volume)
    { return "MTrk\0\0\0\x0f\0\xb0"s + volume + "\x3b\0"s + volume + "\x6e\0\xb1\x07\x50\0\x91\x3c\x40"s; };
    const std::filesystem::path file = std::filesystem::path(testing::TempDir()) / "chords.mid";
    std::ofstream(file, std::ios::binary) << head + melody + chords("\x07");
    music::DropStrayVolumes(file);
    std::ifstream played(file, std::ios::binary);
    // Both stray changes get another number and stay where they are, so the file keeps its length.
    // The melody's own volume and that of channel 1 are untouched.
    EXPECT_EQ(std::string(std::istreambuf_iterator<char>(played), {}), head + melody + chords("\x77"));
    std::filesystem::remove(file);
}
}
