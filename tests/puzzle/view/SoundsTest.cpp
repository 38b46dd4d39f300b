#include "puzzle/view/Sounds.h"

#include "assets/sound/SoundManager.h"
#include "platform/sound/AudioChannel.h"
#include "platform/sound/Sounds.h"
#include "tests/platform/FreshStart.h"

using namespace game;
using namespace platform;

namespace
{
class MatchSoundTest : public FreshStart
{
protected:
    MatchSoundTest()
    {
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

    SoundManager& sounds = SoundManager::Instance();
};

TEST_F(MatchSoundTest, ClimbsWithEachFallUntilTheNextSwap)
{
    PlaySwap();
    EXPECT_FLOAT_EQ(PitchAfter(0.3), 1);
    const float second = PitchAfter(0.3);
    EXPECT_GT(second, 1);
    EXPECT_FLOAT_EQ(PitchAfter(0.05), second); // the same blast
    EXPECT_GT(PitchAfter(0.3), second);
    for (int i = 0; i < 10; ++i)
        EXPECT_LE(PitchAfter(0.3), 2);

    PlaySwap();
    EXPECT_FLOAT_EQ(PitchAfter(0.3), 1);
}
}
