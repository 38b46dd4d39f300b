/*
 * Keeps the two switches in UserConfig and mutes the sound to match.
 */
#include "lobby/settings/SoundSwitches.h"

#include "assets/sound/SoundManager.h"
#include "framework/core/files/UserConfig.h"

namespace game::SoundSwitches
{
bool IsMusicOn()
{
    return UserConfig::Instance().GetKey(UserConfig::MUSIC);
}

bool AreEffectsOn()
{
    return UserConfig::Instance().GetKey(UserConfig::EFFECTS);
}

void FlipMusic()
{
    UserConfig::Instance().SetKey(UserConfig::MUSIC, !IsMusicOn());
    // Read again after the flip: music that was on is now stored as off, so this mutes it.
    SoundManager::Instance().SetMuteBGM(!IsMusicOn());
}

void FlipEffects()
{
    UserConfig::Instance().SetKey(UserConfig::EFFECTS, !AreEffectsOn());
    SoundManager::Instance().SetMuteSFX(!AreEffectsOn());
}
}
