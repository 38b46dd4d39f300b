#pragma once

#include "platform/draw/text/TextStyle.h"

#include <cstdint>
#include <string_view>
#include <vector>

namespace platform
{
// One character with the look that the tags around it give.
struct StyledCharacter
{
    char32_t character;
    uint32_t byte; // Where it begins in the text.
    float size;
    bool bold;
    Color color;
};

// Such as those that tell how the sign before them looks, or that join two.
bool IsNeverSeen(char32_t character);

// Reads the tags of TextStyle::tags; what is no such tag stays text. Malformed UTF-8 becomes U+FFFD.
std::vector<StyledCharacter> ReadMarkup(std::string_view text, const TextStyle& style);
}
