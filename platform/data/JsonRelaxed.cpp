#include "platform/data/JsonNode.h"
#include "platform/data/Text.h"

namespace platform
{
namespace
{
bool IsBlank(char c)
{
    return c == ' ' || c == '\t' || c == '\r' || c == '\n';
}

// Whether strict JSON takes the word as a number: no plus sign, no leading zeros or bare points.
bool IsJsonNumber(std::string_view word)
{
    const bool plain =
        std::ranges::all_of(word, [](char c) { return IsDigit(c) || std::strchr("+-.eE", c); });
    return plain && JsonNode::TryParse(word).has_value();
}

// Rewrites the relaxed form as strict JSON. Lines stay where they are, so that errors name the
// right one.
class StrictForm
{
public:
    explicit StrictForm(std::string_view text) : _text(text) {}

    std::string Write()
    {
        while (_at < _text.size())
        {
            const char c = _text[_at];
            if (IsBlank(c))
                Copy(1);
            else if (StartsComment())
                SkipComment();
            else if (c == '"')
                Copy(QuotedLength());
            else if (std::strchr("{}[]:,", c))
                Bracket(c);
            else
                Word();
        }
        return std::move(_strict);
    }

private:
    void Copy(size_t length)
    {
        _strict += _text.substr(_at, length);
        _at += length;
    }

    bool StartsComment() const
    {
        const std::string_view start = _text.substr(_at, 2);
        return start == "//" || start == "/*";
    }

    void SkipComment()
    {
        const bool isLine = _text[_at + 1] == '/';
        size_t end = _text.find(isLine ? "\n" : "*/", _at + 2);
        if (end == std::string_view::npos)
            end = _text.size();
        else if (!isLine)
            end += 2;
        _strict.append(static_cast<size_t>(std::ranges::count(_text.substr(_at, end - _at), '\n')), '\n');
        _at = end;
    }

    size_t QuotedLength() const
    {
        size_t end = _at + 1;
        while (end < _text.size() && _text[end] != '"')
            end += _text[end] == '\\' ? 2 : 1;
        return std::min(end + 1, _text.size()) - _at;
    }

    void Bracket(char c)
    {
        if (c == '{' || c == '[')
            _open += c;
        if (c == '}' || c == ']')
        {
            const size_t last = _strict.find_last_not_of(" \t\r\n");
            if (last != std::string::npos && _strict[last] == ',')
                _strict[last] = ' ';
            if (!_open.empty())
                _open.pop_back();
        }
        _isKey = c == '{' || (c == ',' && _open.ends_with('{'));
        Copy(1);
    }

    // A word without quotes goes up to the next sign, line end or comment; a colon ends only keys.
    void Word()
    {
        const std::string_view ends = _isKey ? ":,]}\n" : ",]}\n";
        const size_t start = _at;
        while (_at < _text.size() && ends.find(_text[_at]) == std::string_view::npos &&
               !(_at > start && IsBlank(_text[_at - 1]) && StartsComment()))
            ++_at;
        const std::string_view word = Trim(_text.substr(start, _at - start));
        const bool isLiteral = word == "true" || word == "false" || word == "null" || IsJsonNumber(word);
        _strict += isLiteral && !_isKey ? std::string(word) : JsonNode(word).ToText();
    }

    std::string_view _text;
    size_t _at = 0;
    std::string _strict;
    std::string _open; // The brackets that are not closed yet.
    bool _isKey = false;
};
}

JsonNode JsonNode::ParseRelaxed(std::string_view text)
{
    return Parse(StrictForm(text).Write());
}
}
