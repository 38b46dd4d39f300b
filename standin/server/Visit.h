#pragma once

#include "platform/net/HttpForm.h"

#include <string>
#include <vector>

namespace standin
{
// A request, or a frame of the rooms, as the server has written it down.
struct Visit
{
    struct Call
    {
        std::string name; // "stage/info"; of a frame "says battle ATTACK" or "hears shout START_GAME"
        platform::HttpForm parameters;
    };

    static constexpr const char* ROOMS = "/msg/socket"; // the path of frames

    std::string path;          // "/batch/v1", "/pds/AssetBundles/…"
    std::vector<Call> calls{}; // its one call, or those of its batch; none for a file or the beacon
    std::string body{};        // of what is no call
    int error = 0;             // the code of a refused call, the status of a file that was not served
    bool movesGoods = false;   // coins, items or points of the player's have come or gone
};
}
