/*
 * Encrypts and decrypts with AES-256 in ECB mode through OpenSSL. The methods for text wrap those
 * for bytes and carry the encrypted side as Base64; the ones without a key use what Init has
 * stored. HasInput refuses and logs empty input or an empty key before Transform does the work,
 * and the caller then gets an empty result.
 */
#include "framework/core/bytes/AES.h"

#include "platform/data/Codecs.h"
#include "platform/device/Log.h"
#include "platform/scene/Global.h"

#include <openssl/evp.h>

namespace game
{
using platform::Log;

namespace
{
constexpr size_t KEY_LENGTH = 32;
constexpr int BLOCK = 16;

// The whole input in one go; none when the cipher refuses it.
std::optional<Bytes> Transform(std::span<const uint8_t> input, std::string_view key, bool encrypt)
{
    // The cipher reads exactly 32 bytes of key, whatever the length of the one given.
    const std::string secret = AES::GetSecret32Key(key);
    const std::unique_ptr<EVP_CIPHER_CTX, decltype(&EVP_CIPHER_CTX_free)> cipher(EVP_CIPHER_CTX_new(),
                                                                                 EVP_CIPHER_CTX_free);
    // Encrypting pads by 1 to 16 bytes, so 20 bytes become 32 and 32 become 48. One more block is
    // room enough, and decrypting never needs more.
    Bytes output(input.size() + BLOCK);
    int length = 0;
    int rest = 0;
    // The chain stops at the first step that fails. ECB takes no initial vector, hence the second
    // null. The last step writes behind what the update wrote; when decrypting, it fails if the
    // padding does not fit, as with most wrong keys.
    const bool done = EVP_CipherInit_ex(cipher.get(), EVP_aes_256_ecb(), nullptr,
                                        reinterpret_cast<const uint8_t*>(secret.data()), nullptr, encrypt) &&
                      EVP_CipherUpdate(cipher.get(), output.data(), &length, input.data(),
                                       static_cast<int>(input.size())) &&
                      EVP_CipherFinal_ex(cipher.get(), output.data() + length, &rest);
    if (!done)
        return std::nullopt;
    // Cuts off the room that was not used.
    output.resize(length + rest);
    return output;
}

bool HasInput(bool given, std::string_view key, const std::string& operation, const char* inputName)
{
    // Missing input is reported first, so a call that lacks both logs one message only.
    if (!given)
        Log::Error("[QelEncrypt.AES." + operation + "] \"" + inputName + "\" is null or empty.");
    else if (key.empty())
        Log::Error("[QelEncrypt.AES." + operation + "] \"key\" is null or empty.");
    return given && !key.empty();
}
}

AES& AES::Instance()
{
    static platform::Global<AES> instance;
    return *instance;
}

void AES::Init(std::string_view key)
{
    // A long key is cut to 32 characters and a short one filled with dots: "abc" gets 29 of them.
    // GetSecret32Key then leaves it unchanged, while a short key passed directly is filled by
    // repeating it. The two ways therefore give different ciphers for the same short key.
    _key = key.substr(0, KEY_LENGTH);
    _key.resize(KEY_LENGTH, '.');
}

std::string AES::GetSecret32Key(std::string_view key)
{
    std::string secret(key.substr(0, KEY_LENGTH));
    // Repeats the key from its start: "abc" fills ten rounds and ends in "ab". The key must not be
    // empty, for the remainder would divide by zero.
    while (secret.size() < KEY_LENGTH)
        secret += key[secret.size() % key.size()];
    return secret;
}

std::string AES::Encrypt(std::string_view text) const
{
    if (IsInited())
        return Encrypt(text, _key);
    Log::Error("[QelEncrypt.AES.Encrypt] Not initialized AES.");
    return {};
}

std::string AES::Decrypt(std::string_view text) const
{
    if (IsInited())
        return Decrypt(text, _key);
    Log::Error("[QelEncrypt.AES.Decrypt] Not initialized AES.");
    return {};
}

std::string AES::Encrypt(std::string_view text, std::string_view key)
{
    if (!HasInput(!text.empty(), key, "Encrypt", "source"))
        return {};
    // Encrypted bytes are not readable text, so they leave as Base64.
    if (const auto bytes = Encrypt(AsBytes(text), key))
        return platform::EncodeBase64(AsText(*bytes));
    Log::Error("[QelEncrypt.AES.Encrypt] Failed to encrypt.");
    return {};
}

std::string AES::Decrypt(std::string_view text, std::string_view key)
{
    if (!HasInput(!text.empty(), key, "Decrypt", "source"))
        return {};
    std::string cipher;
    try
    {
        cipher = platform::DecodeBase64(text);
    }
    catch (const platform::CodecError&)
    {
        // What is not Base64 is taken for plain text and handed back as it came.
        Log::Warning("[QelEncrypt.AES.Decryp] Source is not encrypted.");
        return std::string(text);
    }
    if (const auto bytes = Decrypt(AsBytes(cipher), key))
        return {bytes->begin(), bytes->end()};
    // Here the source is not handed back: valid Base64 that the cipher refuses gives an empty
    // text.
    Log::Warning("[QelEncrypt.AES.Decryp] Failed to decrypt.");
    return {};
}

std::optional<Bytes> AES::Encrypt(std::span<const uint8_t> bytes, std::string_view key)
{
    if (!HasInput(!bytes.empty(), key, "Encrypt", "bytes"))
        return std::nullopt;
    // None stands for refused input and for a failed cipher alike; of the two, only the refusal is
    // logged on this path.
    return Transform(bytes, key, true);
}

std::optional<Bytes> AES::Decrypt(std::span<const uint8_t> bytes, std::string_view key)
{
    if (!HasInput(!bytes.empty(), key, "Decrypt", "source"))
        return std::nullopt;
    // The flag alone sets the direction; key and padding are handled as in Encrypt.
    return Transform(bytes, key, false);
}
}
