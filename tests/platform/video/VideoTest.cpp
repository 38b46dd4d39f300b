/*
 * Plays a film in simulated time and checks the state, the sound and the picture of its players.
 * Prepared makes a new player and runs frames until it has finished preparing, and all players of
 * a test add to the same count of ends. Where a picture is checked, the test works out from the
 * time played and the frame rate which frame is due, decodes it separately and compares the
 * pixels.
 */
#include "platform/net/Url.h"
#include "platform/sound/AudioChannel.h"
#include "platform/sound/AudioClip.h"
#include "platform/video/VideoDecoder.h"
#include "platform/video/VideoPlayer.h"
#include "tests/platform/FreshStart.h"

using namespace platform;

namespace
{
constexpr const char* FILM = "intro/intro.ogv";

class VideoTest : public FreshStart
{
protected:
    // The waiting also ends when preparing fails, so a caller who expects that has to ask
    // IsPrepared. Its frames pass for players that already play, too.
    VideoPlayer& Prepared(const std::string& url = Url::OfFile(Paths::Resources() + "/" + FILM))
    {
        VideoPlayer& player = Object::Create("Screen").Add<VideoPlayer>();
        player.Ends().Subscribe(player, [this](VideoPlayer*) { ++ends; });
        player.Prepare(url);
        while (player.IsPreparing())
            Frames(1);
        return player;
    }

    int ends = 0;
};
}

TEST_F(VideoTest, ItPlaysWithSoundForAsLongAsTheFilmIsAndEndsOnce)
{
    VideoPlayer& player = Prepared();
    player.Play();
    EXPECT_GT(player.Get<AudioChannel>()->Clip()->Length(), 1);
    // At 60 frames a second this stops two short of the end: a film of 5 seconds would get 298.
    // The next 60 go well beyond it, and must not bring a second end.
    Frames(static_cast<int>(player.Length() * 60) - 2);
    EXPECT_TRUE(player.IsPlaying());
    Frames(60);
    EXPECT_FALSE(player.IsPlaying());
    EXPECT_FALSE(player.Get<AudioChannel>()->IsPlaying());
    EXPECT_EQ(ends, 1);
}

TEST_F(VideoTest, TenPlayAtOnceEachAtItsOwnPlace)
{
    std::vector<VideoPlayer*> players(10);
    // All are prepared before the first one plays, as the frames of preparing would shift the
    // places.
    std::ranges::generate(players, [this] { return &Prepared(); });
    for (VideoPlayer* player : players)
    {
        player->Play();
        Frames(1, 0.25);
    }
    VideoDecoder film(VideoFile::Read(Paths::ReadResource(FILM)));
    std::vector<Image> inOrder;
    for (int frame = 0; frame <= 2.5 * film.FrameRate(); ++frame)
        inOrder.push_back(film.Frame(frame));
    for (int i = 0; i < 10; ++i)
    {
        // Each start is followed by a quarter of a second, so the first has played 2.5 seconds and
        // the last 0.25.
        const Image& due = inOrder[static_cast<size_t>((10 - i) * 0.25 * film.FrameRate())];
        EXPECT_TRUE(players[i]->GetTexture().Read().pixels == due.pixels) << i;
    }
}

TEST_F(VideoTest, ItKeepsToItsSoundAlsoThroughALongFrameAndThroughThePhonesSleep)
{
    VideoPlayer& player = Prepared();
    player.Play();
    Frames(1, 1.5);
    // The minute that passes during the pause doesn't count: 1.5 seconds before and 0.5 after it
    // make the 2 at which the picture is due.
    world->SetPaused(true);
    clock->Advance(60);
    world->SetPaused(false);
    Frames(1, 0.5);
    VideoDecoder film(VideoFile::Read(Paths::ReadResource(FILM)));
    const Image due = film.Frame(static_cast<int>(2 * film.FrameRate()));
    EXPECT_TRUE(player.GetTexture().Read().pixels == due.pixels);
}

TEST_F(VideoTest, OneThatIsStoppedOrHiddenNeverEndsAndOneThatLoopsEndsEachPass)
{
    VideoPlayer &stopped = Prepared(), &hidden = Prepared(), &looping = Prepared();
    looping.loops = true;
    for (VideoPlayer* player : {&stopped, &hidden, &looping})
        player->Play();
    stopped.Stop();
    hidden.GetObject().SetActive(false);
    hidden.GetObject().SetActive(true);
    Frames(static_cast<int>(looping.Length() * 2.5 * 60));
    // In two and a half lengths the looping one ends twice. The count is shared, so 2 also means
    // that the others added nothing; being shown again doesn't set the hidden one going.
    EXPECT_EQ(ends, 2);
    EXPECT_TRUE(looping.IsPlaying());
}

TEST_F(VideoTest, ATuneGoesRoundWithoutAGap)
{
    VideoPlayer& player = Prepared();
    player.loops = true;
    player.Play();
    for (int frame = 0; ends < 2; ++frame)
    {
        // One frame at a time, so that even a single silent one between two passes is noticed.
        Frames(1);
        ASSERT_TRUE(player.Get<AudioChannel>()->IsPlaying()) << frame;
    }
}

TEST_F(VideoTest, AFilmWhoseFirstPictureIsDamagedBeginsWithTheNext)
{
    VideoFile file = VideoFile::Read(Paths::ReadResource(FILM));
    for (const char* damaged : {"\x80", ""})
    {
        // Only the first frame is replaced, once by a broken byte and once by nothing, and a new
        // decoder reads each.
        file.frames.front() = damaged;
        VideoDecoder film(file);
        EXPECT_TRUE(film.Frame(0).IsEmpty());
        EXPECT_FALSE(film.Frame(1).IsEmpty());
    }
}

TEST_F(VideoTest, AFileThatIsNoFilmFailsAndOneThatBreaksOffIsShorter)
{
    const std::string whole = Paths::ReadResource(FILM);
    Files::Write(home + "/text", "no film");
    Files::Write(home + "/head", whole.substr(0, 100));
    for (const char* name : {"/missing", "/text", "/head"})
    {
        VideoPlayer& player = Prepared(home + name);
        player.Play();
        EXPECT_FALSE(player.IsPrepared() || player.IsPlaying()) << name;
    }
    // One error for each file; playing what has failed adds no other.
    EXPECT_EQ(errors.size(), 3);

    Files::Write(home + "/half", whole.substr(0, whole.size() / 2));
    EXPECT_GT(Prepared(home + "/half").Length(), 0);
    EXPECT_LT(Prepared(home + "/half").Length(), Prepared().Length());
}
