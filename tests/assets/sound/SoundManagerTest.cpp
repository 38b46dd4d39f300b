/*
 * Plays clips on a silent device from a small catalogue and checks which channel each request
 * gets, if any. The clips belong to groups, and the play method, loop flag and volume come from
 * the group unless the clip sets its own. Time passes only when a test moves the clock, so a clip
 * ends exactly when the test wants it to. The last two tests cover the saved switches, including a
 * damaged file and one that cannot be written.
 */
#include "assets/sound/SoundManager.h"
#include "framework/core/files/PathManager.h"
#include "platform/sound/AudioClip.h"
#include "platform/sound/Sounds.h"
#include "tests/platform/FreshStart.h"

using namespace game;
using namespace platform;

namespace
{
// One clip for each method: sfx_button inherits "overlay" from its group, while sfx_turn_low and
// sfx_last_change set their own. sfx_button stands in two groups on purpose, for the test that
// tells them apart.
constexpr std::string_view CATALOGUE = R"({"group_set": {
    "bgm": {"method": "unique", "loop": true, "local_dir_path": "Sound/sfx",
            "clip_set": {"sfx_action_warp": {}, "sfx_action_weed": {}}},
    "sfx": {"method": "overlay", "volume": 0.8, "local_dir_path": "Sound/sfx",
            "clip_set": {"sfx_button": {"volume": 0.5}, "sfx_turn_low": {"method": "unique"},
                         "sfx_last_change": {"method": "overwrite"}}},
    "no_group": {"method": "overwrite", "local_dir_path": "Sound/sfx", "clip_set": {"sfx_button": {}}}}})";

class SoundManagerTest : public FreshStart
{
protected:
    SoundManagerTest()
    {
        Sounds::Current().UseDevice(SoundDevice::Silent());
        sounds.Initialize(SoundManager::CHANNEL_COUNT);
        // The qualified name picks the base class's Load, which takes the catalogue as JSON.
        sounds.QelSoundManager::Load({}, JsonNode::Parse(CATALOGUE));
    }

    SoundManager& sounds = SoundManager::Instance();
};

TEST_F(SoundManagerTest, TheMethodDecidesWhatASecondRequestDoes)
{
    AudioChannel* unique = sounds.Play("sfx_turn_low");
    // "unique" refuses a second request while the first sounds, "overwrite" starts again on the
    // same channel, and "overlay" takes another channel each time.
    EXPECT_EQ(sounds.Play("sfx_turn_low"), nullptr);
    AudioChannel* overwritten = sounds.Play("sfx_last_change");
    EXPECT_EQ(sounds.Play("sfx_last_change"), overwritten);
    EXPECT_NE(sounds.Play("sfx_button"), sounds.Play("sfx_button"));

    // A minute outlasts the clip, after which "unique" accepts it again.
    clock->Advance(60);
    EXPECT_EQ(sounds.Play("sfx_turn_low"), unique);
}

TEST_F(SoundManagerTest, BusyAndPausedChannelsAreNeverTakenOver)
{
    for (int i = 0; i < SoundManager::CHANNEL_COUNT; ++i)
        ASSERT_NE(sounds.Play("sfx_button"), nullptr);
    EXPECT_EQ(sounds.Play("sfx_button"), nullptr);
    // Pausing frees nothing: a paused channel stays taken, so the next request still fails. Only
    // stopping the clip makes room.
    sounds.Pause("sfx");
    EXPECT_EQ(sounds.Play("sfx_button"), nullptr);
    sounds.StopClipAtGroup("sfx_button@sfx");
    EXPECT_NE(sounds.Play("sfx_button"), nullptr);
}

TEST_F(SoundManagerTest, NewMusicReplacesTheOldAndMutedMusicGoesOn)
{
    sounds.Play("sfx_action_warp", "bgm");
    AudioChannel* music = sounds.Play("sfx_action_weed", "bgm");
    // "unique" holds for each clip, but within bgm a new clip also ends the one before it.
    EXPECT_EQ(sounds.GetSoundSource("sfx_action_warp", "bgm"), nullptr);

    sounds.SetMuteBGM(true);
    // The group loops, so the music is still running after a minute, muted or not. While muted, a
    // request for other music is refused.
    clock->Advance(60);
    EXPECT_TRUE(music->IsPlaying() && music->IsMuted());
    EXPECT_EQ(sounds.Play("sfx_action_warp", "bgm"), nullptr);
    sounds.SetMuteBGM(false);
    EXPECT_FALSE(music->IsMuted());
}

TEST_F(SoundManagerTest, VolumesMultiplyAndSoundingChannelsFollow)
{
    AudioChannel* channel = sounds.Play("sfx_button");
    // The group's 0.8 times the clip's 0.5.
    EXPECT_FLOAT_EQ(channel->Volume(), 0.4f);
    sounds.SetMasterVolume(0.5f);
    sounds.SetGroupVolume(0.4f, "sfx", 0.2f);
    // Two frames of 0.3 seconds outlast the 0.2 passed above. The new group volume replaces 0.8,
    // so the result is 0.5 * 0.4 * 0.5 = 0.1.
    Frames(2, 0.3);
    EXPECT_FLOAT_EQ(channel->Volume(), 0.1f);
}

TEST_F(SoundManagerTest, TheEngineTellsClipsOfOneIdApartByTheirGroups)
{
    sounds.Play("sfx_button");
    const AudioChannel* effect = sounds.GetSoundSource("sfx_button", "sfx");
    EXPECT_NE(sounds.QelSoundManager::Play("sfx_button", "no_group", 0), effect);
    EXPECT_TRUE(effect->IsPlaying());

    // A bare name reaches only the clip in no_group, and a name with two @ signs matches nothing,
    // so the effect in sfx plays on through both calls.
    sounds.StopClipAtGroup("sfx_button");
    sounds.StopClipAtGroup("sfx_button@sfx@more");
    EXPECT_FALSE(sounds.GetSoundSource("sfx_button", "no_group"));
    EXPECT_TRUE(effect->IsPlaying());
}

TEST_F(SoundManagerTest, APausedClipIsNoHindranceToItselfAndResumesWithItsGroupAlone)
{
    const AudioChannel* music = sounds.Play("sfx_action_warp", "bgm");
    const AudioChannel* paused = sounds.Play("sfx_turn_low");
    sounds.PauseAll();
    EXPECT_TRUE(sounds.Play("sfx_turn_low"));
    // A paused clip does not use up its time: after a minute it still has sound left to resume,
    // where a running one would have ended.
    clock->Advance(60);
    sounds.Resume("sfx");
    EXPECT_TRUE(paused->IsPlaying());
    EXPECT_FALSE(music->IsPlaying());
}

TEST_F(SoundManagerTest, TheSwitchesOutlastARestartButNotADamagedFile)
{
    sounds.TurnSfxOn(false);
    sounds.SetOptionData("level", 0.25f);
    Restart();
    // Fetched anew, since the restart replaces the state that the fixture's reference was taken
    // from.
    SoundManager& again = SoundManager::Instance();
    EXPECT_TRUE(again.IsBGMOn());
    EXPECT_EQ(again.GetOptionData("level", 1.0f), 0.25f);
    again.Initialize(1);
    again.QelSoundManager::Load({}, JsonNode::Parse(CATALOGUE));
    again.SetSoundSaved();
    // With effects switched off a clip still gets its channel, only at volume 0, so callers need
    // not expect null.
    EXPECT_EQ(again.Play("sfx_button")->Volume(), 0);

    // An unreadable file brings back the default, which is on.
    Files::Write(PathManager::localSavePath() + "/S1321786638.dat", "damaged");
    again.LoadOptionData();
    EXPECT_TRUE(again.IsSFXOn());
}

TEST_F(SoundManagerTest, TheSwitchesWorkAlsoWhereNothingCanBeSaved)
{
    // A folder in the place of the options file makes every attempt to write it fail.
    Files::MakeFolder(PathManager::localSavePath() + "/S1321786638.dat");
    sounds.Initialize(1);
    sounds.QelSoundManager::Load({}, JsonNode::Parse(CATALOGUE));
    sounds.TurnSfxOn(false);
    EXPECT_EQ(sounds.Play("sfx_button")->Volume(), 0);
}
}
