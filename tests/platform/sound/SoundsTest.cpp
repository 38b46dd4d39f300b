#include "platform/sound/Sounds.h"
#include "platform/scene/World.h"
#include "platform/sound/AudioClip.h"
#include "platform/time/Clock.h"

#include <gtest/gtest.h>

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
    ~SoundsTest() override { Clock::Use(nullptr); }

    static Samples Silence(float seconds)
    {
        return {std::vector<int16_t>(static_cast<size_t>(seconds * 1000)), 1, 1000};
    }

    std::shared_ptr<ManualClock> clock = std::make_shared<ManualClock>();
    World world;
    Sounds& sounds = world.System<Sounds>();
    const AudioClip second{"second", Silence(1)};
    const AudioClip other{"other", Silence(2)};
};

TEST_F(SoundsTest, ASoundEndsAfterItsLengthAtItsPitch)
{
    AudioChannel* plain = sounds.Play(&second);
    AudioChannel* fast = sounds.Play(&second);
    AudioChannel* endless = sounds.Play(&second, "bgm", true);
    fast->SetPitch(2);
    clock->Advance(0.6);
    EXPECT_TRUE(plain->IsPlaying());
    EXPECT_FALSE(fast->IsPlaying());
    clock->Advance(0.6);
    EXPECT_FALSE(plain->IsPlaying());
    EXPECT_TRUE(endless->IsPlaying());
}

TEST_F(SoundsTest, APausedSoundKeepsItsPlaceAndItsChannel)
{
    AudioChannel* channel = sounds.Play(&second);
    clock->Advance(0.9);
    channel->Pause();
    clock->Advance(5);
    EXPECT_FALSE(channel->IsPlaying());
    EXPECT_NE(sounds.Play(&other), channel);
    channel->Resume();
    EXPECT_TRUE(channel->IsPlaying());
    clock->Advance(0.2);
    EXPECT_FALSE(channel->IsPlaying());
}

TEST_F(SoundsTest, GroupsAreMutedAndStoppedAsOne)
{
    AudioChannel* music = sounds.Play(&other, "bgm", true);
    AudioChannel* effect = sounds.Play(&second);
    sounds.SetMute("bgm", true);
    EXPECT_EQ(sounds.GainOf("bgm"), 0);
    EXPECT_EQ(sounds.GainOf("sfx"), 1);
    EXPECT_TRUE(music->IsPlaying()) << "muted sounds go on";
    sounds.StopGroup("sfx");
    EXPECT_FALSE(effect->IsPlaying());
    sounds.Stop(&other);
    EXPECT_FALSE(music->IsPlaying());
}

TEST_F(SoundsTest, TheThirtyThirdSoundIsNotHeard)
{
    for (int i = 0; i < Sounds::CHANNELS; ++i)
        ASSERT_NE(sounds.Play(&second), nullptr);
    EXPECT_EQ(sounds.Play(&second), nullptr);
    EXPECT_EQ(sounds.Play(nullptr), nullptr);
}

TEST_F(SoundsTest, TheSamePathGivesTheSameClip)
{
    const AudioClip* button = AudioClip::Load("Sound/sfx/sfx_button");
    ASSERT_NE(button, nullptr);
    EXPECT_EQ(AudioClip::Load("sound/SFX/Sfx_Button.ogg"), button);
    EXPECT_NEAR(button->GetSamples().values.size() /
                    double(button->GetSamples().rate * button->GetSamples().channels),
                button->Length(), 0.01);
    EXPECT_EQ(AudioClip::Load("Sound/sfx/nothing"), nullptr);

    const AudioClip* music = AudioClip::Load("Sound/bgm/bgm_lobby");
    ASSERT_NE(music, nullptr);
    EXPECT_GT(music->Length(), 20);
    AudioChannel* channel = sounds.Play(music, "bgm");
    EXPECT_TRUE(channel->IsPlaying());
}
}
