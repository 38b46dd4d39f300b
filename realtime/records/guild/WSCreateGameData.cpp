/*
 * Turns the news that a guild member has opened a game into a record, and the record into a chat
 * line. Both Create methods only read the fields and leave the judging to GameOf, so live news and
 * history entries pass the same test. ToJSON and ToMessage go the other way, and their text
 * becomes the content of the line. SetTm keeps tm and dt in step, so the time has to be set
 * through it.
 */
#include "realtime/records/guild/WSCreateGameData.h"

#include "account/profile/PlayersOwn.h"
#include "framework/core/json/Obj2String.h"
#include "framework/core/text/QelExtensionMethod.h"
#include "realtime/frame/PacketMessageExtension.h"
#include "server/records/identity/AdventureUserProfile.h"

namespace game
{
using namespace PacketMessageExtension;
using platform::JsonNode;
using QelExtensionMethod::IsNullOrEmpty;
using ServerDatas::AdventureUserProfile;

namespace
{
std::optional<WSCreateGameData> GameOf(const std::string& type, std::string id, std::string owner,
                                       int64_t seconds)
{
    // Another kind of message, or an empty id or owner, gives no record. The time isn't judged
    // here.
    if (type != WSCreateGameData::MESSAGE_TYPE || IsNullOrEmpty(id) || IsNullOrEmpty(owner))
        return std::nullopt;
    return WSCreateGameData().SetGameId(std::move(id)).SetOwner(std::move(owner)).SetTm(seconds);
}
}

std::optional<WSCreateGameData> WSCreateGameData::Create(const MsgMap& payload)
{
    return GameOf(GetString(payload, "m_type"), GetString(payload, "game_id"), GetString(payload, "owner"),
                  GetLong(payload, "tm"));
}

std::optional<WSCreateGameData> WSCreateGameData::Create(const JsonNode& entry)
{
    // A stored entry has its seconds as text, the form that ToJSON writes. If the text isn't a
    // number, the entry is dropped.
    const auto seconds = platform::ParseNumber<int64_t>(entry["tm"].Text());
    return seconds ? GameOf(entry["m_type"].Text(), entry["game_id"].Text(), entry["owner"].Text(), *seconds)
                   : std::nullopt;
}

std::shared_ptr<ChatMessageModel> WSCreateGameData::ParseToChatMessage() const
{
    const auto profile = AdventureUserProfile::GetUserDataById(owner);
    const auto line = std::make_shared<ChatMessageModel>(EChatMsgID::BLITZ_SEND_MESSAGE);
    // The key is the game's id, as in the line of WSShoutFriendlyStatusUpdate, so both lines of
    // one game carry the same key. Without a profile the owner's id stands in for the name. The
    // line counts in milliseconds: a tm of 1700000000 becomes 1700000000000.
    line->SetKey(game_id)
        .SetContent(ToMessage())
        .SetSenderInfo(owner, profile ? profile->nickname() : owner)
        .SetCreated(static_cast<int64_t>(dt.UnixMilliseconds()));
    return line;
}

JsonNode WSCreateGameData::ToJSON() const
{
    JsonNode node = JsonNode::Object();
    node.Set("game_id", game_id);
    node.Set("m_type", m_type);
    node.Set("owner", owner);
    node.Set("tm", std::to_string(tm));
    return node;
}

std::string WSCreateGameData::ToMessage() const
{
    return QelExtensionMethod::Obj2String(ToJSON());
}

bool WSCreateGameData::IsMyGame() const
{
    return owner == PlayersOwnId();
}

WSCreateGameData& WSCreateGameData::SetTm(int64_t seconds)
{
    tm = seconds;
    dt = ServerTime::FromUnixSeconds(static_cast<double>(seconds));
    return *this;
}
}
