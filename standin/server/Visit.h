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
        // "stage/info"; a frame's is "says battle ATTACK" or "hears shout START_GAME".
        std::string name;
        platform::HttpForm parameters;
    };

    static constexpr const char* ROOMS = "/msg/socket"; // The path of frames.

    std::string path;          // "/batch/v1", "/pds/AssetBundles/…"
    std::vector<Call> calls{}; // One, or those of a batch; none for a file or the beacon.
    std::string body{};        // Kept only for what is no call.
    int error = 0;             // The code of a refused call, or the status of a file that was not served.
    bool movesGoods = false;   // Coins, items or points of the player have come or gone.
};
}
