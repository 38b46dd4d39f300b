/*
 * Tells whether a message begins like one of the texts behind the keys.
 */
#include "framework/ui/popups/MessagePicture.h"

#include "framework/core/ports/TextPort.h"
#include "platform/scene/template/Fields.h"

namespace game
{
FIELDS(MessagePicture, keys)

bool MessagePicture::Illustrates(std::string_view message) const
{
    const auto begins = [message](const std::string& key)
    {
        const std::string text = TextPort::Current().Text(key).value_or("");
        const std::string beginning = text.substr(0, text.find('{'));
        // An empty beginning, from a missing text or a leading '{', would match every message.
        return !beginning.empty() && message.starts_with(beginning);
    };
    return std::ranges::any_of(keys, begins);
}
}
