#pragma once

#include <string_view>

namespace game
{
// Why the data of a stage can't be used.
// Given by the interface, not used by the game.
struct EGameError
{
    static constexpr int UNKNOWN = 0;
    static constexpr int FILE_NOT_FOUND = -100;
    static constexpr int NOT_A_STAGE_DATA = 1000;
    static constexpr int NOT_AVAILABLE_STAGE_DATA_VERSION = 1010;
    static constexpr int NOT_AVAILABLE_ICON_PACK_VERSION = 1011;
    static constexpr int NOT_A_COSTUME_REGION_DATA = 9000;
    static constexpr int NOT_AVAILABLE_COSTUME_REGION_DATA_VERSION = 9010;

    // Closes all popups and sends the player to the store. Only a stage that is too new lets him stay.
    static void Process(int errorCode, std::string_view message);
};
}
