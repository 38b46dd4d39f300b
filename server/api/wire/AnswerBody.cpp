/*
 * Gives the text of an answer's body, unpacked first if the content type names a gzip stream.
 */
#include "server/api/wire/AnswerBody.h"

#include "framework/core/text/QelExtensionMethod.h"
#include "platform/data/Codecs.h"

namespace game::AnswerBody
{
std::optional<std::string> Unpack(std::string_view contentType, std::string_view body)
{
    if (QelExtensionMethod::IsNullOrEmpty(contentType))
        return std::nullopt;
    // A search, not a comparison, so "custom/gzip; charset=utf-8" counts too. Bodies of other
    // types pass unchanged, even empty ones.
    if (contentType.find(GZIP_TYPE) == std::string_view::npos)
        return std::string(body);
    try
    {
        std::string text = platform::DecompressGzip(body, MAX_SIZE);
        if (QelExtensionMethod::IsNullOrEmpty(text))
            return std::nullopt;
        return text;
    }
    catch (const platform::CodecError&)
    {
        return std::nullopt;
    }
}
}
