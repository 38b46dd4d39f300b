#pragma once

#include <string_view>

namespace game
{
// How the board sounds: at once, in the group of the effects or of the music.
// Equal effects start a little apart: twenty boxes that break together would be twenty times as loud.
void PlaySfx(std::string_view sound);
// Animals that fall into a match after a swap sound a step higher each time.
void PlaySwap();
void PlayMatch();
void PlayLanding(); // Called for each block. Only the first of a fall is heard.
void PlayBgm(std::string_view music);
void PlayStageMusic(bool isVersus = false); // A stage's depends on how hard it is called.
void StopStageMusic(bool isVersus = false);
}
