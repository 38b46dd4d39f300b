#pragma once

#include "puzzle/model/containers/InlineFixedArray.h"

#include <array>
#include <bit>
#include <climits>
#include <compare>
#include <cstdint>
#include <span>
#include <string>
#include <string_view>

namespace game
{
// 128 bits that shift and combine as one number; bit n weighs 2^n. Match patterns and board layers
// are made of them. Kept as four chunks so that it packs to 4 bytes beside other fields.
class BitField128
{
public:
    static constexpr int NUM_CHUNK = 4;
    static constexpr int CHUNK_SIZE = 32;
    static constexpr int TOTAL_BYTES = 16;
    static constexpr int BIT_SIZE = 128;

    using Chunks = std::array<uint32_t, NUM_CHUNK>;

    static const BitField128 Zero;
    static const BitField128 One;
    static const BitField128 Full;

    constexpr BitField128() = default;
    constexpr BitField128(int32_t value) : _bits{static_cast<uint32_t>(value)} {}
    constexpr explicit BitField128(const Chunks& chunks) : _bits(chunks) {}
    // The first chunk holds bits 0 to 31; what the list lacks is 0.
    constexpr explicit BitField128(const FixedArray128<uint32_t>& chunks)
    {
        std::copy_n(chunks.begin(), std::min(chunks.Length(), NUM_CHUNK), _bits.begin());
    }
    constexpr FixedArray128<uint32_t> ToFixedArray() const { return FixedArray128<uint32_t>(_bits); }

    constexpr BitField128 operator&(const BitField128& o) const { return Of(Number() & o.Number()); }
    constexpr BitField128 operator|(const BitField128& o) const { return Of(Number() | o.Number()); }
    constexpr BitField128 operator~() const { return Of(~Number()); }
    constexpr BitField128& operator&=(const BitField128& o) { return *this = *this & o; }
    constexpr BitField128& operator|=(const BitField128& o) { return *this = *this | o; }

    // Bits pushed over either end are lost; a negative count shifts the other way.
    constexpr BitField128 operator<<(int count) const { return Shifted(count); }
    constexpr BitField128 operator>>(int count) const
    {
        return count == INT_MIN ? BitField128() : Shifted(-count);
    }

    constexpr bool operator==(const BitField128&) const = default;
    constexpr std::strong_ordering operator<=>(const BitField128& o) const { return Number() <=> o.Number(); }

    constexpr bool IsZero() const { return Number() == 0; }
    constexpr bool IsOne() const { return Number() == 1; }
    // Bits outside 0 to 127 are never set.
    constexpr bool Has(int bit) const { return bit >= 0 && bit < BIT_SIZE && (Number() >> bit & 1); }

    constexpr int BitCount() const
    {
        return std::popcount(static_cast<uint64_t>(Number())) +
               std::popcount(static_cast<uint64_t>(Number() >> 64));
    }
    // How many of the first n bits are set.
    constexpr int GetBitCount(int n) const { return (*this & FirstBits(n)).BitCount(); }
    static constexpr BitField128 FirstBits(int n)
    {
        return n <= 0 ? BitField128() : Of(~Wide(0) >> (n >= BIT_SIZE ? 0 : BIT_SIZE - n));
    }

    // Calls `visit` with the number of each set bit, lowest first.
    template <class Visit>
    constexpr void ForEachBit(Visit visit) const
    {
        for (int half = 0; half < 2; ++half)
            for (auto word = static_cast<uint64_t>(Number() >> 64 * half); word; word &= word - 1)
                visit(64 * half + std::countr_zero(word));
    }

    // Reads a pattern: blanks are skipped, the i-th character that is left sets bit i unless it is "0".
    static constexpr BitField128 FromBinString(std::string_view text)
    {
        Wide bits = 0;
        int position = 0;
        for (char letter : text)
        {
            if (letter == ' ')
                continue;
            if (letter != '0' && position < BIT_SIZE)
                bits |= Wide(1) << position;
            ++position;
        }
        return Of(bits);
    }

    std::string ToString() const;      // Starts from bit 0, in groups of four.
    std::string ToHexesString() const; // Reads as "0x1F, 0, 0, 0".
    static std::string ToBinString(uint32_t value);

private:
    using Wide = unsigned __int128;

    static constexpr BitField128 Of(Wide number) { return BitField128(std::bit_cast<Chunks>(number)); }
    constexpr Wide Number() const { return std::bit_cast<Wide>(_bits); }
    constexpr BitField128 Shifted(int left) const
    {
        if (left <= -BIT_SIZE || left >= BIT_SIZE)
            return {};
        return Of(left >= 0 ? Number() << left : Number() >> -left);
    }

    Chunks _bits{};
};

inline constexpr BitField128 BitField128::Zero{};
inline constexpr BitField128 BitField128::One{1};
inline constexpr BitField128 BitField128::Full = ~BitField128();
}
