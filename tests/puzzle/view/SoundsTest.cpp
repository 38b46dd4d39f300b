/*
 * Checks when the sounds of a stage are heard and at what pitch, with a silent device in place of
 * a real one. The helpers let one frame of a given length pass, stop all channels and play again,
 * so whatever is then heard comes from the last call.
 */
#include "puzzle/view/Sounds.h"

#include "assets/sound/SoundManager.h"
#include "platform/sound/AudioChannel.h"
#include "platform/sound/Sounds.h"
#include "puzzle/model/state/IGDataResult.h"
#include "tests/platform/FreshStart.h"

using namespace game;
using namespace platform;

namespace
{
class SoundsTest : public FreshStart
{
protected:
    SoundsTest()
    {
        // Comes before Initialize, so that the channels are made for the silent device.
        Sounds::Current().UseDevice(SoundDevice::Silent());
        sounds.Initialize(SoundManager::CHANNEL_COUNT);
        sounds.Load();
    }

    float PitchAfter(double seconds)
    {
        Frames(1, seconds);
        sounds.StopAll();
        PlayMatch();
        return sounds.GetSoundSource("sfx_block_match", "sfx")->Pitch();
    }

    bool IsLandingHeardAfter(double seconds)
    {
        Frames(1, seconds);
        sounds.StopAll();
        PlayLanding();
        return IsHeard("sfx_block_drop");
    }

    bool IsHeard(std::string_view sound) const
    {
        const AudioChannel* channel = sounds.GetSoundSource(sound, "sfx");
        return channel && channel->IsPlaying();
    }

    SoundManager& sounds = SoundManager::Instance();
};

TEST_F(SoundsTest, ClimbsWithEachFallUntilTheNextSwap)
{
    PlaySwap();
    // Falls 0.3 seconds apart raise the pitch, while one after 0.1 keeps it. It never passes 2,
    // and a swap brings it back to 1.
    EXPECT_FLOAT_EQ(PitchAfter(0.3), 1);
    const float second = PitchAfter(0.3);
    EXPECT_GT(second, 1);
    EXPECT_FLOAT_EQ(PitchAfter(0.1), second); // It is the same blast.
    EXPECT_GT(PitchAfter(0.3), second);
    for (int i = 0; i < 10; ++i)
        EXPECT_LE(PitchAfter(0.3), 2);

    PlaySwap();
    EXPECT_FLOAT_EQ(PitchAfter(0.3), 1);
}

TEST_F(SoundsTest, ARowThatBurstsIsNoRattle)
{
    int heard = 0;
    for (int i = 0; i < 8; ++i)
    {
        Frames(1, 0.03);
        sounds.StopAll();
        PlaySfx("sfx_hit_box_a");
        // Eight calls come 0.03 seconds apart, and three of them may sound.
        heard += IsHeard("sfx_hit_box_a");
    }
    EXPECT_EQ(heard, 3);
}

TEST_F(SoundsTest, ManyBlocksThatFallTogetherAreHeardToLandOnce)
{
    EXPECT_TRUE(IsLandingHeardAfter(0.1));
    // These ten calls last half a second together, and none is heard. The wait thus starts again
    // with each landing, even a silent one; otherwise one would get through, as 0.3 seconds of
    // quiet are enough at the end.
    for (int i = 0; i < 10; ++i)
        EXPECT_FALSE(IsLandingHeardAfter(0.05));
    EXPECT_TRUE(IsLandingHeardAfter(0.3));
}

TEST_F(SoundsTest, AMatchHasItsOwnMusicHoweverHardTheLastStageWas)
{
    for (const int difficulty : {0, 1, 2})
    {
        IGData::NonClearInfo::Set("stage_difficulty", difficulty);
        PlayStageMusic(true);
        EXPECT_TRUE(sounds.GetSoundSource("bgm_blitz_ingame", ESOUND_TYPE::BGM)) << difficulty;
        StopStageMusic(true);
    }
}
}
