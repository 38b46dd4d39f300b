/*
 * Turns keys into texts for the player and holds some helpers for cameras, vectors, ciphers and
 * error messages. Locale gets a text from the TextPort and passes it through
 * ProcessLocaleRegexReplace, which asks the phone's clock and the PlayerPort for the values of its
 * tokens. LocaleFormat fills in numbered arguments instead and leaves those tokens alone. Both
 * return the key and log a warning when there is no text.
 */
#include "framework/core/text/ProjectExtensions.h"

#include "framework/core/bytes/AES.h"
#include "framework/core/ports/PlayerPort.h"
#include "framework/core/ports/TextPort.h"
#include "framework/core/settings/QelBuildSettings.h"
#include "framework/core/text/QELExtension.h"
#include "framework/core/text/QelExtensionMethod.h"
#include "framework/core/text/StringHelper.h"
#include "platform/data/JsonNode.h"
#include "platform/data/Text.h"
#include "platform/device/Log.h"
#include "platform/draw/Camera.h"
#include "platform/draw/output/Screen.h"
#include "platform/net/HttpClient.h"
#include "platform/time/PhoneTime.h"

namespace game
{
namespace
{
std::string Now(std::string_view pattern)
{
    return platform::PhoneTime::Now().Calendar().ToText(pattern);
}

std::string UserName()
{
    const std::string nickname = PlayerPort::Current().Nickname();
    // Without a nickname the profile name serves, reduced to ASCII letters, digits and Hangul
    // syllables; it may end up empty.
    return nickname.empty() ? QELExtension::RemoveSpecialText(PlayerPort::Current().ProfileName(), "")
                            : nickname;
}

struct Token
{
    std::string_view text;
    // A function rather than a finished text, so that the value is worked out when the token is
    // met.
    std::string (*value)();
};

constexpr Token TOKENS[] = {
    {"{yyyy}", [] { return Now("yyyy"); }},
    {"{mm}", [] { return Now("MM"); }},
    {"{dd}", [] { return Now("dd"); }},
    {"{user_name}", UserName},
    {"{fam_name}", [] { return PlayerPort::Current().GuildName(); }},
};

template <size_t COUNT>
std::array<float, COUNT> ReadNumbers(std::string_view text)
{
    // The braces set all numbers to 0, which is what remains when the count of parts differs:
    // "1.5,2" fills two numbers, but "1.5" leaves both at 0.
    std::array<float, COUNT> numbers{};
    const auto parts = StringHelper::Split(text, ',');
    if (parts.size() == COUNT)
        std::ranges::transform(parts, numbers.begin(), QelExtensionMethod::ToFloat);
    return numbers;
}
}

std::string ProjectExtensions::Locale(std::string_view key)
{
    const auto text = TextPort::Current().Text(key);
    if (text)
        return ProcessLocaleRegexReplace(*text);
    platform::Log::Warning("로케일이 로드되지 않은 상태에서 호출됨!: " + std::string(key));
    return std::string(key);
}

std::string ProjectExtensions::LocaleFormat(std::string_view key,
                                            std::span<const platform::FormatArgument> arguments)
{
    const auto text = TextPort::Current().Text(key);
    if (!text)
    {
        platform::Log::Warning("로케일이 로드되지 않은 상태에서 호출됨!");
        return std::string(key);
    }
    // A text whose placeholders don't fit must not stop the caller, so the error ends here and the
    // raw text is shown.
    try
    {
        return platform::FormatList(*text, arguments);
    }
    catch (const platform::FormatError& error)
    {
        platform::Log::Error("Text of \"" + std::string(key) + "\": " + error.what());
        return *text;
    }
}

std::string ProjectExtensions::ProcessLocaleRegexReplace(std::string_view text)
{
    std::string result(text);
    // The search comes first so that the clock and the player are not asked for texts without the
    // token.
    for (const auto& [token, value] : TOKENS)
        if (result.find(token) != result.npos)
            StringHelper::ReplaceAll(result, token, value());
    return result;
}

std::string ProjectExtensions::RemoveEmoji(std::string_view text)
{
    std::u16string units = platform::ToUtf16(text);
    std::erase_if(units,
                  [](char16_t unit)
                  {
                      const std::string_view category = platform::UnicodeCategory(unit);
                      // Characters beyond the first 65536 are stored as two halves, so all of them
                      // go, not just emoji. "Me" covers marks such as the keycap frame.
                      return category.starts_with('C') || category == "Me"; // Halves of a pair are "Cs".
                  });
    return platform::ToUtf8(units);
}

void ProjectExtensions::SetResolution(platform::Camera& camera, float referenceWidth, float referenceHeight)
{
    const platform::Vec2 screen = platform::Screen::Size();
    if (screen.x / screen.y >= referenceWidth / referenceHeight)
        return;
    // The size is half the height shown. With a reference of 1280 x 720 on a square screen it
    // becomes 640: a height of 1280, and so a width of 1280 too.
    camera.size = referenceWidth * 0.5f * screen.y / screen.x;
    camera.fitsWidth = false; // It is fitted now.
}

platform::Vec2 ProjectExtensions::ConvertToVector2(std::string_view text)
{
    const auto [x, y] = ReadNumbers<2>(text);
    return {x, y};
}

platform::Vec3 ProjectExtensions::ConvertToVector3(std::string_view text)
{
    const auto [x, y, z] = ReadNumbers<3>(text);
    return {x, y, z};
}

std::string ProjectExtensions::Encrypt(std::string_view text)
{
    const std::string_view content = platform::Trim(text);
    // Text that counts as empty comes back as it was given, blanks included; other text is
    // encrypted without the blanks at its ends.
    if (QelExtensionMethod::IsNullOrEmpty(text) || content.empty())
        return std::string(text);
    return AES::Instance().Encrypt(content);
}

std::string ProjectExtensions::Decrypt(std::string_view text)
{
    std::string cipher(text);
    if (QelExtensionMethod::IsNullOrEmpty(text))
        return cipher;
    // Decoding a URL form turns "+" into a blank, so blanks are turned back before decrypting.
    std::ranges::replace(cipher, ' ', '+');
    return AES::Instance().Decrypt(cipher);
}

void ProjectExtensions::SendSlackMessage(std::string_view content, std::string_view title)
{
    using platform::JsonNode;
    const std::string& channel = QelBuildSettings::SLACK_CHANNEL_URL();
    // DEV_STABLE sends nothing either. The test for an empty channel also covers a build without
    // its settings resource, which counts as DEV.
    if (!QelBuildSettings::IsDev() || channel.empty())
        return;
    JsonNode attachment = JsonNode::Object();
    attachment.Set("color", "929292").Set("title", title).Set("text", content);
    JsonNode message = JsonNode::Object();
    message.Set("attachments", JsonNode::Array({attachment}));

    auto request = platform::HttpRequest::Post(channel, message.ToText(), "application/json");
    request.headers.Add("Method", "POST");
    platform::HttpClient::Send(std::move(request));
}
}
