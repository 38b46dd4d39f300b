/*
 * Builds a chat message in steps: the constructor stamps it with the present UTC time, and each
 * setter returns the model, so that calls can be chained.
 */
#include "realtime/ChatMessageModel.h"

#include "framework/core/text/QelExtensionMethod.h"
#include "framework/core/time/QelDateTimeExtension.h"

namespace game
{
ChatMessageModel::ChatMessageModel(int messageId)
    : _messageId(messageId), _created(QelDateTimeExtension::ToMilliSecondsStamp(platform::DateTime::UtcNow()))
{
}

ChatMessageModel& ChatMessageModel::SetKey(std::string key)
{
    _key = std::move(key);
    return *this;
}

ChatMessageModel& ChatMessageModel::SetContent(std::string content)
{
    _content = std::move(content);
    return *this;
}

ChatMessageModel& ChatMessageModel::SetCreated(int64_t created)
{
    _created = created;
    return *this;
}

ChatMessageModel& ChatMessageModel::SetSenderInfo(std::string id, std::string name)
{
    // Must come before the id is moved away below. A sender with id 7 and no name is shown as 7.
    _senderName = QelExtensionMethod::IsNullOrEmpty(name) ? id : std::move(name);
    _senderId = std::move(id);
    return *this;
}

ChatMessageModel& ChatMessageModel::SetCompleted(bool completed)
{
    _completed = completed;
    return *this;
}
}
