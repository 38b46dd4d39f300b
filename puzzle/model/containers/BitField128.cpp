/*
 * Turns bit fields and single 32-bit chunks into text that people can read.
 */
#include "puzzle/model/containers/BitField128.h"

#include <cstdio>

namespace game
{
namespace
{
char Digit(uint32_t chunk, int bit)
{
    // The shift binds tighter than the &, so this tests one bit; bit has to be 0 to 31.
    return chunk >> bit & 1 ? '1' : '0';
}
}

std::string BitField128::ToString() const
{
    std::string text;
    for (uint32_t chunk : _bits)
    {
        if (!text.empty())
            text += ": ";
        // A zero chunk shrinks to one digit: the value 5 reads "1010 0000", six more zero groups,
        // then ": 0 : 0 : 0 ".
        if (chunk == 0)
            text += "0 ";
        for (int bit = 0; chunk != 0 && bit < CHUNK_SIZE; ++bit)
        {
            text += Digit(chunk, bit);
            if (bit % 4 == 3)
                text += ' ';
        }
    }
    return text;
}

std::string BitField128::ToHexesString() const
{
    std::string text;
    for (uint32_t chunk : _bits)
    {
        char number[16];
        // The longest text, "0xFFFFFFFF", takes 11 bytes with its terminator; the format "0"
        // ignores the argument.
        std::snprintf(number, sizeof number, chunk ? "0x%X" : "0", chunk);
        text += (text.empty() ? "" : ", ") + std::string(number);
    }
    return text;
}

std::string BitField128::ToBinString(uint32_t value)
{
    if (value == 0)
        return "0";
    std::string text;
    for (int bit = CHUNK_SIZE - 1; bit >= 0; --bit)
    {
        text += Digit(value, bit);
        if (bit % 4 == 0)
            text += ' ';
    }
    return text;
}
}
