/*
 * Names the cached picture files of notices and keeps the index that maps a notice's id to its
 * picture address. EnterInIndex loads the index, compares the known address with the present one,
 * and on a change removes the old file and writes the index back.
 */
#include "services/notices/PublicNotificationImageData.h"

#include "framework/core/text/StringHelper.h"
#include "platform/data/Files.h"
#include "platform/data/JsonNode.h"
#include "platform/data/Paths.h"

namespace game
{
namespace Files = platform::Files;
using platform::JsonNode;
using platform::Paths::TemporaryCache;

namespace
{
// Hashed like a picture's name, but stored without the ending, so the sweep below passes over the
// index.
constexpr std::string_view PUBLIC_NOTIFICATION_IMAGE_DATA_PATH = "PUBLIC_NOTIFICATION_IMAGE_DATA_PATH";
constexpr std::string_view ENDING = ".pnd";

std::string PathOf(std::string_view text)
{
    return TemporaryCache() + "/" + std::to_string(StringHelper::HashCode(text));
}

// Addresses by id. Without an index nobody knows what the pictures belong to, and they go.
JsonNode LoadPublicNotificationImageData()
{
    if (const auto text = Files::Read(PathOf(PUBLIC_NOTIFICATION_IMAGE_DATA_PATH)))
        return JsonNode::TryParse(*text).value_or(JsonNode());
    for (const std::string& name : Files::List(TemporaryCache()))
    {
        if (name.ends_with(ENDING))
            Files::Remove(TemporaryCache() + "/" + name);
    }
    return {};
}
}

std::string PublicNotificationImageData::cachedFilePath() const
{
    // The id is part of the hashed text, so two notices with the same address still have separate
    // files.
    return PathOf(std::to_string(id) + imageUrl).append(ENDING);
}

void PublicNotificationImageData::EnterInIndex() const
{
    JsonNode index = LoadPublicNotificationImageData();
    const std::string key = std::to_string(id);
    const PublicNotificationImageData known{id, index[key].Text()};
    if (known.imageUrl == imageUrl)
        return;
    Files::Remove(known.cachedFilePath());
    index.Set(key, imageUrl);
    Files::Write(PathOf(PUBLIC_NOTIFICATION_IMAGE_DATA_PATH), index.ToText());
}
}
