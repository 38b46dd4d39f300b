/*
 * Checks how long sounds last, how they pause, loop and survive unloading, and how clips are found
 * and decoded. The tests of timing run on a ManualClock and a silent device, so time passes just
 * when they advance it. Others call Clock::Use(nullptr) and open the real device, and then have to
 * sleep. Channels are added to one object, Speakers, and play clips through the world's Sounds.
 */
#include "platform/sound/Sounds.h"
#include "platform/data/Paths.h"
#include "platform/scene/World.h"
#include "platform/sound/AudioChannel.h"
#include "platform/sound/AudioClip.h"
#include "platform/time/Clock.h"

#include <gtest/gtest.h>
#include <ogg/ogg.h>

#include <cstring>
#include <numeric>
#include <thread>

using namespace platform;

namespace
{
class SoundsTest : public testing::Test
{
protected:
    SoundsTest()
    {
        Clock::Use(clock);
        sounds.UseDevice(SoundDevice::Silent());
    }
    // The clock is set for the whole program, so it is put back before the next test begins.
    ~SoundsTest() override { Clock::Use(nullptr); }

    static Samples Silence(float seconds)
    {
        // One channel at 1000 samples a second, so Silence(1) holds 1000 values and lasts exactly
        // one second.
        return {std::vector<int16_t>(static_cast<size_t>(seconds * 1000)), 1, 1000};
    }

    // Each call adds a new channel, so several sounds can run at once. The channel belongs to the
    // speakers, and the pointer is only lent.
    AudioChannel* Play(const AudioClip& clip)
    {
        AudioChannel& channel = speakers.Add<AudioChannel>();
        channel.Play(clip);
        return &channel;
    }

    std::shared_ptr<ManualClock> clock = std::make_shared<ManualClock>();
    // The order counts: the sounds and the speakers below are taken from this world as they are
    // initialized.
    World world;
    Sounds& sounds = world.System<Sounds>();
    const AudioClip second{"second", Silence(1)};
    Object& speakers = Object::Create("Speakers");
};

TEST_F(SoundsTest, ASoundEndsAfterItsLengthAtItsPitch)
{
    AudioChannel* plain = Play(second);
    AudioChannel* fast = Play(second);
    AudioChannel* endless = Play(second);
    endless->SetLoop(true);
    // Pitch 2 halves the one second to 0.5, so this sound is over at 0.6 while the plain one lasts
    // until the second advance, to 1.2. Loop and pitch are set after Play and must still take
    // effect.
    fast->SetPitch(2);
    clock->Advance(0.6);
    EXPECT_TRUE(plain->IsPlaying());
    EXPECT_FALSE(fast->IsPlaying());
    clock->Advance(0.6);
    EXPECT_FALSE(plain->IsPlaying());
    EXPECT_TRUE(endless->IsPlaying());
}

TEST_F(SoundsTest, APausedSoundKeepsItsPlace)
{
    AudioChannel* channel = Play(second);
    clock->Advance(0.9);
    channel->Pause();
    // The 5 seconds of the pause do not count: 0.9 before and 0.2 after make 1.1, just past the
    // end.
    clock->Advance(5);
    EXPECT_FALSE(channel->IsPlaying());
    channel->Resume();
    EXPECT_TRUE(channel->IsPlaying());
    clock->Advance(0.2);
    EXPECT_FALSE(channel->IsPlaying());
}

TEST_F(SoundsTest, ADelayedSoundTakesItsWholeLengthAfterTheDelay)
{
    AudioChannel& channel = speakers.Add<AudioChannel>();
    channel.Play(second, 0.25f);
    // The clock alone does not use up the delay. The step of 0.3 does, and the full second starts
    // from there: still playing after 0.9, over after 1.1.
    clock->Advance(5);
    world.Step(0.3);
    clock->Advance(0.9);
    EXPECT_TRUE(channel.IsPlaying());
    clock->Advance(0.2);
    EXPECT_FALSE(channel.IsPlaying());
}

// These run on the real device, and so in real time.
TEST_F(SoundsTest, MusicIsPlayedToItsEndAlsoAfterAHaltAndALoopGoesOn)
{
    using namespace std::chrono;
    constexpr float PITCH = 10;
    Clock::Use(nullptr);
    sounds.UseDevice(SoundDevice::Open());
    const AudioClip& music = *AudioClip::Load("Sound/bgm/bgm_result_lastquib");
    ASSERT_TRUE(music.IsStreamed());

    AudioChannel& once = speakers.Add<AudioChannel>();
    AudioChannel& endless = speakers.Add<AudioChannel>();
    endless.SetLoop(true);
    const auto start = steady_clock::now();
    // Seconds of music that fit into the time since the start. At pitch 10, 200 ms of real time
    // are 2 seconds of music.
    const auto played = [start] { return duration<float>(steady_clock::now() - start).count() * PITCH; };
    for (AudioChannel* channel : {&endless, &once})
    {
        channel->SetPitch(PITCH);
        channel->Play(music);
    }
    const auto step = [this](milliseconds time)
    {
        std::this_thread::sleep_for(time);
        world.Step(0.01);
    };
    step(200ms); // Longer than what is queued.
    // Steps in between keep the stream going. The limit of 20 lengths makes a sound that never
    // ends fail the test instead of hanging it.
    while (once.IsPlaying() && played() < 20 * music.Length())
        step(5ms);
    EXPECT_FALSE(once.IsPlaying());
    // Ending earlier than its own length would mean that part of the music was skipped, for
    // instance after the halt.
    EXPECT_GE(played(), music.Length());

    step(400ms);
    EXPECT_TRUE(endless.IsPlaying());
}

TEST_F(SoundsTest, AnUnloadedSoundIsPlayedToItsEndAndCanBePlayedAgain)
{
    Clock::Use(nullptr);
    sounds.UseDevice(SoundDevice::Open());
    const AudioClip& button = *AudioClip::Load("Sound/sfx/sfx_button");
    // Samples are handed in for the first round only. The second round plays after an Unload and
    // without another Prepare.
    sounds.Prepare(button, button.Unpack());
    for (int time = 0; time < 2; ++time)
    {
        AudioChannel* channel = Play(button);
        // Unloading while the channel sounds must not cut it off. The Unload after the loop comes
        // when it has ended.
        sounds.Unload(button);
        EXPECT_TRUE(channel->IsPlaying());
        while (channel->IsPlaying())
            std::this_thread::sleep_for(std::chrono::milliseconds(10));
        sounds.Unload(button);
    }
}

TEST_F(SoundsTest, NothingSoundsOnWhileTheProgramIsAway)
{
    Clock::Use(nullptr);
    sounds.UseDevice(SoundDevice::Open());
    const AudioClip& button = *AudioClip::Load("Sound/sfx/sfx_button");
    const AudioChannel* channel = Play(button);
    world.SetPaused(true);
    // Longer than the whole sound, so it would be over by now if it had run on during the pause.
    std::this_thread::sleep_for(std::chrono::duration<float>(button.Length() + 0.2f));
    EXPECT_TRUE(channel->IsPlaying());
    world.SetPaused(false);
    while (channel->IsPlaying())
        std::this_thread::sleep_for(std::chrono::milliseconds(10));
}

// The file as the next part of a longer one, at another rate.
std::string AsNextPart(std::string file, uint32_t rate)
{
    // Places of bytes in an Ogg page header: the stream's serial number, the count of segments and
    // the start of their size table. RATE counts from the start of the first packet of a Vorbis
    // stream.
    constexpr size_t SERIAL = 14, PIECES = 26, HEAD = 27, RATE = 12;
    for (size_t at = 0; at < file.size();)
    {
        auto* page = reinterpret_cast<unsigned char*>(file.data()) + at;
        const long head = HEAD + page[PIECES];
        // The body is as long as the table's entries add up to. With entries 255 and 45 the head
        // is 29 bytes, the body 300, and the next page begins 329 bytes on.
        const long body = std::accumulate(page + HEAD, page + head, 0L);
        // The same bit is flipped in each page, so the pages still belong together but no longer
        // to the stream of the original file.
        page[SERIAL] ^= 1;
        if (at == 0)
            std::memcpy(page + head + RATE, &rate, sizeof rate);
        ogg_page whole{page, head, page + head, body};
        // The checksum covers head and body, so it is renewed after the changes. It is written
        // through the pointers straight into the file.
        ogg_page_checksum_set(&whole);
        at += head + body;
    }
    return file;
}

TEST_F(SoundsTest, AFileEndsBeforeAPartOfAnotherKind)
{
    const std::string button = Paths::ReadResource("Sound/sfx/sfx_button.ogg");
    // At 44100 the second part is read on as more of the same, giving twice the length. At 192000
    // reading must stop after the first part.
    for (const auto& [rate, parts] : {std::pair{44100, 2}, {192000, 1}})
    {
        const std::string file = button + AsNextPart(button, rate);
        VorbisReader reader(VorbisReader::InMemory(file));
        const float length = AudioClip::Load("Sound/sfx/sfx_button")->Length();
        const Samples samples = reader.Read(10);
        EXPECT_NEAR(samples.values.size(), length * parts * samples.rate * samples.channels, 100) << rate;
        // The end is final: another read must not slip into the part that was refused.
        EXPECT_TRUE(reader.Read(10).values.empty()) << rate;
    }
}

TEST_F(SoundsTest, TheSamePathGivesTheSameClip)
{
    const AudioClip* button = AudioClip::Load("Sound/sfx/sfx_button");
    ASSERT_NE(button, nullptr);
    // The same pointer, not just an equal clip, whatever the case of the letters and with or
    // without the ending.
    EXPECT_EQ(AudioClip::Load("sound/SFX/Sfx_Button.ogg"), button);
    const Samples samples = button->Unpack();
    // Values divided by rate times channels give seconds, which ties the unpacked samples to the
    // stated length.
    EXPECT_NEAR(samples.values.size() / double(samples.rate * samples.channels), button->Length(), 0.01);
    EXPECT_EQ(AudioClip::Load("Sound/sfx/nothing"), nullptr);

    const AudioClip* music = AudioClip::Load("Sound/bgm/bgm_lobby");
    ASSERT_NE(music, nullptr);
    EXPECT_GT(music->Length(), 20);
    AudioChannel* channel = Play(*music);
    EXPECT_TRUE(channel->IsPlaying());
}
}
