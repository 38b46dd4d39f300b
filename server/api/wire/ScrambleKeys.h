#pragma once

#include <string>
#include <string_view>
#include <vector>

namespace game
{
// The keys that client and server share, in the same order. They keep casual eyes off a request; its
// secrecy comes from https.
class ScrambleKeys
{
public:
    static constexpr int COUNT = 100;
    static constexpr size_t LENGTH = 40;

    // The keys in the resource "ScrambleKeys". Throws if it is missing or faulty.
    static const ScrambleKeys& OfGame();
    // Throws unless there are COUNT different keys of LENGTH lower-case hexadecimal digits.
    explicit ScrambleKeys(std::vector<std::string> keys);

    // Scrambling twice with the same key gives the text back.
    std::string Scramble(std::string_view text, int keyIndex) const;

private:
    std::vector<std::string> _keyTable;
};
}
