#pragma once

#include <string_view>

namespace game
{
// The two groups of the game's sounds.
struct ESOUND_TYPE
{
    static constexpr std::string_view BGM = "bgm";
    static constexpr std::string_view SFX = "sfx";
};
}
