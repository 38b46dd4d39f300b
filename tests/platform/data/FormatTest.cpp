/*
 * Runs Format over small tables of patterns and compares the whole result. Numbers are tried with
 * patterns and at rounding ties, other values mostly without a pattern, and the last test holds
 * formats that must end in a FormatError.
 */
#include "platform/data/Format.h"

using namespace platform;

namespace
{
NAMED_ENUM(EMood, int, CALM, WILD);
}

TEST(Format, NumbersByPattern)
{
    // The zeros and the number after D give a least count of digits, so 7 becomes 07 while 123
    // stays whole. A value that rounds to nothing loses its sign: -0.001 under F2 is 0.00.
    struct Case
    {
        const char* format;
        FormatArgument value;
        const char* text;
    };
    for (const Case& c : std::vector<Case>{
             {"{0:00}", 7, "07"},
             {"{0:00}", -7, "-07"},
             {"{0:00}", 123, "123"},
             {"{0:D4}", 42, "0042"},
             {"{0:D2}", -5, "-05"},
             {"{0:#,##0}", 0, "0"},
             {"{0:#,##0}", 999, "999"},
             {"{0:#,##0}", -1234567, "-1,234,567"},
             {"{0:##0}%", 85.4, "85%"},
             {"{0:#}", 0, ""},
             {"{0:0.0#}", 1.5, "1.5"},
             {"{0:0.0#}", 1.256, "1.26"},
             {"{0:0.0}", 3, "3.0"},
             {"{0:F2}", 2.0 / 3, "0.67"},
             {"{0:F2}", 5, "5.00"},
             {"{0:f1}", 0.05f, "0.1"},
             {"{0:F2}", -0.001, "0.00"},
             {"{0:N1}", 1234.56, "1,234.6"},
             {"{0:X2}", 10, "0A"},
             {"{0:x}", 255u, "ff"},
             {"{0:D3}", UINT64_MAX, "18446744073709551615"},
         })
        EXPECT_EQ(Format(c.format, c.value), c.text) << c.format;
}

TEST(Format, TiesGoToTheEvenDigit)
{
    // These values are exact in binary, so they are real ties: 0.125 goes down to 0.12 and 0.375
    // up to 0.38.
    EXPECT_EQ(Format("{0:0} {1:0} {2:0} {3:F0} {4:F2} {5:F2}", 0.5, 1.5, 2.5, -3.5, 0.125, 0.375),
              "0 2 2 -4 0.12 0.38");
}

TEST(Format, PlainValues)
{
    const std::string name = "몽이";
    EXPECT_EQ(Format("{2}{0}{0} {1} {3} {4} {5} {6}", 1, name, "x", true, 0.1f, 1e16, 1600000000123.0),
              "x11 몽이 True 0.1 10000000000000000 1600000000123");
    // No enumerator has the value 9, so its number is printed.
    EXPECT_EQ(Format("{0} {1}", EMood::WILD, static_cast<EMood>(9)), "WILD 9");
    EXPECT_EQ(Format("{{{0:D2}}}", 3), "{03}");
    EXPECT_EQ(Format("plain"), "plain");
}

TEST(Format, RefusesWhatItCannotFill)
{
    // One argument is passed, so {1} already points past the end.
    for (const char* format :
         {"{", "}", "{0", "{}", "{a}", "{-1}", "{1}", "{0:Q}", "{0:F200}", "{0:Fx}", "{0:0x0}", "{0:0.0.0}"})
        EXPECT_THROW(Format(format, 1), FormatError) << format;
    EXPECT_THROW(Format("{0:D2}", 1.5), FormatError);
}
