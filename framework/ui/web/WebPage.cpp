/*
 * Turns the HTML of a page into a title and a flat list of paragraphs, in one pass from front to
 * back and without building a tree. The reader uses up its input from the front: comments and
 * hidden elements are skipped, tags change the state, and other text gathers in a buffer. Tags
 * that break a line flush the buffer as a paragraph with the heading, link and language of that
 * moment, so a flush has to come before the state changes. Choosing a language is a separate step
 * over the finished list.
 */
#include "framework/ui/web/WebPage.h"

#include "framework/ui/web/HtmlText.h"
#include "platform/data/Text.h"

namespace game
{
namespace
{
using platform::EqualsNoCase;

// What they hold is not for readers.
constexpr std::string_view HIDDEN[]{"script", "style", "noscript", "template", "svg"};
// These stand within a line; all others begin a new paragraph.
constexpr std::string_view INLINE[]{"abbr",   "b",     "big",  "code", "em", "font",  "i",
                                    "img",    "label", "mark", "q",    "s",  "small", "span",
                                    "strong", "sub",   "sup",  "u",    "wbr"};

template <size_t N>
bool IsOneOf(std::string_view name, const std::string_view (&names)[N])
{
    return std::ranges::any_of(names, [&](std::string_view other) { return EqualsNoCase(name, other); });
}

// Good for one Read, which uses up the input and moves the page out. It only views the HTML, which
// must outlive it.
class Reader
{
public:
    explicit Reader(std::string_view html) : _rest(html) {}

    WebPage Read()
    {
        // Each turn has to shorten _rest, or the loop doesn't end. So Take has to use up at least
        // one character, even if that is a '<' that opens no tag.
        while (!_rest.empty())
        {
            if (_rest.starts_with("<!--"))
                SkipPast("-->");
            else if (IsAtTag())
                ReadTag();
            else
                _text.Take(_rest);
        }
        EndParagraph();
        return std::move(_page);
    }

private:
    bool IsAtTag() const
    {
        // In "a < b" the sign is text, as is a '<' at the very end. A true answer also promises
        // ReadTag a character after the '<'.
        const char next = _rest.size() > 1 && _rest[0] == '<' ? _rest[1] : ' ';
        return next == '/' || next == '!' || (next >= 'A' && next <= 'Z') || (next >= 'a' && next <= 'z');
    }

    void SkipPast(std::string_view end)
    {
        // Without the end mark the whole rest goes: a comment that is never closed swallows what
        // follows it.
        const size_t place = _rest.find(end);
        _rest.remove_prefix(place == _rest.npos ? _rest.size() : place + end.size());
    }

    void SkipElement(std::string_view name)
    {
        // Goes from one "</" to the next until the name fits, so that for "script" a "</b>" within
        // a string of the script is passed over.
        do
            SkipPast("</");
        while (!_rest.empty() && !EqualsNoCase(_rest.substr(0, name.size()), name));
        SkipPast(">");
    }

    void ReadTag()
    {
        _rest.remove_prefix(1);
        const bool isEnd = _rest[0] == '/';
        if (isEnd)
            _rest.remove_prefix(1);
        // The '/' among the signs makes "br" of "<br/>". A name that the input cuts off runs to
        // its end.
        const size_t length = std::min(_rest.find_first_of(" \t\r\n/>"), _rest.size());
        const std::string name(_rest.substr(0, length));
        // Has to be taken before SkipPast moves on. It stays valid afterwards, since it views the
        // page's characters.
        const std::string_view tag = _rest.substr(0, _rest.find('>'));
        SkipPast(">");
        if (!isEnd && IsOneOf(name, HIDDEN))
            SkipElement(name);
        else if (EqualsNoCase(name, "a"))
            BeginLink(HtmlText::ValueIn(tag, "href="));
        else if (EqualsNoCase(name, "img"))
            AddIllustration(HtmlText::ValueIn(tag, "src="));
        else if (EqualsNoCase(name, "title"))
            ReadTitle(isEnd);
        else if (!IsOneOf(name, INLINE))
            BeginParagraph(name, isEnd);
        // Comes after the flush above, so that at "</p>" the text still gets the paragraph's
        // language before that is cleared.
        if (!IsOneOf(name, INLINE))
            FollowLanguage(name, isEnd, HtmlText::ValueIn(tag, "lang="));
    }

    void FollowLanguage(const std::string& element, bool isEnd, const std::string& language)
    {
        if (!language.empty())
        {
            // "pt-BR" becomes "pt"; a code without a hyphen stays whole, as find then gives npos.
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
        // "illustration:old_mill" passes, while capitals, digits, dots and slashes are turned
        // down.
        if (name.empty() || name.find_first_not_of("abcdefghijklmnopqrstuvwxyz_") != name.npos)
            return;
        // The text before the picture has to enter the list first, or the two would change places.
        EndParagraph();
        _page.paragraphs.push_back({.text = {}, .illustration = name, .language = _language});
    }

    // The end of a link comes here too, without an address. Links to other pages stay in their line, as plain
    // text.
    void BeginLink(const std::string& address)
    {
        const bool speaks =
            address.starts_with(WebPage::MESSAGE_LINK) || address.starts_with(WebPage::CLOSE_LINK);
        // 'Go <a href="game:x">on</a> now' makes three paragraphs: "Go" is flushed before the link
        // is set, "on" while it holds, and "now" follows without one.
        if (speaks || !_link.empty())
            EndParagraph();
        _link = speaks ? address : "";
    }

    void ReadTitle(bool isEnd)
    {
        // The start tag empties the buffer, so that at the end tag it holds the title alone, which
        // is taken without becoming a paragraph.
        if (isEnd)
        {
            _page.title = _text.TakeAll();
        }
        else
            EndParagraph();
    }

    void BeginParagraph(std::string_view tag, bool isEnd)
    {
        EndParagraph();
        // "h1" to "h6"; "hr" has the right length but fails at its second character.
        const bool isHeading =
            tag.size() == 2 && (tag[0] == 'h' || tag[0] == 'H') && tag[1] >= '1' && tag[1] <= '6';
        _isHeading = isHeading && !isEnd;
        if (EqualsNoCase(tag, "li") && !isEnd)
            _text.Begin("• ");
    }

    void EndParagraph()
    {
        // An empty buffer adds nothing, so a run of tags such as "</li></ul><p>" leaves no blank
        // paragraphs.
        if (const std::string text = _text.TakeAll(); !text.empty())
            _page.paragraphs.push_back({text, _isHeading, _link, {}, _language});
    }

    std::string_view _rest;
    HtmlText _text; // The text of the present paragraph.
    std::string _link;
    std::string _language;
    std::string _languageElement; // The language ends with this element.
    bool _isHeading = false;
    WebPage _page;
};
}

void WebPage::KeepLanguage(std::string_view language)
{
    const auto isInIt = [language](const Paragraph& one) { return EqualsNoCase(one.language, language); };
    // Of paragraphs in "en", "de" and without a language, "de" keeps the last two, whereas "fr"
    // keeps all three.
    if (std::ranges::any_of(paragraphs, isInIt))
        std::erase_if(paragraphs,
                      [&](const Paragraph& one) { return !one.language.empty() && !isInIt(one); });
}

WebPage WebPage::Read(std::string_view html)
{
    return Reader(html).Read();
}
}
