/*
 * Checks the conversions between UTF-8 and UTF-16 and the two-letter Unicode categories of single
 * characters.
 */
#include "platform/data/Text.h"

#include <gtest/gtest.h>

using namespace platform;

TEST(Text, LengthsInUtf16Units)
{
    const struct
    {
        // A character beyond U+FFFF takes two units, so the bear, the space and the syllable make
        // 4. An invalid byte counts as one. Its literal is split because the b would otherwise be
        // read as part of the hex escape.
        std::string_view text;
        size_t length;
    } cases[] = {{"", 0},
                 {"abc", 3},
                 {"안녕", 2},
                 {"é!", 2},
                 {"🐻 곰", 4},
                 {"a\xff"
                  "b",
                  3}};
    for (const auto& [text, length] : cases)
    {
        EXPECT_EQ(Utf16Length(text), length) << text;
        EXPECT_EQ(ToUtf16(text).size(), length) << text;
    }
    EXPECT_EQ(ToUtf8(ToUtf16("🐻 곰")), "🐻 곰");
    EXPECT_EQ(ToUtf8(ToUtf16("a\xff"
                             "b")),
              "a\uFFFDb");
}

TEST(Text, Categories)
{
    EXPECT_EQ(UnicodeCategory(U'A'), "Lu");
    EXPECT_EQ(UnicodeCategory(U'곰'), "Lo");
    EXPECT_EQ(UnicodeCategory(U'🐻'), "So");
    EXPECT_EQ(UnicodeCategory(U'\t'), "Cc");
}
