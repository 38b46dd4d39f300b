#pragma once

#include "platform/scene/World.h"

#include <string_view>

namespace game
{
// Which scene runs. Players see two: the title, and the lobby, inside of which games are played. The others
// belong to testers and tools.
struct EScene
{
    static constexpr std::string_view TITLE = "TitleScene";
    static constexpr std::string_view INTRO = "IntroScene";
    static constexpr std::string_view LOBBY = "LobbyScene";
    static constexpr std::string_view MATCH3_PUZZLE_SCENE = "Match3PuzzleScene";
    static constexpr std::string_view BLITZ_MODE_SCENE = "BlitzModeScene";
    static constexpr std::string_view IGMT_SCENE = "IGMTScene";

    static bool IsActiveScene(std::string_view name)
    {
        return platform::World::Current().ActiveScene() == name;
    }
    static bool IsLobbyScene() { return IsActiveScene(LOBBY); }
    static bool IsMatch3Scene() { return IsActiveScene(MATCH3_PUZZLE_SCENE); }
    static bool IsBlitzModeScene() { return IsActiveScene(BLITZ_MODE_SCENE); }
    static bool IsIGMTScene() { return IsActiveScene(IGMT_SCENE); }
    static bool IsTestIGScene() { return IsIGMTScene() || IsMatch3Scene(); }

    // ---- Given by the interface, not used by the game
    // Takes the scene type that the lobby shows.
    static bool IsTestIGSceneByValue(std::string_view type)
    {
        return type == IGMT_SCENE || type == MATCH3_PUZZLE_SCENE;
    }
};
}
