/*
 * Builds, reads and writes single lines of the guild's chat and merges them into a collection.
 * Parse starts from a line of the player's own and overwrites what the JSON brings; ToJson writes
 * the same fields back. Key and sender id are filled in when first asked for and then kept, so
 * sender and time have to be set before key() is called. A sender without a name gets one from the
 * guild's profiles or the channel.
 */
#include "realtime/chat/ChatMessageModel.h"

#include "account/profile/PlayersOwn.h"
#include "account/profile/ProfileHelper.h"
#include "framework/core/json/Obj2String.h"
#include "framework/core/text/QelExtensionMethod.h"
#include "framework/core/time/ServerTime.h"
#include "platform/data/Format.h"
#include "platform/scene/Global.h"
#include "realtime/ports/GuildChannelPort.h"
#include "server/model/ServerModel.h"
#include "server/records/guild/FamilyMemberInfo.h"
#include "server/records/identity/AdventureUserProfile.h"
#include "server/statics/guild/ChatMsg.h"

namespace game
{
using platform::JsonNode;
using QelExtensionMethod::IsNullOrEmpty;
using ServerDatas::AdventureUserProfile;

namespace
{
constexpr int CHAT_NAME_LENGTH = 10;

int64_t ChatTime()
{
    // The server's clock in milliseconds, the same scale as `_created`, so that IsExpired can
    // subtract the two.
    return static_cast<int64_t>(ServerTime::Now().UnixMilliseconds());
}

bool IsGuildMember(const std::string& id)
{
    return std::ranges::any_of(ServerModel::Instance().family_member_info_list(),
                               [&](const auto& member) { return member->user_id() == id; });
}

std::string ChatNameOf(const std::string& id, const std::string& nickname, const std::string& imageUrl = {},
                       const std::string& customIds = {})
{
    return ProfileHelper::Name(
        AdventureUserProfile::PaserToAdventureUserProfile(id, nickname, imageUrl, customIds),
        CHAT_NAME_LENGTH);
}

// The name of a sender who came without one.
std::string KnownNameOf(const std::string& id)
{
    // A member is named from his profile, or from his id alone if there is none. For others the
    // name known to the channel is used as it is, and failing that the id serves as nickname.
    if (IsGuildMember(id))
    {
        const auto profile = AdventureUserProfile::GetUserDataById(id);
        return profile ? ChatNameOf(id, profile->nickname(), profile->img_url(), profile->custom_ids())
                       : ChatNameOf(id, {});
    }
    const std::optional<std::string> seenInChat = GuildChannelPort::Current().ProfileName(id);
    return seenInChat ? *seenInChat : ChatNameOf(id, id);
}

// Numbers are read from their text, as ToJson writes them. What can't be parsed throws, with the
// complaint as its message.
template <class T>
T ReadNumber(const JsonNode& node, std::string_view key, const char* complaint)
{
    const std::optional<T> number = platform::ParseNumber<T>(node[key].Text());
    if (!number)
        throw MessageModel::InvalidMessageModelException(complaint);
    return *number;
}
}

std::shared_ptr<ChatMessageModel> ChatMessageModel::NONE()
{
    // One object shared by all callers: a setter called on it changes it for everybody.
    static platform::Global<std::shared_ptr<ChatMessageModel>> none(
        [] { return std::make_shared<ChatMessageModel>(EChatMsgID::EMPTY_MESSAGE); });
    return *none;
}

// The sender id stays empty until senderId() fills in the player's.
ChatMessageModel::ChatMessageModel()
    : _m_id(EChatMsgID::GEN_MESSAGE), _created(ChatTime()), _senderName(PlayersOwnName())
{
}

ChatMessageModel::ChatMessageModel(int32_t kind) : _m_id(kind), _created(ChatTime())
{
    // Filled in here so that key() and senderId() don't put the player's own values in an empty
    // line. Lines of other kinds start without a name.
    if (kind == EChatMsgID::EMPTY_MESSAGE)
        _key = _senderId = _senderName = EMPTY_MESSAGE;
}

std::shared_ptr<ChatMessageModel> ChatMessageModel::Parse(const JsonNode& node)
{
    // Only the kind is required. A line without "created" keeps the present time, and one that
    // lacks either sender field stays the player's own.
    if (!node.Has("m_id"))
        throw InvalidMessageModelException("No type property in data.");
    const auto line = std::make_shared<ChatMessageModel>();
    line->SetMessageId(ReadNumber<int32_t>(node, "m_id", "Invalid type data."));
    if (node.Has("key"))
        line->SetKey(node["key"].Text());
    if (node.Has("sender_id") && node.Has("sender_name"))
        line->SetSenderInfo(node["sender_id"].Text(), node["sender_name"].Text());
    if (node.Has("created"))
        line->SetCreated(ReadNumber<int64_t>(node, "created", "Invalid created data."));
    if (node.Has("content"))
        line->SetContent(node["content"].Text());
    return line;
}

std::shared_ptr<ChatMessageModel> ChatMessageModel::ParseText(std::string_view json)
{
    try
    {
        return Parse(JsonNode::Parse(json, JsonNode::EmptyTexts::KEEP));
    }
    catch (const std::runtime_error&) // It is no JSON, or no line.
    {
        return nullptr;
    }
}

const std::string& ChatMessageModel::key() const
{
    // Sender "u7" and time 1000 give "u7|1000". Once made, the key doesn't follow later changes of
    // sender or time.
    if (IsNullOrEmpty(_key))
        _key = platform::Format("{0}|{1}", senderId(), _created);
    return _key;
}

const std::string& ChatMessageModel::senderId() const
{
    if (IsNullOrEmpty(_senderId))
        _senderId = PlayersOwnId();
    return _senderId;
}

bool ChatMessageModel::isMyMessage() const
{
    return senderId() == PlayersOwnId();
}

bool ChatMessageModel::IsGSMessage() const
{
    // That is 1 to 11, 14, and 16 to 21. The friendly status update, 15, and the pockets, 31 to
    // 34, are not among them.
    return (_m_id >= EChatMsgID::FP_RANK_MESSAGE && _m_id <= EChatMsgID::ALLCLEAR_MESSAGE) ||
           _m_id == EChatMsgID::HEART_SEND_MESSAGE ||
           (_m_id >= EChatMsgID::THREE_STAR_MESSAGE && _m_id <= EChatMsgID::HARD_STAGE_MESSAGE);
}

bool ChatMessageModel::IsExpired() const
{
    if (_created < 0)
        return true;
    // What members write never expires, unless its time is negative.
    if (!IsGSMessage())
        return false;
    const auto row = ServerStatics::ChatMsg::GetData(_m_id);
    // A kind without a row counts as expired. The limit itself does too: with a lifetime of 500, a
    // line from 1000 is expired at 1500.
    return !row || ChatTime() - _created >= row->Lifetime();
}

bool ChatMessageModel::isValid() const
{
    return !IsNullOrEmpty(_content);
}

ChatMessageModel& ChatMessageModel::SetSenderInfo(std::string id, std::string name)
{
    // The name comes first, because KnownNameOf needs the id that the next line moves away.
    _senderName = IsNullOrEmpty(name) ? KnownNameOf(id) : std::move(name);
    _senderId = std::move(id);
    return *this;
}

JsonNode ChatMessageModel::ToJson() const
{
    JsonNode node = JsonNode::Object();
    node.Set("key", key());
    node.Set("sender_id", senderId());
    node.Set("sender_name", _senderName);
    // Time and kind are written as text here, whereas ToDictionary keeps them as numbers.
    node.Set("created", std::to_string(_created));
    node.Set("m_id", std::to_string(_m_id));
    node.Set("content", _content);
    return node;
}

std::string ChatMessageModel::ToJsonString() const
{
    return QelExtensionMethod::Obj2String(ToJson());
}

MsgMap ChatMessageModel::ToDictionary() const
{
    return Payload({{"key", key()},
                    {"sender_id", senderId()},
                    {"sender_name", _senderName},
                    {"created", _created},
                    {"m_id", _m_id},
                    {"content", _content}});
}

void ChatMessageModelCollectionExtension::AddOrUpdateChatMessageModel(ChatMessages& lines,
                                                                      const std::string& key,
                                                                      std::shared_ptr<ChatMessageModel> line,
                                                                      const AssignTest& test)
{
    // An existing line keeps its object, sender, time and flags, so whoever holds it sees the new
    // content. Without a test the content is always replaced. The given key decides, not the
    // line's own.
    const auto* stored = lines.Find(key);
    if (!stored)
        lines.Set(key, std::move(line));
    else if (!test || test(**stored, *line))
        (*stored)->SetContent(line->content());
}
}
