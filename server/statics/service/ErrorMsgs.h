#pragma once

#include "server/api/ServerError.h"
#include "server/statics/table/StaticRow.h"

namespace game::ServerStatics
{
// What the player reads, and what the game does, when the server answers with an error code.
struct ErrorMsgs : StaticRow<ErrorMsgs>
{
    KEY_COLUMN(int, code);
    COLUMN(std::string, msg); // A locale key.
    COLUMN(int, type);        // A Type.

    using Type = ServerDatas::ErrorMsgs::Type;

    // Makes a row for a code that the table doesn't know.
    ErrorMsgs& Set(int newCode, std::string_view newMsg, Type newType)
    {
        code = newCode;
        msg = newMsg;
        type = static_cast<int>(newType);
        return *this;
    }
};
}
