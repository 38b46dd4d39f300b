#pragma once

#include <string>
#include <string_view>

namespace game
{
class MD5
{
public:
    // The digest of the text's bytes as 32 lower-case hexadecimal digits.
    static std::string Encrypt(std::string_view text);
};

namespace EncryptExtension
{
// What turns a descriptive name into a file name.
inline std::string MD5(std::string_view text)
{
    return game::MD5::Encrypt(text);
}
}
}
