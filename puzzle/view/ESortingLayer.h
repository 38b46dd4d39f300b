#pragma once

#include <string_view>

namespace game
{
// The layers of a game, from the back to the front. Each has a camera of its own.
struct ESortingLayer
{
    static constexpr std::string_view L_DEFAULT = "Default";
    static constexpr std::string_view L_INGAME = "InGame";
    static constexpr std::string_view L_INGAME_UI = "InGame_UI";
    static constexpr std::string_view L_INGAME_EFFECT = "InGame_Effect";
    static constexpr std::string_view L_INGAME_FRONT = "InGame_Front";
};
}
