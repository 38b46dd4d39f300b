#pragma once

#include "platform/scene/World.h"

#include <string_view>

namespace game
{
// Which scene runs. A game is played inside the lobby's; the others belong to testers and tools.
struct EScene
{
    static bool IsLobbyScene() { return Is("LobbyScene"); }
    static bool IsMatch3Scene() { return Is("Match3PuzzleScene"); }
    static bool IsBlitzModeScene() { return Is("BlitzModeScene"); }
    static bool IsIGMTScene() { return Is("IGMTScene"); }
    static bool IsTestIGScene() { return IsIGMTScene() || IsMatch3Scene(); }

private:
    static bool Is(std::string_view name) { return platform::World::Current().ActiveScene() == name; }
};
}
