/*
 * Checks how rows of the sound table, the game's own catalogue and downloaded bundles work
 * together when a clip is requested. The fixture loads the catalogue first, then lists a bundle
 * named farm and writes a zip with one piece of music to the path where that bundle is expected.
 * The later tests mute the sound from several sides, by focus, by setting and by call, and check
 * that each keeps its own hold.
 */
#include "assets/bundles/AssetBundleManager.h"
#include "assets/sound/SoundManager.h"
#include "framework/core/files/UserConfig.h"
#include "platform/sound/AudioClip.h"
#include "platform/sound/Sounds.h"
#include "tests/platform/FreshStart.h"
#include "tests/server/FillTable.h"

using namespace game;
using namespace platform;

namespace
{
class SoundTableTest : public FreshStart
{
protected:
    SoundTableTest()
    {
        Sounds::Current().UseDevice(SoundDevice::Silent());
        UserConfig::Instance().Init();
        sounds.Initialize(SoundManager::CHANNEL_COUNT);
        sounds.Load();
        FillBundles("{id: 1, file_name: farm, cdn_version: 3}");
        // Four kinds of row: music from a bundle, a clip that comes with the game, one with the
        // method "count", and one whose bundle is not listed.
        FillTable("sound", R"({id: barn_dance, assetbundle: farm, group: bgm, method: unique, loop: 1},
                              {id: sfx_button, assetbundle: none, group: sfx, method: unique},
                              {id: sfx_win, group: sfx, method: count},
                              {id: lost, assetbundle: unlisted, group: sfx})");
        // The music is a short effect stored under another name, so that it would soon end if it
        // did not loop.
        Files::Write(bundle,
                     Zip::Pack({{"Sound/bgm/barn_dance.ogg", Paths::ReadResource("Sound/sfx/sfx_win.ogg")}}));
    }

    const std::string bundle = AssetBundleManager::GetFilePath("farm", 3);
    SoundManager& sounds = SoundManager::Instance();
};

TEST_F(SoundTableTest, ARowOverrulesTheCatalogue)
{
    EXPECT_TRUE(sounds.Play("sfx_button"));
    // sfx_button is refused because its row says "unique" and it already sounds. sfx_win and lost
    // are refused at their first request, one for its method, the other for its bundle.
    for (const char* clip : {"sfx_button", "sfx_win", "lost"})
        EXPECT_FALSE(sounds.Play(clip)) << clip;
}

TEST_F(SoundTableTest, AUniqueClipIsRefusedOnlyWhileItsOwnAudioSounds)
{
    // Ends in the same name as the game's clip but holds other audio, so the two may sound
    // together. Only a second request for the same audio is refused.
    const AudioClip other("Other/sfx_button", Samples{std::vector<int16_t>(1000), 1, 1000});
    EXPECT_TRUE(sounds.Play("sfx_button"));
    EXPECT_TRUE(sounds.Play(other, "sfx", false, "unique"));
    EXPECT_FALSE(sounds.Play(other, "sfx", false, "unique"));
    // The clip is a local of this test, so its channel is stopped before it goes out of scope.
    sounds.StopAll();
}

TEST_F(SoundTableTest, MusicOfABundleLoopsInItsRowsGroupUntilTheBundleGoes)
{
    sounds.Play("bgm_lobby", "bgm");
    // Asked for in sfx, but the row's group decides: it plays in bgm and ends the lobby music
    // there.
    const AudioChannel* music = sounds.Play("barn_dance", "sfx");
    EXPECT_FALSE(sounds.GetSoundSource("bgm_lobby", "bgm"));
    // Two minutes are far longer than the effect inside, so only the loop of the row keeps it
    // sounding.
    Frames(2, 60);
    EXPECT_TRUE(music->IsPlaying());

    AssetBundleManager::Instance().RemoveAssetBundle(bundle);
    EXPECT_FALSE(music->IsPlaying());
    sounds.SetMuteBGM(true);
    // The request names sfx, yet the mute of bgm refuses it, because the row's group counts here
    // too.
    EXPECT_FALSE(sounds.Play("barn_dance", "sfx"));
    sounds.SetMuteBGM(false);
    EXPECT_TRUE(sounds.Play("barn_dance", "bgm"));
}

TEST_F(SoundTableTest, NothingIsHeardWithoutTheFocusAndTheSettingsHoldWhenItReturns)
{
    const AudioChannel* music = sounds.Play("barn_dance", "bgm");
    world->SetFocus(false);
    Frames(1);
    // Started while the focus is away, so it must begin muted, and the call below must not make it
    // heard.
    const AudioChannel* effect = sounds.Play("sfx_shuffle");
    sounds.SetMuteSFX(false); // as each stage does when it is readied
    EXPECT_TRUE(music->IsMuted());
    EXPECT_TRUE(effect->IsMuted());

    // Changed while the focus is away: on its return the music stays muted by the setting, while
    // the effect is heard again.
    UserConfig::Instance().SetKey(UserConfig::MUSIC, false);
    world->SetFocus(true);
    Frames(1);
    EXPECT_TRUE(music->IsMuted());
    EXPECT_FALSE(effect->IsMuted());
}

TEST_F(SoundTableTest, TheMusicThatAFilmHasSilencedStaysSoWhenTheFocusReturns)
{
    const AudioChannel* music = sounds.Play("barn_dance", "bgm");
    // This mute is not the focus's to lift: losing and regaining it changes nothing until the same
    // call is made with false.
    sounds.SetMuteBGM(true);
    world->SetFocus(false);
    world->SetFocus(true);
    EXPECT_TRUE(music->IsMuted());
    sounds.SetMuteBGM(false);
    EXPECT_FALSE(music->IsMuted());
}
}
