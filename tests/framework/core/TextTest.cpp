/*
 * Checks the text helpers on the cases where servers, players and Korean text differ from plain
 * strings. Conversions fall back to zero or a given value instead of throwing. Two families of
 * length rules exist side by side: one counts bytes with two for a syllable, the other counts a
 * syllable as one and a half.
 */
#include "framework/core/text/QELExtension.h"
#include "framework/core/text/QelExtensionMethod.h"

using namespace game;

namespace
{
TEST(QelExtensionMethod, ServersWordsForNothingAreEmpty)
{
    for (const char* text : {"", "null", "NULL", "None"})
        EXPECT_TRUE(QelExtensionMethod::IsNullOrEmpty(text)) << text;
    EXPECT_FALSE(QelExtensionMethod::IsNullOrEmpty("nullable"));
    EXPECT_TRUE(QelExtensionMethod::IsNullOrEmpty(std::vector<int>{}));
}

TEST(QelExtensionMethod, UnreadableNumbersAreZero)
{
    // The whole text has to be a number, blanks around it aside: 12a is not read as 12. 2147483648
    // is one above the largest int and gives 0 instead of wrapping.
    const std::pair<const char*, int> cases[] = {
        {" 42 ", 42}, {"-7", -7}, {"+7", 7}, {"NULL", 0}, {"", 0}, {"12a", 0}, {"1.5", 0}, {"2147483648", 0},
    };
    for (const auto& [text, number] : cases)
        EXPECT_EQ(QelExtensionMethod::ToInt(text), number) << text;

    EXPECT_EQ(QelExtensionMethod::ToLong("2147483648"), 2147483648);
    EXPECT_EQ(QelExtensionMethod::ToFloat("1.5"), 1.5f);
    EXPECT_EQ(QelExtensionMethod::ToDouble("1e3"), 1000);
    EXPECT_EQ(QelExtensionMethod::ToByte("255"), 255);
    EXPECT_EQ(QelExtensionMethod::ToByte("256"), 0);
    EXPECT_TRUE(QelExtensionMethod::ToBool(" True "));
    EXPECT_FALSE(QelExtensionMethod::ToBool("1"));
}

TEST(QelExtensionMethod, CutsByByteWidth)
{
    // A syllable counts as 2, not as its 3 bytes in UTF-8. With a limit of 7, three syllables make
    // 6 and the fourth would make 8, so it is cut. The suffix is not counted, and a character is
    // never split: the emoji goes as a whole.
    struct
    {
        const char* text;
        int limit;
        const char* result;
    } const cases[] = {
        {"abcdefghij", 8, "abcdefgh..."},
        {"가나다라", 7, "가나다..."},
        {"가나다라", 8, "가나다라"},
        {"a가b", 3, "a가..."},
        {"null", 8, ""},
        {"a😀b", 4, "a..."},
    };
    for (const auto& [text, limit, result] : cases)
        EXPECT_EQ(QelExtensionMethod::ToShortStr(text, limit, "..."), result);
}

NAMED_ENUM(ECorner, int, TopLeft, TopRight);

TEST(QelExtensionMethod, EnumsAreFoundByNameInAnyCase)
{
    // Empty and unknown names give the fallback passed as the second argument.
    EXPECT_EQ(QelExtensionMethod::ToEnum(" topright ", ECorner::TopLeft), ECorner::TopRight);
    EXPECT_EQ(QelExtensionMethod::ToEnum("", ECorner::TopRight), ECorner::TopRight);
    EXPECT_EQ(QelExtensionMethod::ToEnum("middle", ECorner::TopRight), ECorner::TopRight);
}

TEST(QelExtensionMethod, FindsTheVersionOfASystem)
{
    // A version needs a dot: the plain 9 is not taken, nor is the API number.
    const std::pair<const char*, const char*> cases[] = {
        {"iOS 13.5.1", "13.5.1"},
        {"Android OS 8.0.0 / API-26 (R16NW)", "8.0.0"},
        {"Android OS 9 / API-28 (PPR1)", ""},
        {"", ""},
    };
    for (const auto& [description, version] : cases)
        EXPECT_EQ(QelExtensionMethod::ParseOSVersion(description), version);
}

TEST(QelExtensionMethod, MarketsAndCountriesCanBeAll)
{
    EXPECT_TRUE(QelExtensionMethod::CheckMarket({"google"}, "google"));
    EXPECT_FALSE(QelExtensionMethod::CheckMarket({"google"}, "apple"));
    EXPECT_TRUE(QelExtensionMethod::CheckCountry({"ALL", "kr"}, "jp"));
}

TEST(QELExtension, KoreanWeighsHalfAgainAsMuch)
{
    // The syllables' weight is rounded on its own before the other characters are added. So a가 is
    // 1.5 rounded to 2, plus 1, which makes 3 and does not fit into 2.
    struct
    {
        const char* text;
        int limit;
        bool fits;
    } const cases[] = {
        {"가나다", 4, true},      // 4.5 rounds to the even 4
        {"가나다라마", 7, false}, // 7.5 rounds to the even 8
        {"a가", 3, true},         {"a가", 2, false}, {"abcdefg", 7, true},
        {"abcdefgh", 7, false},   {"", 0, true},
    };
    for (const auto& [text, limit, fits] : cases)
        EXPECT_EQ(QELExtension::CheckLength(text, limit), fits) << text;

    EXPECT_EQ(QELExtension::QelShortStr("abcdefghij", 7, "..."), "abcdefg...");
    // Four syllables weigh 6, five weigh 7.5 and round to 8, so the cut comes after the fourth.
    EXPECT_EQ(QELExtension::QelShortStr("가나다라마바", 7, "..."), "가나다라...");
    EXPECT_EQ(QELExtension::QelShortStr("가나다", 4, "..."), "가나다");
    EXPECT_EQ(QELExtension::QelShortStr("ab😀", 3, "..."), "ab...");
    // Each break character turns into a blank, hence two for the \r\n, and then the ends are
    // trimmed.
    EXPECT_EQ(QELExtension::OneLine("\n a\r\nb\u2028c\t", 9), "a  b c");
    EXPECT_EQ(QELExtension::OneLine(std::string(20'000, 'a'), 3), "aaa...");
}

TEST(QELExtension, SpecialTextIsAllButLettersDigitsAndSyllables)
{
    EXPECT_FALSE(QELExtension::CheckingSpecialText("Ab1한글"));
    EXPECT_TRUE(QELExtension::CheckingSpecialText("한 글"));
    // A lone consonant is no complete syllable and so counts as special.
    EXPECT_TRUE(QELExtension::CheckingSpecialText("ㅋ"));
    EXPECT_EQ(QELExtension::RemoveSpecialText("A b!😀한", "guest"), "Ab한");
    EXPECT_EQ(QELExtension::RemoveSpecialText("!!", "guest"), "guest");
    // The result is checked again after the cleaning: what is left here reads null and is replaced
    // by the fallback. Text that was empty to begin with stays empty.
    EXPECT_EQ(QELExtension::RemoveSpecialText("n-u-l-l", "guest"), "guest");
    EXPECT_EQ(QELExtension::RemoveSpecialText("null", "guest"), "guest");
    EXPECT_EQ(QELExtension::RemoveSpecialText("", "guest"), "");
}
}
