/*
 * Serves texts from the packaged JSON through TextPort, looked up by key and then by language.
 * Each call of Use reads the file anew and puts a fresh set in place.
 */
#include "framework/ui/PackagedTexts.h"

#include "framework/core/ports/TextPort.h"
#include "platform/data/JsonNode.h"
#include "platform/data/Paths.h"

namespace game
{
using platform::JsonNode;

namespace
{
struct Texts final : TextPort
{
    std::optional<std::string> Text(std::string_view key) const override
    {
        const JsonNode& text = all[key][language];
        // A missing text shows as its own key, so this never returns an empty optional.
        return text.IsNone() ? std::string(key) : text.Text();
    }
    JsonNode all = JsonNode::ParseRelaxed(platform::Paths::ReadResource("Texts/Texts.json"));
    std::string language;
};
}

void PackagedTexts::Use(std::string_view language)
{
    const auto texts = std::make_shared<Texts>();
    texts->language = language;
    TextPort::Use(texts);
}
}
