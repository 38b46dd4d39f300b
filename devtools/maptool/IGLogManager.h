#pragma once

#include "platform/scene/Behaviour.h"

#include <span>
#include <string>
#include <vector>

namespace game
{
// How the stages that designers play in the map tool have ended, a line for each game, in a file beside the
// tool.
// Given by the interface, not used by the game.
class IGLogManager final : public platform::Behaviour
{
public:
    static constexpr std::string_view FILE = "IGMTPlayLog.txt"; // Lies in the working directory.

    static IGLogManager& Instance();

    // Begins the file anew. Until then nothing is written.
    void Initialize(std::span<const std::string> arrHeader = {});
    // Writes only in the map tool's scene, and not what the last line says already. Throws where the disk
    // doesn't take it.
    void WritePlayLog(std::span<const std::string> arrData);

private:
    std::string _logSavePath;
    std::vector<std::string> _oldArrData;
};
}
