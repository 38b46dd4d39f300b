#pragma once

#include <cstdint>
#include <string>

namespace game
{
// One line of a guild's chat.
class ChatMessageModel
{
public:
    explicit ChatMessageModel(int messageId); // created now

    int m_id() const { return _messageId; } // its kind
    const std::string& key() const { return _key; }
    const std::string& content() const { return _content; } // a JSON object as text
    int64_t created() const { return _created; }            // milliseconds since 1970
    const std::string& senderId() const { return _senderId; }
    const std::string& senderName() const { return _senderName; }
    bool completed() const { return _completed; }

    ChatMessageModel& SetKey(std::string key);
    ChatMessageModel& SetContent(std::string content);
    ChatMessageModel& SetCreated(int64_t created);
    // Without a name, the id stands for it.
    ChatMessageModel& SetSenderInfo(std::string id, std::string name);
    ChatMessageModel& SetCompleted(bool completed);

private:
    int _messageId;
    int64_t _created;
    std::string _key;
    std::string _content;
    std::string _senderId;
    std::string _senderName;
    bool _completed = false;
};
}
