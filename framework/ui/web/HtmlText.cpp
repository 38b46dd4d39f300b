/*
 * Decodes HTML text piece by piece. Take reads an entity or a single byte off the front of the
 * caller's view, and Append stores it, folding white space into one space. TakeAll hands out the
 * trimmed result, and ValueIn runs the same decoding over the value of an attribute.
 */
#include "framework/ui/web/HtmlText.h"

#include "platform/data/Text.h"

namespace game
{
namespace
{
struct Entity
{
    std::string_view name;
    std::string_view text;
};
constexpr Entity ENTITIES[]{
    {"amp", "&"},   {"lt", "<"},    {"gt", ">"},     {"quot", "\""},  {"apos", "'"},  {"nbsp", " "},
    {"copy", "©"},  {"reg", "®"},   {"hellip", "…"}, {"middot", "·"}, {"bull", "•"},  {"ndash", "–"},
    {"mdash", "—"}, {"lsquo", "‘"}, {"rsquo", "’"},  {"ldquo", "“"},  {"rdquo", "”"}, {"times", "×"},
};

bool IsHtmlSpace(char c)
{
    // The range from tab to carriage return also covers line feed, vertical tab and form feed.
    return c == ' ' || (c >= '\t' && c <= '\r');
}

// Empty unless the name is one such as "#44032" or "#xac00".
std::string CharacterOf(std::string_view name)
{
    if (!name.starts_with('#'))
        return {};
    const bool isHex = name.size() > 1 && (name[1] == 'x' || name[1] == 'X');
    const std::string digits(name.substr(isHex ? 2 : 1));
    const long code = std::strtol(digits.c_str(), nullptr, isHex ? 16 : 10);
    // Refuses 0, which strtol also gives when there are no digits, as well as surrogates and codes
    // beyond Unicode.
    const bool isCharacter = code > 0 && code < 0x110000 && (code < 0xD800 || code > 0xDFFF);
    if (!isCharacter)
        return {};
    const auto unit = [](long value) { return static_cast<char16_t>(value); };
    // Codes from 0x10000 on need a surrogate pair. 0xD7C0 is 0xD800 less 0x40, the share of
    // 0x10000 in the upper half: 0x1F600 gives 0xD83D and 0xDE00.
    return platform::ToUtf8(code < 0x10000
                                ? std::u16string{unit(code)}
                                : std::u16string{unit(0xD7C0 + (code >> 10)), unit(0xDC00 + (code & 0x3FF))});
}

// Empty for what is no such name.
std::string Named(std::string_view name)
{
    const auto* known = std::ranges::find(ENTITIES, name, &Entity::name);
    return known == std::end(ENTITIES) ? CharacterOf(name) : std::string(known->text);
}
}

void HtmlText::Take(std::string_view& html)
{
    // Counts the ampersand and the semicolon: "&#x10ffff;" just fits. The limit keeps a lone
    // ampersand from being paired with a semicolon far behind it.
    constexpr size_t LONGEST_NAME = 10;
    const size_t end = html[0] == '&' ? html.substr(0, LONGEST_NAME).find(';') : html.npos;
    const std::string named = end == html.npos ? "" : Named(html.substr(1, end - 1));
    // An unknown name yields only its ampersand as text; the characters after it are read by the
    // next calls. `html` must not be empty.
    Append(named.empty() ? html.substr(0, 1) : named);
    html.remove_prefix(named.empty() ? 1 : end + 1);
}

void HtmlText::Append(std::string_view character)
{
    if (!IsHtmlSpace(character[0]))
        _text += character;
    else if (!_text.empty() && _text.back() != ' ')
        _text += ' ';
}

std::string HtmlText::TakeAll()
{
    const std::string text = std::exchange(_text, {});
    return std::string(platform::Trim(text));
}

std::string HtmlText::ValueIn(std::string_view tag, std::string_view attribute)
{
    // White space has to stand before the attribute, so "data-href=" is not taken for "href=".
    const auto isAtIt = [&]
    { return IsHtmlSpace(tag[0]) && platform::EqualsNoCase(tag.substr(1, attribute.size()), attribute); };
    while (!tag.empty() && !isAtIt())
        tag.remove_prefix(1);
    // Skips the space and the attribute. If it was not found, the tag is empty here, nothing is
    // removed and the value is empty.
    tag.remove_prefix(std::min(1 + attribute.size(), tag.size()));
    const bool isQuoted = tag.starts_with('"') || tag.starts_with('\'');
    const size_t end = isQuoted ? tag.find(tag[0], 1) : tag.find_first_of(" \t\r\n");
    // The flag counts as 1 and drops the opening quote; the closing one is already cut off at
    // `end`. Without an end the value runs to the end of the tag.
    std::string_view quoted = tag.substr(0, end).substr(isQuoted);
    HtmlText value;
    while (!quoted.empty())
        value.Take(quoted);
    return value._text;
}
}
