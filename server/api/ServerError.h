#pragma once

#include "platform/data/JsonNode.h"

#include <string>

namespace game::ServerDatas
{
// Why the last call failed: as its answer says, or as the transport found it.
struct Error
{
    static constexpr const char* NO_ANSWER = "-9999";
    static constexpr const char* UNREADABLE_ANSWER = "-8888";

    std::string code{};
    std::string msg{};
    std::string data{};
    std::string api{};

    // What the object lacks stays as it is.
    void DecodeFromJson(const platform::JsonNode& json);
};

// What the game does about an error code. The table `error_msgs` has a row for each.
struct ErrorMsgs
{
    enum class Type
    {
        NONE,
        PASS,
        SHOWPOPUP_RETRY,
        SHOWPOPUP_CONFIRM,
        GOTO_TITLE,
        EXIT_GAME,
        MIN_CLIENT_UPDATE,
        BLACK_LIST_USER,
        INVALID_DEVICE_ID,
        SHOWINDICATOR,
    };

    int code = 0;
    std::string msg; // A locale key.
    Type type = Type::NONE;
};
}
