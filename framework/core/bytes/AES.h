#pragma once

#include "framework/core/bytes/Bytes.h"

#include <optional>
#include <string>
#include <string_view>

namespace game
{
// AES-256 (ECB, PKCS#7) under a text as key. Texts come and go as Base64.
// Failures are logged and give the empty text or none. Forms with a key may run on any thread.
class AES
{
public:
    static AES& Instance();

    // The default key, as start-up sets it from PassPhrases: the first 32 characters of the text,
    // filled up with ".".
    void Init(std::string_view key);
    void Release() { _key.clear(); }
    bool IsInited() const { return !_key.empty(); }

    std::string Encrypt(std::string_view text) const;
    std::string Decrypt(std::string_view text) const;

    static std::string Encrypt(std::string_view text, std::string_view key);
    // A text that is no Base64 was never encrypted and comes back as it is.
    static std::string Decrypt(std::string_view text, std::string_view key);
    static std::optional<Bytes> Encrypt(std::span<const uint8_t> bytes, std::string_view key);
    static std::optional<Bytes> Decrypt(std::span<const uint8_t> bytes, std::string_view key);

    // The key cut to 32 characters, or repeated character by character up to them.
    static std::string GetSecret32Key(std::string_view key);

private:
    std::string _key;
};
}
