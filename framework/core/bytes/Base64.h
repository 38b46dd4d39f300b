#pragma once

#include "platform/data/Codecs.h"

namespace game
{
// Given by the interface, not used by the game.
class Base64
{
public:
    static std::string EncodeString(std::string_view text) { return platform::EncodeBase64(text); }
    // Throws platform::CodecError for what is no Base64.
    static std::string DecodeString(std::string_view text) { return platform::DecodeBase64(text); }
};
}
