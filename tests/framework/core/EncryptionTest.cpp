/*
 * Checks the ciphers, digests and Base64 against fixed results, round trips and bad input. The
 * static AES calls take a key each time, while an AES object keeps one between Init and Release.
 * Encrypted text travels as Base64, so its form depends on both codecs.
 */
#include "framework/core/bytes/AES.h"
#include "framework/core/bytes/Base64.h"
#include "framework/core/bytes/CRC32.h"
#include "framework/core/bytes/MD5.h"

using namespace game;

namespace
{
const std::string KEY = "blue harbour";

TEST(AES, StretchesKeysTo32Characters)
{
    // "abcde" repeats six times to 30 characters and "ab" fills the 32. Longer keys lose what
    // follows the 32nd character.
    const std::string longKey = "0123456789abcdef0123456789ABCDEF";
    const std::pair<std::string, std::string> cases[] = {
        {"abcde", "abcdeabcdeabcdeabcdeabcdeabcdeab"},
        {"x", std::string(32, 'x')},
        {longKey, longKey},
        {longKey + "more", longKey},
    };
    for (const auto& [key, secret] : cases)
        EXPECT_EQ(AES::GetSecret32Key(key), secret);
}

// The published AES-256 example block: what other programs wrote must stay readable.
TEST(AES, AgreesWithThePublishedExample)
{
    Bytes plain;
    for (int i = 0; i < 16; ++i)
        plain.push_back(i * 0x11);
    std::string key;
    for (char i = 0; i < 32; ++i)
        key += i;

    auto cipher = AES::Encrypt(plain, key);
    ASSERT_TRUE(cipher);
    // Sixteen bytes already fill a block, yet padding adds another. Only the first block belongs
    // to the example, so the rest is cut off before comparing.
    EXPECT_EQ(cipher->size(), 32u);
    cipher->resize(16);
    EXPECT_EQ(*cipher, (Bytes{0x8E, 0xA2, 0xB7, 0xCA, 0x51, 0x67, 0x45, 0xBF, 0xEA, 0xFC, 0x49, 0x90, 0x4B,
                              0x49, 0x60, 0x89}));
}

TEST(AES, TextsComeBack)
{
    for (const std::string text : {"x", "sixteen letters!", "사과와 수박"})
        EXPECT_EQ(AES::Decrypt(AES::Encrypt(text, KEY), KEY), text);
    // Padding makes 32 bytes, which Base64 writes as 11 groups of four.
    EXPECT_EQ(AES::Encrypt("sixteen letters!", KEY).size(), 44u);
}

TEST(AES, BadInputGivesNothing)
{
    EXPECT_EQ(AES::Encrypt("", KEY), "");
    EXPECT_EQ(AES::Encrypt("text", ""), "");
    EXPECT_EQ(AES::Decrypt("", KEY), "");
    // Text that was not encrypted comes back as it was, but encrypted text under a wrong key gives
    // an empty string.
    EXPECT_EQ(AES::Decrypt("this was never encrypted", KEY), "this was never encrypted");
    EXPECT_EQ(AES::Decrypt(AES::Encrypt("text", KEY), "another key"), "");
    EXPECT_FALSE(AES::Decrypt(Bytes(15, 1), KEY));
    EXPECT_FALSE(AES::Decrypt(Bytes{}, KEY));
}

TEST(AES, DefaultKeyLivesFromInitToRelease)
{
    AES aes;
    EXPECT_EQ(aes.Encrypt("text"), "");
    aes.Init("short");
    // Init fills a short key with dots up to 32 characters, unlike GetSecret32Key, which repeats
    // it.
    EXPECT_EQ(aes.Encrypt("text"), AES::Encrypt("text", "short" + std::string(27, '.')));
    EXPECT_EQ(aes.Decrypt(aes.Encrypt("text")), "text");
    aes.Release();
    EXPECT_FALSE(aes.IsInited());
    EXPECT_EQ(aes.Decrypt("dGV4dA=="), "");
}

TEST(Digests, AgreeWithTheirStandards)
{
    EXPECT_EQ(EncryptExtension::MD5(""), "d41d8cd98f00b204e9800998ecf8427e");
    EXPECT_EQ(MD5::Encrypt("abc"), "900150983cd24fb0d6963f7d28e17f72");
    EXPECT_EQ(CRC32::Encrypt("123456789"), 0xCBF43926u);
    EXPECT_EQ(CRC32::Encrypt(""), 0u);
    EXPECT_EQ(CRC32::Encrypt("가"), CRC32::Encrypt("?"));
    EXPECT_EQ(CRC32::Encrypt(Bytes{'1', '2', '3', 'x'}, 3), CRC32::Encrypt("123"));
}

TEST(Base64, RoundTripAndRefusal)
{
    for (const std::string text : {"", "a", "ab", "abc", "한글"})
        EXPECT_EQ(Base64::DecodeString(Base64::EncodeString(text)), text);
    EXPECT_EQ(Base64::DecodeString("YW\nI="), "ab");
    // In turn: an incomplete group, too much padding, padding in the middle, a foreign character,
    // and padding alone.
    for (const char* bad : {"abc", "a===", "ab=c", "ab*c", "===="})
        EXPECT_THROW(Base64::DecodeString(bad), platform::CodecError) << bad;
}
}
