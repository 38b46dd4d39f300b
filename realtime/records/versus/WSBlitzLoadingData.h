#pragma once

#include "realtime/frame/MsgValue.h"
#include "realtime/records/versus/IWSRoyalModel.h"

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace game
{
// The players of a room load their game.
struct WSBlitzLoadingData : IWSRoyalModel
{
    static constexpr std::string_view LOADING_TYPE_START = "START_LOADING";
    static constexpr std::string_view LOADING_TYPE_USER_LOADING = "USER_LOADING";

    WSBlitzLoadingData(std::string_view type, std::string roomName, std::string text, int64_t time);
    static std::optional<WSBlitzLoadingData> Create(const MsgMap& payload);

    std::string m_type;
    std::string name;
    std::string body;
    int64_t tm = 0;                         // By the server's clock, in milliseconds since 1970.
    std::vector<std::string> loading_users; // Their ids, each once.
};
}
