/*
 * Walks through UTF-8 text once, turning tags into looks and the rest into characters. Each tag
 * that is taken pushes a whole look onto a stack, and its closing tag pops it, so the look beneath
 * returns by itself. Characters keep their byte in the source, which lets carets find their way
 * back past tags.
 */
#include "platform/draw/text/TextMarkup.h"

#include "platform/scene/template/FromText.h"

#include <unicode/uchar.h>
#include <unicode/utf8.h>

namespace platform
{
namespace
{
constexpr float LARGEST_TAG_SIZE = 200;

struct Look
{
    float size;
    bool bold;
    Color color;
};

// The looks of the tags that are open, innermost last.
class OpenTags
{
public:
    explicit OpenTags(const TextStyle& style) : _outer{style.size, style.bold, style.color} {}

    const Look& Current() const { return _open.empty() ? _outer : _open.back().look; }

    // `tag` without its brackets; false if it is none of ours.
    bool Take(std::string_view tag)
    {
        if (tag.starts_with('/'))
            return Close(tag.substr(1));
        const size_t equals = tag.find('=');
        const std::string_view name = tag.substr(0, equals);
        std::string_view value = equals == tag.npos ? "" : tag.substr(equals + 1);
        if (value.size() > 1 && value.front() == '"' && value.back() == '"')
            value = value.substr(1, value.size() - 2);

        // Starts from the look around it, so a tag changes one part and keeps the others: <b>
        // inside <size=24> is bold at 24.
        Look look = Current();
        if (name == "b" && equals == tag.npos)
            look.bold = true;
        else if (name == "size" && FromText(value, look.size) && look.size > 0)
            look.size = std::min(look.size, LARGEST_TAG_SIZE);
        else if (name != "color" || !FromText(value, look.color))
            return false;
        // `name` is a view into the text being read, which must outlive the stack.
        _open.push_back({name, look});
        return true;
    }

private:
    struct Tag
    {
        std::string_view name;
        Look look;
    };

    bool Close(std::string_view name)
    {
        // Only the innermost tag can be closed. In "<b><size=24>x</b>" the "</b>" is therefore
        // shown as text.
        if (_open.empty() || _open.back().name != name)
            return false;
        _open.pop_back();
        return true;
    }

    Look _outer;
    std::vector<Tag> _open;
};
}

bool IsNeverSeen(char32_t character)
{
    return character == '\r' ||
           u_hasBinaryProperty(static_cast<UChar32>(character), UCHAR_DEFAULT_IGNORABLE_CODE_POINT);
}

std::vector<StyledCharacter> ReadMarkup(std::string_view text, const TextStyle& style)
{
    std::vector<StyledCharacter> result;
    // A character takes at least one byte, so this is enough for the whole text.
    result.reserve(text.size());
    OpenTags tags(style);
    for (size_t next = 0; next < text.size();)
    {
        if (text[next] == '<' && style.tags)
        {
            const size_t end = text.find('>', next);
            if (end != text.npos && tags.Take(text.substr(next + 1, end - next - 1)))
            {
                next = end + 1;
                continue;
            }
        }
        // Noted before decoding, which moves `next` past the character. A '<' that opened no tag
        // is read here like any other character.
        const auto byte = static_cast<uint32_t>(next);
        UChar32 character = 0;
        U8_NEXT_OR_FFFD(text.data(), next, text.size(), character);
        if (IsNeverSeen(static_cast<char32_t>(character)))
            continue;
        const Look& look = tags.Current();
        result.push_back({static_cast<char32_t>(character), byte, look.size, look.bold, look.color});
    }
    return result;
}
}
