#include "lobby/settings/SoundSwitches.h"

#include "assets/sound/SoundManager.h"
#include "framework/core/files/UserConfig.h"

namespace game::SoundSwitches
{
namespace
{
constexpr std::string_view MUSIC_KEY = "BGM";
constexpr std::string_view EFFECTS_KEY = "SFX";
}

bool IsMusicOn()
{
    return UserConfig::Instance().GetKey<bool>(MUSIC_KEY);
}

bool AreEffectsOn()
{
    return UserConfig::Instance().GetKey<bool>(EFFECTS_KEY);
}

void FlipMusic()
{
    UserConfig::Instance().SetKey(MUSIC_KEY, !IsMusicOn());
    SoundManager::Instance().SetMuteBGM(!IsMusicOn());
}

void FlipEffects()
{
    UserConfig::Instance().SetKey(EFFECTS_KEY, !AreEffectsOn());
    SoundManager::Instance().SetMuteSFX(!AreEffectsOn());
}
}
