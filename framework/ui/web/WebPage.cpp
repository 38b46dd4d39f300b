#include "framework/ui/web/WebPage.h"

#include "platform/data/Text.h"

namespace game
{
namespace
{
using platform::EqualsNoCase;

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

// What they hold is not for readers.
constexpr std::string_view HIDDEN[]{"script", "style", "noscript", "template", "svg"};
// They stand within a line; all others begin a new paragraph.
constexpr std::string_view INLINE[]{"abbr",   "b",     "big",  "code", "em", "font",  "i",
                                    "img",    "label", "mark", "q",    "s",  "small", "span",
                                    "strong", "sub",   "sup",  "u",    "wbr"};

template <size_t N>
bool IsOneOf(std::string_view name, const std::string_view (&names)[N])
{
    return std::ranges::any_of(names, [&](std::string_view other) { return EqualsNoCase(name, other); });
}

bool IsSpace(char c)
{
    return c == ' ' || (c >= '\t' && c <= '\r');
}

class Reader
{
public:
    explicit Reader(std::string_view html) : _rest(html) {}

    WebPage Read()
    {
        while (!_rest.empty())
        {
            if (_rest.starts_with("<!--"))
                SkipPast("-->");
            else if (IsAtTag())
                ReadTag();
            else
                ReadText();
        }
        EndParagraph();
        return std::move(_page);
    }

private:
    bool IsAtTag() const
    {
        const char next = _rest.size() > 1 && _rest[0] == '<' ? _rest[1] : ' ';
        return next == '/' || next == '!' || (next >= 'A' && next <= 'Z') || (next >= 'a' && next <= 'z');
    }

    void SkipPast(std::string_view end)
    {
        const size_t place = _rest.find(end);
        _rest.remove_prefix(place == _rest.npos ? _rest.size() : place + end.size());
    }

    void SkipElement(std::string_view name)
    {
        do
            SkipPast("</");
        while (!_rest.empty() && !EqualsNoCase(_rest.substr(0, name.size()), name));
        SkipPast(">");
    }

    // Runs of spaces count as one.
    void Take(std::string_view text, size_t length)
    {
        const bool isSpace = IsSpace(text[0]);
        if (!isSpace)
            _text += text;
        else if (!_text.empty() && _text.back() != ' ')
            _text += ' ';
        _rest.remove_prefix(length);
    }

    void ReadText()
    {
        if (_rest[0] == '&')
            ReadEntity();
        else
            Take(_rest.substr(0, 1), 1);
    }

    void ReadEntity()
    {
        constexpr size_t LONGEST = 10;
        const size_t end = _rest.substr(0, LONGEST).find(';');
        const std::string_view name = end == _rest.npos ? "" : _rest.substr(1, end - 1);
        const auto* known = std::ranges::find(ENTITIES, name, &Entity::name);
        if (known != std::end(ENTITIES))
            Take(known->text, end + 1);
        else if (const std::string character = CharacterOf(name); !character.empty())
            Take(character, end + 1);
        else
            Take("&", 1);
    }

    // "#44032" or "#xac00".
    static std::string CharacterOf(std::string_view name)
    {
        if (!name.starts_with('#'))
            return {};
        const bool isHex = name.size() > 1 && (name[1] == 'x' || name[1] == 'X');
        const std::string digits(name.substr(isHex ? 2 : 1));
        const long code = std::strtol(digits.c_str(), nullptr, isHex ? 16 : 10);
        const bool isCharacter = code > 0 && code < 0x110000 && (code < 0xD800 || code > 0xDFFF);
        if (!isCharacter)
            return {};
        const auto unit = [](long value) { return static_cast<char16_t>(value); };
        return platform::ToUtf8(
            code < 0x10000 ? std::u16string{unit(code)}
                           : std::u16string{unit(0xD7C0 + (code >> 10)), unit(0xDC00 + (code & 0x3FF))});
    }

    void ReadTag()
    {
        _rest.remove_prefix(1);
        const bool isEnd = _rest[0] == '/';
        if (isEnd)
            _rest.remove_prefix(1);
        const size_t length = std::min(_rest.find_first_of(" \t\r\n/>"), _rest.size());
        const std::string name(_rest.substr(0, length));
        const std::string_view tag = _rest.substr(0, _rest.find('>'));
        SkipPast(">");
        if (!isEnd && IsOneOf(name, HIDDEN))
            SkipElement(name);
        else if (EqualsNoCase(name, "a"))
            BeginLink(ValueIn(tag, "href="));
        else if (EqualsNoCase(name, "img"))
            AddIllustration(ValueIn(tag, "src="));
        else if (EqualsNoCase(name, "title"))
            ReadTitle(isEnd);
        else if (!IsOneOf(name, INLINE))
            BeginParagraph(name, isEnd);
        if (!IsOneOf(name, INLINE))
            FollowLanguage(name, isEnd, ValueIn(tag, "lang="));
    }

    void FollowLanguage(const std::string& element, bool isEnd, const std::string& language)
    {
        if (!language.empty())
        {
            _language = language.substr(0, language.find('-'));
            _languageElement = element;
        }
        else if (isEnd && EqualsNoCase(element, _languageElement))
            _language.clear();
    }

    // The name can't lead out of the illustrations' atlas.
    void AddIllustration(const std::string& address)
    {
        if (!address.starts_with(WebPage::ILLUSTRATION))
            return;
        const std::string name = address.substr(WebPage::ILLUSTRATION.size());
        if (name.empty() || name.find_first_not_of("abcdefghijklmnopqrstuvwxyz_") != name.npos)
            return;
        EndParagraph();
        _page.paragraphs.push_back({.text = {}, .illustration = name, .language = _language});
    }

    static std::string ValueIn(std::string_view tag, std::string_view attribute)
    {
        while (!tag.empty() && !(IsSpace(tag[0]) && EqualsNoCase(tag.substr(1, attribute.size()), attribute)))
            tag.remove_prefix(1);
        tag.remove_prefix(std::min(1 + attribute.size(), tag.size()));
        const bool isQuoted = tag.starts_with('"') || tag.starts_with('\'');
        const size_t end = isQuoted ? tag.find(tag[0], 1) : tag.find_first_of(" \t\r\n");
        Reader value(tag.substr(0, end).substr(isQuoted));
        while (!value._rest.empty())
            value.ReadText();
        return value._text;
    }

    // Also the end of one, which has no address. Links to other pages stay in their line, as plain text.
    void BeginLink(const std::string& address)
    {
        const bool speaks =
            address.starts_with(WebPage::MESSAGE_LINK) || address.starts_with(WebPage::CLOSE_LINK);
        if (speaks || !_link.empty())
            EndParagraph();
        _link = speaks ? address : "";
    }

    void ReadTitle(bool isEnd)
    {
        if (isEnd)
        {
            const std::string title = std::exchange(_text, {});
            _page.title = platform::Trim(title);
        }
        else
            EndParagraph();
    }

    void BeginParagraph(std::string_view tag, bool isEnd)
    {
        EndParagraph();
        const bool isHeading =
            tag.size() == 2 && (tag[0] == 'h' || tag[0] == 'H') && tag[1] >= '1' && tag[1] <= '6';
        _isHeading = isHeading && !isEnd;
        if (EqualsNoCase(tag, "li") && !isEnd)
            _text = "• ";
    }

    void EndParagraph()
    {
        const std::string text = std::exchange(_text, {});
        if (const std::string_view trimmed = platform::Trim(text); !trimmed.empty())
            _page.paragraphs.push_back({std::string(trimmed), _isHeading, _link, {}, _language});
    }

    std::string_view _rest;
    std::string _text; // of the present paragraph
    std::string _link;
    std::string _language;
    std::string _languageElement; // with whose end the language ends
    bool _isHeading = false;
    WebPage _page;
};
}

void WebPage::KeepLanguage(std::string_view language)
{
    const auto isInIt = [language](const Paragraph& one) { return EqualsNoCase(one.language, language); };
    if (std::ranges::any_of(paragraphs, isInIt))
        std::erase_if(paragraphs,
                      [&](const Paragraph& one) { return !one.language.empty() && !isInIt(one); });
}

WebPage WebPage::Read(std::string_view html)
{
    return Reader(html).Read();
}
}
