/*
 * Writes a flag set as 64 binary digits, leading zeros included.
 */
#include "puzzle/model/containers/BitFlags.h"

namespace game
{
std::string BitFlags::ToBinString() const
{
    std::string text;
    for (int bit = Size - 1; bit >= 0; --bit)
    {
        text += _data >> bit & 1 ? '1' : '0';
        // Bit 0 gets no blank, so the text doesn't end in one.
        if (bit % 8 == 0 && bit > 0)
            text += ' ';
    }
    return text;
}
}
