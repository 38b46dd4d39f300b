/*
 * Turns texts and bytes into an MD5 digest or a CRC-32 sum, with OpenSSL and zlib doing the
 * arithmetic.
 */
#include "framework/core/bytes/Bytes.h"
#include "framework/core/bytes/CRC32.h"
#include "framework/core/bytes/MD5.h"

#include <openssl/evp.h>
#include <zlib.h>

namespace game
{
std::string MD5::Encrypt(std::string_view text)
{
    constexpr char HEX[] = "0123456789abcdef";
    uint8_t digest[EVP_MAX_MD_SIZE];
    unsigned length = 0;
    EVP_Digest(text.data(), text.size(), digest, &length, EVP_md5(), nullptr);

    std::string result;
    for (unsigned i = 0; i < length; ++i)
        result += {HEX[digest[i] >> 4], HEX[digest[i] & 15]};
    return result;
}

uint32_t CRC32::Encrypt(std::string_view text)
{
    std::string ascii;
    for (const unsigned char c : text)
    {
        // UTF-8 marks follow-up bytes with the top bits 10. "é" is C3 A9: C3 adds one "?" and A9
        // adds nothing.
        const bool continues = (c & 0xC0) == 0x80; // The first byte stood for the whole character.
        if (!continues)
            ascii += c < 0x80 ? static_cast<char>(c) : '?';
    }
    return Encrypt(AsBytes(ascii));
}

uint32_t CRC32::Encrypt(std::span<const uint8_t> bytes, int64_t length)
{
    // A length beyond the span is cut to it. An empty span, or a negative length other than -1,
    // sums to 0.
    const int64_t count = length == -1 ? std::ssize(bytes) : std::min(length, std::ssize(bytes));
    return count <= 0 ? 0 : static_cast<uint32_t>(crc32_z(0, bytes.data(), count));
}
}
