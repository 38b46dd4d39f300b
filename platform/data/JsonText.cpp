/*
 * Reads JSON text into nodes and writes nodes back as text, both through RapidJSON. Parse lets the
 * reader send its events to a NodeBuilder, which assembles the tree from the inside out, and turns
 * a failure into a JsonError that names the line. Text with broken surrogate escapes gets another
 * pass after WithoutHalfPairs has mended it. ToText walks the tree with Write, which serves the
 * compact and the indented writer alike.
 */
#include "platform/data/JsonNode.h"

#include <charconv>

// The library adds to its own null pointers, which the sanitizer would report at every call.
#pragma clang attribute push(__attribute__((no_sanitize("pointer-overflow"))), apply_to = function)
#include <rapidjson/error/en.h>
#include <rapidjson/memorystream.h>
#include <rapidjson/prettywriter.h>
#include <rapidjson/reader.h>
#include <rapidjson/stringbuffer.h>
#pragma clang attribute pop

namespace platform
{
namespace
{
using Size = rapidjson::SizeType;

// Two bytes of text can stand for a node, which takes some forty times as much memory.
constexpr size_t MOST_NODES = 2 << 20;

// Receives the reader's events. Open arrays and objects wait on a stack and move into the one
// below when they close.
class NodeBuilder : public rapidjson::BaseReaderHandler<rapidjson::UTF8<>, NodeBuilder>
{
public:
    explicit NodeBuilder(JsonNode::EmptyTexts emptyTexts) : _emptyTexts(emptyTexts) {}

    JsonNode root;
    const char* refusal = nullptr; // Why it has ended the reading.

    bool Null() { return Put(JsonNode::Null()); }
    bool Bool(bool value) { return Put(value); }
    bool RawNumber(const char* spelling, Size length, bool)
    {
        return Put({JsonNode::Kind::NUMBER, std::string(spelling, length)});
    }
    bool String(const char* text, Size length, bool)
    {
        const bool dropped = length == 0 && _emptyTexts == JsonNode::EmptyTexts::DROP;
        // Only members are dropped. In an array an empty text stays, since leaving it out would
        // shift the items after it, and so does one that is the whole document. The key left
        // waiting is overwritten by the next Key.
        if (dropped && !_open.empty() && _open.back().node.IsObject())
            return true;
        return Put(std::string(text, length));
    }
    bool Key(const char* text, Size length, bool)
    {
        _open.back().key.assign(text, length);
        return true;
    }
    bool StartObject() { return Open(JsonNode::Object()); }
    bool StartArray() { return Open(JsonNode::Array()); }
    bool EndObject(Size) { return Close(); }
    bool EndArray(Size) { return Close(); }

private:
    struct Level
    {
        JsonNode node;
        std::string key; // The key of the member that comes next.
    };

    bool Open(JsonNode node)
    {
        _open.push_back({std::move(node), {}});
        // The new level counts itself: 200 open ones pass and the 201st ends the reading.
        return _open.size() <= JsonNode::MAX_DEPTH || Refuse("Arrays and objects are nested too deeply.");
    }

    bool Close()
    {
        // The node has to leave its level before pop_back destroys it; Put then finds the
        // enclosing level at the back.
        JsonNode node = std::move(_open.back().node);
        _open.pop_back();
        return Put(std::move(node));
    }

    bool Put(JsonNode node)
    {
        // A key that occurs twice keeps its first place but takes the later value, and an empty
        // key becomes a fresh one, both through JsonNode::Set.
        if (_open.empty())
            root = std::move(node);
        else if (_open.back().node.IsObject())
            _open.back().node.Set(std::move(_open.back().key), std::move(node));
        else
            _open.back().node.Add(std::move(node));
        return ++_count <= MOST_NODES || Refuse("There are too many values.");
    }

    bool Refuse(const char* reason)
    {
        // Returning false from a handler makes the reader stop with its general termination error,
        // so the reason is kept here for Describe.
        refusal = reason;
        return false;
    }

    JsonNode::EmptyTexts _emptyTexts;
    std::vector<Level> _open;
    size_t _count = 0;
};

std::string Describe(const rapidjson::ParseResult& result, const char* refusal, std::string_view text)
{
    const auto line = 1 + std::ranges::count(text.substr(0, result.Offset()), '\n');
    const char* reason = refusal ? refusal : rapidjson::GetParseError_En(result.Code());
    return "JSON line " + std::to_string(line) + ": " + reason;
}

// Texts cut in the middle of a character end in half of a surrogate pair, which the reader would
// refuse together with everything around it. Such halves become U+FFFD.
std::string WithoutHalfPairs(std::string text)
{
    // Gives the code unit of the escape at this place, or 0 when there is none, which matches
    // neither half below.
    const auto escapedUnit = [&](size_t at)
    {
        unsigned unit = 0;
        const bool isEscape = text.compare(at, 2, "\\u") == 0 && at + 6 <= text.size();
        if (isEscape)
            std::from_chars(&text[at + 2], &text[at + 2] + 4, unit, 16);
        return unit;
    };
    for (size_t at = text.find('\\'); at < text.size() - 1; at = text.find('\\', at))
    {
        // The mask keeps the top six bits: D83D gives D800, a first half, and DE00 gives DC00, a
        // second half. The look at at + 6 stays within the text because a first half is found only
        // where all six characters of its escape fit.
        const unsigned kind = escapedUnit(at) & 0xFC00;
        const bool isPair = kind == 0xD800 && (escapedUnit(at + 6) & 0xFC00) == 0xDC00;
        if (!isPair && (kind == 0xD800 || kind == 0xDC00))
            text.replace(at + 2, 4, "FFFD");
        // Two steps pass an escaped backslash as a whole, so that a u after it isn't taken for an
        // escape.
        at += isPair ? 12 : 2;
    }
    return text;
}

template <class Writer>
void Write(const JsonNode& node, Writer& writer)
{
    const std::string& text = node.Text();
    switch (node.GetKind())
    {
    case JsonNode::Kind::NIL:
    case JsonNode::Kind::BOOL:
    case JsonNode::Kind::NUMBER:
        writer.RawValue(text.data(), text.size(), rapidjson::kNumberType);
        return;
    // A node that was never given a value is written as an empty text.
    case JsonNode::Kind::NONE:
    case JsonNode::Kind::TEXT:
        writer.String(text.data(), static_cast<Size>(text.size()));
        return;
    case JsonNode::Kind::ARRAY:
        writer.StartArray();
        for (const JsonNode& item : node.Items())
            Write(item, writer);
        writer.EndArray();
        return;
    case JsonNode::Kind::OBJECT:
        writer.StartObject();
        for (const auto& [key, member] : node.Members())
        {
            writer.Key(key.data(), static_cast<Size>(key.size()));
            Write(member, writer);
        }
        writer.EndObject();
        return;
    }
}
}

JsonNode JsonNode::Parse(std::string_view text, EmptyTexts emptyTexts)
{
    constexpr std::string_view BYTE_ORDER_MARK = "\xEF\xBB\xBF";
    if (text.starts_with(BYTE_ORDER_MARK))
        text.remove_prefix(BYTE_ORDER_MARK.size());

    // The iterative reader doesn't recurse, so deeply nested text can't use up the call stack
    // before NodeBuilder refuses it.
    constexpr unsigned FLAGS = rapidjson::kParseIterativeFlag | rapidjson::kParseNumbersAsStringsFlag;
    rapidjson::MemoryStream stream(text.data(), text.size());
    rapidjson::Reader reader;
    NodeBuilder builder(emptyTexts);
    const rapidjson::ParseResult result = reader.Parse<FLAGS>(stream, builder);
    // The retry needs a changed text; otherwise the same one would be parsed again without end.
    if (result.Code() == rapidjson::kParseErrorStringUnicodeSurrogateInvalid)
        if (const std::string mended = WithoutHalfPairs(std::string(text)); mended != text)
            return Parse(mended, emptyTexts);
    if (result.IsError())
        throw JsonError(Describe(result, builder.refusal, text));
    return std::move(builder.root);
}

std::optional<JsonNode> JsonNode::TryParse(std::string_view text, EmptyTexts emptyTexts)
{
    try
    {
        return Parse(text, emptyTexts);
    }
    catch (const JsonError&)
    {
        return std::nullopt;
    }
}

std::string JsonNode::ToText(bool indented) const
{
    rapidjson::StringBuffer buffer;
    if (indented)
    {
        rapidjson::PrettyWriter<rapidjson::StringBuffer> writer(buffer);
        Write(*this, writer);
    }
    else
    {
        rapidjson::Writer<rapidjson::StringBuffer> writer(buffer);
        Write(*this, writer);
    }
    return {buffer.GetString(), buffer.GetSize()};
}
}
