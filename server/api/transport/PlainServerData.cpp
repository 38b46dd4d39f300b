/*
 * Takes the error, the player's id and the static tables out of an answer; an unreadable one
 * changes nothing.
 */
#include "server/api/transport/PlainServerData.h"

#include "server/api/transport/ServerRequestManager.h"

using namespace platform;

namespace game
{
bool PlainServerData::ParseServerResponse(EServerMethod api, std::string_view text)
{
    const std::optional<JsonNode> answer = JsonNode::TryParse(text);
    if (!answer || !(*answer)["data"].IsObject())
        return false;
    const JsonNode& data = (*answer)["data"];
    // Cleared first, since decoding keeps fields the new error lacks and a success must leave
    // none.
    _error.reset();
    if (data.Has("error"))
        _error.emplace().DecodeFromJson(data["error"]);
    if (data["user_info"].Has("id"))
        _userId = data["user_info"]["id"].Text();
    if (data.Has("statics"))
        ServerRequestManager::Instance().ParseStaticData(data["statics"]);
    return true;
}
}
