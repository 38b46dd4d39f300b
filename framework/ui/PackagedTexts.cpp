#include "framework/ui/PackagedTexts.h"

#include "framework/core/CorePorts.h"
#include "platform/data/JsonNode.h"
#include "platform/data/Paths.h"

namespace game
{
using platform::JsonNode;

void PackagedTexts::Use(std::string_view language)
{
    const std::string file = platform::Paths::ReadResource("Texts/Texts.json");
    const auto texts = std::make_shared<const JsonNode>(JsonNode::ParseRelaxed(file));
    CorePorts::it().localeText = [texts, language = std::string(language)](std::string_view key)
    {
        const JsonNode& text = (*texts)[key][language];
        return std::optional(text.IsNone() ? std::string(key) : text.Text());
    };
}
}
