/*
 * Turns a stored guild message into a line of the chat and remembers the youngest message seen.
 * Each conversion also offers its message as the latest, so converting a batch in any order ends
 * with the youngest.
 */
#include "server/records/mail/AdventureMessage.h"

#include "framework/core/text/QelExtensionMethod.h"
#include "platform/scene/Global.h"
#include "realtime/chat/ChatMessageModel.h"
#include "server/records/identity/AdventureUserProfile.h"

using namespace platform;

namespace game::ServerDatas
{
using namespace QelExtensionMethod;

namespace
{
SessionGlobal<RecordPtr<AdventureMessage>> latest;
}

RecordPtr<AdventureMessage> AdventureMessage::GetLatestMessage()
{
    return *latest;
}

void AdventureMessage::SetLatestMessage(RecordPtr<AdventureMessage> inMessage)
{
    // Null is ignored. With 1000 held, a message of 999 is dropped, while another of 1000 replaces
    // it.
    if (inMessage && (!*latest || ToLong((*latest)->created()) <= ToLong(inMessage->created())))
        *latest = std::move(inMessage);
}

std::shared_ptr<ChatMessageModel> AdventureMessage::ToChatMessageModel()
{
    JsonNode content = JsonNode::Object();
    // Only texts that are filled go into the content, so a missing key means an empty field.
    for (const auto& [key, text] :
         {std::pair{"limit_res_cnt", &_limit_res_cnt}, {"value", &_value}, {"responses", &_responses}})
        if (!IsNullOrEmpty(*text))
            content.Set(key, *text);

    const auto line = std::make_shared<ChatMessageModel>(ToInt(_m_id));
    line->SetContent(content.ToText())
        .SetCreated(ToLong(_created))
        .SetKey(_message_key)
        .SetSenderInfo(_sender_id, AdventureUserProfile::GetUserDataById(_sender_id)->nickname())
        .SetCompleted(ToBool(_completed));
    SetLatestMessage(Share());
    return line;
}
}
