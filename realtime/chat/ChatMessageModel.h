#pragma once

#include "platform/data/OrderedMap.h"
#include "realtime/chat/EChatMsgID.h"
#include "realtime/chat/MessageModel.h"
#include "realtime/frame/MsgValue.h"
#include "realtime/records/Setter.h"

#include <concepts>
#include <cstdint>
#include <functional>
#include <memory>
#include <string>
#include <string_view>

namespace game
{
// One line of a guild's chat, wherever it comes from.
class ChatMessageModel final : public MessageModel
{
public:
    static constexpr std::string_view EMPTY_MESSAGE = "EMPTY_MESSAGE";

    ChatMessageModel(); // A text of the player's own, written now.
    explicit ChatMessageModel(int32_t kind);

    // Throws InvalidMessageModelException without a kind.
    static std::shared_ptr<ChatMessageModel> Parse(const platform::JsonNode& node);
    // None for a text that is no line.
    template <std::convertible_to<std::string_view> Text>
    static std::shared_ptr<ChatMessageModel> Parse(const Text& json)
    {
        return ParseText(json);
    }

    int32_t m_id() const { return _m_id; } // An EChatMsgID.
    const std::string& key() const;        // Made of sender and time if none was given.
    const std::string& senderId() const;   // The player if none was given.
    const std::string& senderName() const { return _senderName; }
    const std::string& content() const { return _content; } // A text, an emoji, or JSON text.
    int64_t created() const { return _created; }            // In milliseconds since 1970.
    bool completed() const { return _completed; }           // Nobody needs to answer any more.
    bool isDirty() const { return _isDirty; }               // Its cell shows an older state.
    bool isMyMessage() const;
    bool IsGSMessage() const; // The game server has written it.

    SETTER(SetKey, _key)
    SETTER(SetMessageId, _m_id)
    SETTER(SetCompleted, _completed)
    SETTER(SetContent, _content)
    SETTER(SetDirty, _isDirty)
    SETTER(SetCreated, _created)
    // An empty name stands for the one by which the guild knows him.
    ChatMessageModel& SetSenderInfo(std::string id, std::string name);

    platform::JsonNode ToJson() const override;
    std::string ToJsonString() const override; // The body of a chat shout.

    // ---- Given by the interface, not used by the game
    static std::shared_ptr<ChatMessageModel> NONE(); // Stands for no line.
    bool IsExpired() const;
    bool isValid() const; // There is something to show.
    MsgMap ToDictionary() const;

private:
    static std::shared_ptr<ChatMessageModel> ParseText(std::string_view json);

    int32_t _m_id;
    int64_t _created;
    mutable std::string _key;
    mutable std::string _senderId;
    std::string _senderName;
    std::string _content;
    bool _completed = false;
    bool _isDirty = true;
};

namespace ChatMessageModelCollectionExtension
{
using ChatMessages = platform::OrderedMap<std::string, std::shared_ptr<ChatMessageModel>>;
using AssignTest = std::function<bool(const ChatMessageModel& stored, const ChatMessageModel& newer)>;

// A line that is there already only gets the new content, and only if the test agrees.
void AddOrUpdateChatMessageModel(ChatMessages& lines, const std::string& key,
                                 std::shared_ptr<ChatMessageModel> line, const AssignTest& test = {});
}
}
