#include "platform/data/Codecs.h"
#include "platform/data/JsonNode.h"

#include <bit>

namespace platform
{
namespace
{
static_assert(std::endian::native == std::endian::little, "numbers are stored little-endian");

// A few hundred packed bytes can stand for millions of nodes, each far larger in memory than stored.
constexpr size_t MOST_UNPACKED_BYTES = 16 << 20;
constexpr size_t MOST_UNPACKED_NODES = 1 << 20;

enum class Tag : uint8_t
{
    ARRAY = 1,
    OBJECT = 2,
    TEXT = 3,
    INT = 4,
    DOUBLE = 5,
    BOOL = 6,
    FLOAT = 7,
};

class BinaryReader
{
public:
    explicit BinaryReader(std::string_view bytes, size_t mostNodes = SIZE_MAX)
        : _bytes(bytes), _nodesLeft(mostNodes)
    {
    }

    JsonNode Node(int depth = 0)
    {
        if (depth > JsonNode::MAX_DEPTH)
            throw JsonError("Error deserializing JSON. Nested too deeply");
        const auto tag = Number<Tag>();
        switch (tag)
        {
        case Tag::ARRAY:
            return Array(depth);
        case Tag::OBJECT:
            return Object(depth);
        case Tag::TEXT:
            return Text();
        case Tag::INT:
            return Number<int32_t>();
        case Tag::DOUBLE:
            return Number<double>();
        case Tag::BOOL:
            return Number<uint8_t>() != 0;
        case Tag::FLOAT:
            return Number<float>();
        }
        throw JsonError("Error deserializing JSON. Unknown tag: " + std::to_string(static_cast<int>(tag)));
    }

private:
    JsonNode Array(int depth)
    {
        JsonNode::ItemList items;
        for (int left = Count(2); left > 0; --left)
            items.push_back(Node(depth + 1));
        return JsonNode::Array(std::move(items));
    }

    JsonNode Object(int depth)
    {
        JsonNode node = JsonNode::Object();
        for (int left = Count(3); left > 0; --left)
        {
            std::string key = Text();
            node.Set(std::move(key), Node(depth + 1));
        }
        return node;
    }

    // Checked against the bytes left, of which each entry takes at least `entrySize`.
    int Count(size_t entrySize)
    {
        const auto count = Number<int32_t>();
        if (count < 0 || static_cast<size_t>(count) > _bytes.size() / entrySize)
            throw JsonError("Error deserializing JSON. Count exceeds the data");
        if (static_cast<size_t>(count) > _nodesLeft)
            throw JsonError("Error deserializing JSON. Too many nodes");
        _nodesLeft -= static_cast<size_t>(count);
        return count;
    }

    std::string Text()
    {
        uint64_t length = 0;
        uint8_t group = 0x80;
        for (int shift = 0; group & 0x80; shift += 7)
        {
            group = Number<uint8_t>();
            if (shift > 28)
                throw JsonError("Error deserializing JSON. Broken text length");
            length |= static_cast<uint64_t>(group & 0x7F) << shift;
        }
        return std::string(Take(length));
    }

    template <class T>
    T Number()
    {
        T value;
        std::memcpy(&value, Take(sizeof value).data(), sizeof value);
        return value;
    }

    std::string_view Take(size_t length)
    {
        if (length > _bytes.size())
            throw JsonError("Error deserializing JSON. Data ends too early");
        const std::string_view taken = _bytes.substr(0, length);
        _bytes.remove_prefix(length);
        return taken;
    }

    std::string_view _bytes;
    size_t _nodesLeft;
};

class BinaryWriter
{
public:
    std::string bytes;

    void Node(const JsonNode& node)
    {
        if (node.IsArray())
        {
            Number(Tag::ARRAY);
            Number(static_cast<int32_t>(node.Size()));
            for (const JsonNode& item : node.Items())
                Node(item);
        }
        else if (node.IsObject())
        {
            Number(Tag::OBJECT);
            Number(static_cast<int32_t>(node.Size()));
            for (const auto& [key, member] : node.Members())
            {
                Text(key);
                Node(member);
            }
        }
        else
        {
            Value(node.Text());
        }
    }

private:
    // The first form that gives the same text again when read.
    void Value(const std::string& text)
    {
        if (NumberValue<int32_t>(Tag::INT, text) || NumberValue<float>(Tag::FLOAT, text) ||
            NumberValue<double>(Tag::DOUBLE, text))
            return;
        if (text == "true" || text == "false")
        {
            Number(Tag::BOOL);
            Number<uint8_t>(text == "true");
            return;
        }
        Number(Tag::TEXT);
        Text(text);
    }

    template <class T>
    bool NumberValue(Tag tag, const std::string& text)
    {
        const std::optional<T> value = ParseNumber<T>(text);
        if (!value || JsonNode(*value).Text() != text)
            return false;
        Number(tag);
        Number(*value);
        return true;
    }

    void Text(const std::string& text)
    {
        size_t length = text.size();
        for (; length >= 0x80; length >>= 7)
            Number(static_cast<uint8_t>(length | 0x80));
        Number(static_cast<uint8_t>(length));
        bytes += text;
    }

    template <class T>
    void Number(T value)
    {
        bytes.append(reinterpret_cast<const char*>(&value), sizeof value);
    }
};
}

JsonNode JsonNode::FromBinary(std::string_view bytes)
{
    return BinaryReader(bytes).Node();
}

std::string JsonNode::ToBinary() const
{
    BinaryWriter writer;
    writer.Node(*this);
    return std::move(writer.bytes);
}

JsonNode JsonNode::FromBase64(std::string_view text)
{
    return FromBinary(DecodeBase64(text));
}

std::string JsonNode::ToBase64() const
{
    return EncodeBase64(ToBinary());
}

JsonNode JsonNode::FromCompressedBase64(std::string_view text)
{
    return BinaryReader(DecompressBZip2(DecodeBase64(text), MOST_UNPACKED_BYTES), MOST_UNPACKED_NODES).Node();
}

std::string JsonNode::ToCompressedBase64() const
{
    return EncodeBase64(CompressBZip2(ToBinary()));
}
}
