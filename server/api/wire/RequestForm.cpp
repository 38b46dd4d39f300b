/*
 * Seals a request's content into a form and opens such a form again. Seal writes the content as
 * one text, scrambles it with the chosen key and encodes it as Base64, beside the key's name and a
 * check sum of the plain text. Open goes the way back and returns nothing unless the sum and the
 * first two fields fit.
 */
#include "server/api/wire/RequestForm.h"

#include "framework/core/bytes/MD5.h"
#include "framework/core/text/QelExtensionMethod.h"
#include "platform/data/Codecs.h"
#include "server/api/wire/ScrambleKeys.h"

using namespace platform;

namespace game::RequestForm
{
namespace
{
constexpr size_t CHECK_SUM_DIGITS = 8;
constexpr std::string_view RESERVED = R"(@&;:<>=?'/\!#%+$,{}|^[]`")";

// The server expects these very bytes, which are not those of Url::Escape.
void AppendEscaped(std::string& text, std::string_view value)
{
    static constexpr char DIGITS[] = "0123456789abcdef";
    for (const char letter : value)
    {
        // A plain char may be negative, and so would be the index into DIGITS. "é" in UTF-8
        // becomes "%c3%a9", and "+" becomes "%2b", which keeps it apart from a space.
        const auto byte = static_cast<unsigned char>(letter);
        if (letter == ' ')
            text += '+';
        else if (byte < ' ' || byte > '~' || RESERVED.find(letter) != std::string_view::npos)
            text.append({'%', DIGITS[byte / 16], DIGITS[byte % 16]});
        else
            text += letter;
    }
}

std::string CheckSum(std::string_view text)
{
    return MD5::Encrypt(text).substr(0, CHECK_SUM_DIGITS);
}

std::string KeyName(int keyIndex)
{
    return "v1_" + std::to_string(keyIndex);
}

// The view points into `form` and must not outlive it. A missing field reads as empty.
std::string_view Field(const HttpForm& form, std::string_view name)
{
    const std::string* field = FindField(form, name);
    return field ? *field : std::string_view();
}

// Empty for what can't be read.
std::string Unscramble(std::string_view data, std::string_view keyName)
{
    try
    {
        for (int key = 0; key < ScrambleKeys::COUNT; ++key)
        {
            // Scrambling again with the same key has to restore the text, so Scramble must stay
            // its own inverse. An unknown key name gives an empty text.
            if (keyName == KeyName(key))
                return ScrambleKeys::OfGame().Scramble(DecodeBase64(data), key);
        }
        return {};
    }
    catch (const CodecError&)
    {
        return {};
    }
}
}

std::string ParameterText(const Content& content)
{
    // Open expects these two fields first and in this order, as in
    // "dummy=5&device_id=ab&user_id=42".
    std::string text = "dummy=" + std::to_string(content.dummy) + "&device_id=" + content.deviceId;
    for (const auto& [name, value] : content.parameters)
    {
        text.append("&").append(name).append("=");
        AppendEscaped(text, value);
    }
    return text;
}

HttpForm Seal(const Content& content, int keyIndex)
{
    const std::string text = ParameterText(content);
    // The sum is taken from the text before scrambling, so Open can check it only after
    // unscrambling.
    return {{"_data", EncodeBase64(ScrambleKeys::OfGame().Scramble(text, keyIndex))},
            {"_t", KeyName(keyIndex)},
            {"_c", CheckSum(text)},
            {"_ca", content.osKey}};
}

std::optional<Content> Open(const HttpForm& form)
{
    const std::string text = Unscramble(Field(form, "_data"), Field(form, "_t"));
    const HttpForm fields = DecodeForm(text);
    // The size is checked before the fields are indexed, which matters for an unreadable form
    // whose text is empty.
    if (CheckSum(text) != Field(form, "_c") || fields.size() < 2 || fields[0].first != "dummy" ||
        fields[1].first != "device_id")
        return std::nullopt;
    return Content{.dummy = QelExtensionMethod::ToLong(fields[0].second),
                   .deviceId = fields[1].second,
                   .parameters = {fields.begin() + 2, fields.end()},
                   .osKey = std::string(Field(form, "_ca"))};
}
}
