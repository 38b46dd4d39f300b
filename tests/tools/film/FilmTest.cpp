/*
 * Makes a short film from sources written to disk, decodes it again and compares single pixels
 * with what the script describes. Make runs the whole way: script and props are read, Shoot draws
 * the frames, MakeReel packs them, and the decoder opens the result. The constructor writes good
 * sources anew for each test, so a test may spoil a file before it calls Make.
 */
#include "platform/data/Files.h"
#include "platform/video/VideoDecoder.h"
#include "tools/film/Reel.h"
#include "tools/film/Shot.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

using platform::Files::Write;
using testing::HasSubstr;
using testing::ThrowsMessage;

namespace
{
// A red square crosses the upper half in three seconds; in its last second a blue scene fades in.
class FilmTest : public testing::Test
{
protected:
    FilmTest()
    {
        // The square is white so that the slots can tint it: both scenes use this one sprite, in
        // red and in blue.
        Write(folder + "props.svg", R"(<svg xmlns="http://www.w3.org/2000/svg" data-scale="1">
            <rect id="square" data-frame="0 0 200 200" width="200" height="200" fill="#fff"/></svg>)");
        Write(folder + "red.skeleton",
              R"({bones: {root: {at: [0, 200]}}, slots: {a: {bone: root, sprite: square, color: "#ff0000"}},
            clips: {play: {tracks: {"root.x": [[0, -240], [3, 240, LINEAR]]}}}})");
        // Nine times 200 units is 1800, far more than the picture shows, so blue fills the whole
        // frame.
        Write(folder + "blue.skeleton",
              R"({bones: {root: {scale: 9}}, slots: {a: {bone: root, sprite: square, color: "#0000ff"}},
            clips: {play: {length: 2}}})");
        // Three seconds and two, which overlap by the fade of one, make four seconds. At 20 frames
        // a second that is the 80 frames expected below.
        Write(folder + "a.film",
              "{size: [72, 90], rate: 20, scenes: [{skeleton: red}, {skeleton: blue, fade: 1}]}");
    }

    platform::VideoDecoder Make() const
    {
        const film::Script script = film::Script::Read(folder + "a.film");
        const film::Props props(script, folder, folder);
        // The script and the props are held by reference, so they have to live until MakeReel is
        // done with the frames.
        const auto shoot = [&](int frame) { return film::Shoot(script, props, frame); };
        return platform::VideoDecoder(platform::VideoFile::Read(film::MakeReel(script.Format(), shoot, "")));
    }

    const std::string folder = testing::TempDir() + "film/";
};
}

TEST_F(FilmTest, ThePlayerShowsWhatTheScriptSays)
{
    platform::VideoDecoder film = Make();
    ASSERT_EQ(film.FrameCount(), 80);
    EXPECT_EQ(film.FrameRate(), 20);

    // Ten units are one pixel here: the square starts at x 36 - 24 = 12 and passes 36 in frame 30.
    // Frame 50 is 2.5 seconds in, where the square is at 52 and the fade is half done, so blue
    // alone gives 128 and red beneath it gives 128, 0, 128. The frames are out of order on purpose
    // of the check: after 79 the decoder has to go back.
    const struct
    {
        int frame, x, y;
        std::array<int, 3> color;
    } SPOTS[]{
        {0, 12, 25, {255, 0, 0}},    {0, 12, 65, {0, 0, 0}},    {30, 36, 25, {255, 0, 0}},
        {30, 12, 25, {0, 0, 0}},     {79, 70, 88, {0, 0, 255}}, {50, 12, 65, {0, 0, 128}},
        {50, 52, 25, {128, 0, 128}}, {0, 36, 25, {0, 0, 0}},
    };
    for (const auto& [frame, x, y, color] : SPOTS)
    {
        const platform::Image image = film.Frame(frame);
        // Colours may be off by 12, since a decoded picture needn't match the drawn one exactly.
        for (int part = 0; part < 3; ++part)
            EXPECT_NEAR(image.At(x, y)[part], color[part], 12)
                << "frame " << frame << " at " << x << ", " << y;
    }
}

TEST_F(FilmTest, FaultsInTheSourcesAreNamed)
{
    Write(folder + "blue.skeleton",
          "{bones: {root: {}}, slots: {a: {bone: root, sprite: circle}}, clips: {play: {length: 2}}}");
    EXPECT_THAT([&] { Make(); }, ThrowsMessage<std::runtime_error>(HasSubstr("no sprite circle")));
    // The scene looks for the clip play, and here the skeleton has only idle.
    Write(folder + "blue.skeleton", "{clips: {idle: {length: 2}}}");
    EXPECT_THAT([&] { Make(); }, ThrowsMessage<std::runtime_error>(HasSubstr("blue.skeleton has no clip")));
}
