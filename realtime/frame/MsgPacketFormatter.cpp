/*
 * Turns a MsgPacket into MessagePack bytes and back. Writing walks the packet through the
 * recursive Pack functions into a growing string. For reading, the msgpack parser calls Builder
 * for each element; Builder keeps a stack of open containers, hands each one to its parent when it
 * closes, and leaves the finished tree in whole. Deserialize then moves the elements out of that
 * tree by position, so both directions must keep the same order.
 */
#include "realtime/frame/MsgPacketFormatter.h"

#include <msgpack.hpp>

namespace game
{
namespace
{
// Written as the length of the list, so it must equal the number of elements that Serialize packs
// after it.
constexpr uint32_t ELEMENTS = 5;

// What the codec writes to.
struct Bytes
{
    std::string text;
    void write(const char* from, size_t size) { text.append(from, size); }
};
using Packer = msgpack::packer<Bytes>;

void PackText(Packer& packer, std::string_view text)
{
    packer.pack_str(static_cast<uint32_t>(text.size()));
    packer.pack_str_body(text.data(), static_cast<uint32_t>(text.size()));
}

void PackText(Packer& packer, const std::optional<std::string>& text)
{
    if (text)
        PackText(packer, std::string_view(*text));
    else
        packer.pack_nil();
}

// Declared ahead, since maps hold values and values hold maps.
void Pack(Packer& packer, const MsgMap& map);

void Pack(Packer& packer, const MsgValue& value)
{
    // The last branch takes truth values, integers and doubles, which the library packs itself.
    // Integers take their shortest form: 3 is a single byte.
    value.Visit(
        [&]<class T>(const T& content)
        {
            if constexpr (std::is_same_v<T, std::monostate>)
                packer.pack_nil();
            else if constexpr (std::is_same_v<T, std::string>)
                PackText(packer, std::string_view(content));
            else if constexpr (std::is_same_v<T, MsgMap>)
                Pack(packer, content);
            else if constexpr (std::is_same_v<T, MsgList>)
            {
                packer.pack_array(static_cast<uint32_t>(content.size()));
                for (const MsgValue& element : content)
                    Pack(packer, element);
            }
            else
                packer.pack(content);
        });
}

void Pack(Packer& packer, const MsgMap& map)
{
    packer.pack_map(static_cast<uint32_t>(map.Size()));
    for (const auto& [key, value] : map)
    {
        PackText(packer, std::string_view(key));
        Pack(packer, value);
    }
}

// Builds the value that the codec reads. Lists grow as their elements come: an announced length is
// never trusted. Answering false ends the reading.
class Builder : public msgpack::null_visitor
{
public:
    MsgValue whole;

    bool visit_nil() { return Put({}); }
    bool visit_boolean(bool truth) { return Put(truth); }
    bool visit_positive_integer(uint64_t number)
    {
        // Numbers up to 2^63 - 1 are kept as int64_t, so 17 is held like any signed number; only
        // larger ones stay uint64_t.
        return std::in_range<int64_t>(number) ? Put(static_cast<int64_t>(number)) : Put(number);
    }
    bool visit_negative_integer(int64_t number) { return Put(number); }
    bool visit_float32(float number) { return Put(number); }
    bool visit_float64(double number) { return Put(number); }
    bool visit_str(const char* text, uint32_t size) { return Put(std::string(text, size)); }
    bool visit_bin(const char* bytes, uint32_t size) { return Put(std::string(bytes, size)); }
    bool visit_ext(const char*, uint32_t) { return Put({}); }

    bool start_array(uint32_t) { return Open(MsgList()); }
    bool end_array() { return Close(); }
    bool start_map(uint32_t) { return Open(MsgMap()); }
    bool end_map() { return Close(); }
    bool start_map_key()
    {
        // Put looks at this flag to tell a key from a value. The parser has called start_map
        // before, so the innermost container is the map in question.
        _open.back().isAtKey = true;
        return true;
    }
    bool end_map_key()
    {
        _open.back().isAtKey = false;
        return true;
    }

private:
    struct Container
    {
        std::variant<MsgList, MsgMap> content;
        std::string key{}; // The key of the value that comes next.
        bool isAtKey = false;
    };

    bool Open(std::variant<MsgList, MsgMap> empty)
    {
        // A list or map can't be a key, as keys are kept as texts. The depth is checked before the
        // push, so the frame's own list may hold MAX_DEPTH further levels: the 33rd open container
        // is accepted, the 34th refused.
        const bool isKey = !_open.empty() && _open.back().isAtKey;
        if (isKey || std::ssize(_open) > MsgPacketFormatter::MAX_DEPTH)
            return false;
        _open.push_back({std::move(empty)});
        return true;
    }

    bool Close()
    {
        // Taken off the stack before Put runs, so that Put finds the parent as the innermost
        // container, or none if this was the outermost.
        Container full = std::move(_open.back());
        _open.pop_back();
        return std::visit([this](auto content) { return Put(std::move(content)); }, std::move(full.content));
    }

    bool Put(MsgValue value)
    {
        // Keys, single values and closed containers all count. The list ["a", {"b": 1}] counts
        // five: "a", "b", 1, the map and the list.
        if (++_count > MsgPacketFormatter::MAX_VALUES)
            return false;
        if (_open.empty())
        {
            whole = std::move(value);
            return true;
        }
        Container& into = _open.back();
        if (into.isAtKey)
        {
            // Keys take their text form, so the number 1 becomes "1". The key waits here until its
            // value is complete, even if that is a whole container. A nil key ends the reading.
            into.key = value.Text();
            return !value.IsNil();
        }
        if (auto* list = std::get_if<MsgList>(&into.content))
            list->push_back(std::move(value));
        else
            std::get<MsgMap>(into.content).Set(std::move(into.key), std::move(value));
        return true;
    }

    std::vector<Container> _open; // The innermost comes last.
    int _count = 0;
};

bool Read(std::string_view bytes, Builder& builder)
{
    // The parser reports failure in two ways: it answers false for damaged or cut-off input and
    // when Builder refuses, and it throws for sizes it can't handle. Callers see both as false.
    try
    {
        size_t place = 0;
        return msgpack::parse(bytes.data(), bytes.size(), place, builder);
    }
    catch (const msgpack::unpack_error&)
    {
        return false;
    }
}

// None if it is absent or nil.
std::optional<std::string> TakeText(MsgList& elements, size_t place)
{
    if (place >= elements.size() || elements[place].IsNil())
        return std::nullopt;
    // Moved out rather than copied, so each element can be taken only once.
    if (std::string* text = elements[place].AsText())
        return std::move(*text);
    throw MsgPacketError("Element " + std::to_string(place) + " of a frame is no text.");
}

std::optional<MsgMap> TakeMap(MsgList& elements, size_t place)
{
    if (place >= elements.size() || elements[place].IsNil())
        return std::nullopt;
    if (MsgMap* map = elements[place].AsMap())
        return std::move(*map);
    throw MsgPacketError("The payload of a frame is no map.");
}
}

std::string MsgPacketFormatter::Serialize(const MsgPacket& packet)
{
    Bytes bytes;
    Packer packer(bytes);
    packer.pack_array(ELEMENTS);
    PackText(packer, packet.Statue);
    PackText(packer, packet.Index);
    PackText(packer, std::string_view(packet.Topic));
    PackText(packer, std::string_view(packet.Event));
    if (packet.Message)
        Pack(packer, *packet.Message);
    else
        packer.pack_nil();
    return std::move(bytes.text);
}

std::optional<MsgPacket> MsgPacketFormatter::Deserialize(std::string_view bytes)
{
    Builder builder;
    if (!Read(bytes, builder))
        throw MsgPacketError("A frame is damaged.");
    if (builder.whole.IsNil())
        return std::nullopt;
    MsgList* elements = builder.whole.AsList();
    if (!elements)
        throw MsgPacketError("A frame is no list.");

    // Absent elements count as nil, so a list of nil, nil and "room" gives that Topic, an empty
    // Event and no Message. Elements after the fifth are ignored.
    MsgPacket packet;
    packet.Statue = TakeText(*elements, 0);
    packet.Index = TakeText(*elements, 1);
    packet.Topic = TakeText(*elements, 2).value_or("");
    packet.Event = TakeText(*elements, 3).value_or("");
    packet.Message = TakeMap(*elements, 4);
    return packet;
}
}
