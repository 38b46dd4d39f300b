/*
 * Reads the shared keys from a resource once, refuses a faulty list, and XORs text with the key
 * that an index picks.
 */
#include "server/api/wire/ScrambleKeys.h"

#include "platform/data/JsonNode.h"
#include "platform/data/Paths.h"
#include "platform/data/Text.h"

#include <algorithm>
#include <set>

using namespace platform;

namespace game
{
namespace
{
constexpr const char* RESOURCE = "ScrambleKeys.json";

bool IsKey(const std::string& key)
{
    return key.size() == ScrambleKeys::LENGTH &&
           key.find_first_not_of("0123456789abcdef") == std::string::npos;
}

std::vector<std::string> ReadKeys()
{
    const JsonNode list = JsonNode::Parse(Paths::ReadResource(RESOURCE));
    std::vector<std::string> keys;
    for (const JsonNode& key : list.Items())
        keys.push_back(key.Text());
    return keys;
}
}

const ScrambleKeys& ScrambleKeys::OfGame()
{
    static const ScrambleKeys KEYS(ReadKeys());
    return KEYS;
}

ScrambleKeys::ScrambleKeys(std::vector<std::string> keys) : _keyTable(std::move(keys))
{
    const std::set different(_keyTable.begin(), _keyTable.end());
    // Both counts matter: 101 keys with one of them twice still give 100 different ones.
    if (_keyTable.size() != COUNT || different.size() != COUNT || !std::ranges::all_of(_keyTable, IsKey))
        throw std::invalid_argument("The scramble keys must be 100 different ones of 40 hexadecimal digits");
}

std::string ScrambleKeys::Scramble(std::string_view text, int keyIndex) const
{
    const std::string& key = _keyTable.at(keyIndex);
    std::u16string units = ToUtf16(text);
    // A key digit is ASCII, so XOR touches only the low seven bits of a unit: 'd' (0x64) with '3'
    // (0x33) gives 'W' (0x57). Surrogates therefore stay surrogates of their kind, and the way
    // through UTF-8 loses nothing.
    for (size_t i = 0; i < units.size(); ++i)
        units[i] ^= key[i % LENGTH];
    return ToUtf8(units);
}
}
