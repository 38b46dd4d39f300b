#pragma once

#include <string_view>

namespace game
{
// How the board sounds: at once, in the group of the effects or of the music.
void PlaySfx(std::string_view sound);
void PlayBgm(std::string_view music);
void PlayStageMusic(bool isVersus = false); // by how hard the stage is called
}
