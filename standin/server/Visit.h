#pragma once

#include "platform/net/HttpForm.h"

#include <string>
#include <vector>

namespace standin
{
// A request, as the server has written it down.
struct Visit
{
    struct Call
    {
        std::string name; // "stage/info"
        platform::HttpForm parameters;
    };

    std::string path;          // "/batch/v1", "/pds/AssetBundles/…"
    std::vector<Call> calls{}; // its one call, or those of its batch; none for a file or the beacon
    std::string body{};        // of what is no call
    int error = 0;             // the code of a refused call, the status of a file that was not served
};
}
