#include "assets/sound/SoundManager.h"
#include "platform/scene/World.h"
#include "platform/sound/AudioClip.h"
#include "platform/sound/Sounds.h"
#include "platform/time/Clock.h"

#include <gtest/gtest.h>

using namespace game;
using namespace platform;

namespace
{
constexpr std::string_view CATALOGUE = R"({"group_set": {
    "bgm": {"method": "unique", "loop": true, "local_dir_path": "Sound/sfx",
            "clip_set": {"sfx_action_warp": {}, "sfx_action_weed": {}}},
    "sfx": {"method": "overlay", "volume": 0.8, "local_dir_path": "Sound/sfx",
            "clip_set": {"sfx_button": {"volume": 0.5}, "sfx_turn_low": {"method": "unique"},
                         "sfx_last_change": {"method": "overwrite"}}}}})";

class SoundManagerTest : public testing::Test
{
protected:
    SoundManagerTest()
    {
        Clock::Use(clock);
        Sounds::Current().UseDevice(SoundDevice::Silent());
        sounds.Initialize(SoundManager::CHANNEL_COUNT);
        sounds.QelSoundManager::Load({}, JsonNode::Parse(CATALOGUE));
    }
    ~SoundManagerTest() override { Clock::Use(nullptr); }

    std::shared_ptr<ManualClock> clock = std::make_shared<ManualClock>();
    World world;
    SoundManager& sounds = SoundManager::Instance();
};

TEST_F(SoundManagerTest, TheMethodDecidesWhatASecondRequestDoes)
{
    AudioChannel* unique = sounds.Play("sfx_turn_low");
    EXPECT_EQ(sounds.Play("sfx_turn_low"), nullptr);
    AudioChannel* overwritten = sounds.Play("sfx_last_change");
    EXPECT_EQ(sounds.Play("sfx_last_change"), overwritten);
    EXPECT_NE(sounds.Play("sfx_button"), sounds.Play("sfx_button"));

    clock->Advance(60);
    EXPECT_EQ(sounds.Play("sfx_turn_low"), unique);
}

TEST_F(SoundManagerTest, BusyAndPausedChannelsAreNeverTakenOver)
{
    for (int i = 0; i < SoundManager::CHANNEL_COUNT; ++i)
        ASSERT_NE(sounds.Play("sfx_button"), nullptr);
    EXPECT_EQ(sounds.Play("sfx_button"), nullptr);
    sounds.Pause("sfx");
    EXPECT_EQ(sounds.Play("sfx_button"), nullptr);
    sounds.StopClipAtGroup("sfx_button@sfx");
    EXPECT_NE(sounds.Play("sfx_button"), nullptr);
}

TEST_F(SoundManagerTest, NewMusicReplacesTheOldAndMutedMusicGoesOn)
{
    sounds.Play("sfx_action_warp", "bgm");
    AudioChannel* music = sounds.Play("sfx_action_weed", "bgm");
    EXPECT_EQ(sounds.GetSoundSource("sfx_action_warp", "bgm"), nullptr);

    sounds.SetMuteBGM(true);
    clock->Advance(60);
    EXPECT_TRUE(music->IsPlaying() && music->IsMuted());
    EXPECT_EQ(sounds.Play("sfx_action_warp", "bgm"), nullptr);
    sounds.SetMuteBGM(false);
    EXPECT_FALSE(music->IsMuted());
}

TEST_F(SoundManagerTest, VolumesMultiplyAndSoundingChannelsFollow)
{
    AudioChannel* channel = sounds.Play("sfx_button");
    EXPECT_FLOAT_EQ(channel->Volume(), 0.4f);
    sounds.SetMasterVolume(0.5f);
    sounds.SetGroupVolume(0.4f, "sfx", 0.2f);
    world.Step(0.3);
    world.Step(0.1);
    EXPECT_FLOAT_EQ(channel->Volume(), 0.1f);
}
}
