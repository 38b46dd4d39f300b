#pragma once

// The player's two switches, which the settings and the pause both show.
namespace game::SoundSwitches
{
bool IsMusicOn();
bool AreEffectsOn();

// Both are stored and heard at once. Which music begins again is the caller's business.
void FlipMusic();
void FlipEffects();
}
