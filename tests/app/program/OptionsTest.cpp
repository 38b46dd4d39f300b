/*
 * Checks how command line arguments become Options, which message an unusable argument or
 * combination gives, and how the language of the texts follows from the one asked for and the
 * device's.
 */
#include "app/program/Options.h"

#include "platform/device/DeviceInfo.h"
#include "tests/platform/FreshStart.h"

#include <gtest/gtest.h>

#include <vector>

using game::Options;

namespace
{
TEST(OptionsTest, AreRead)
{
    const std::vector<const char*> arguments{"--size", "1000x1280", "--shot", "a.png", "--after", "2.5"};
    const Options options = Options::Read(arguments);
    EXPECT_EQ(options.width, 1000);
    EXPECT_EQ(options.height, 1280);
    EXPECT_EQ(options.shot, "a.png");
    EXPECT_EQ(options.after, 2.5);
}

TEST(OptionsTest, WhatIsWrongIsNamed)
{
    struct Case
    {
        std::vector<const char*> arguments;
        const char* message;
    };
    // The first fault found is the one told: "--harness all" also lacks --auto --headless, but its
    // value is refused before the combination is. "0x10" has the form WxH, yet a width of 0 is
    // refused.
    const Case cases[]{
        {{"--colour"}, "there is no option --colour"},
        {{"--shot"}, "--shot needs FILE.png"},
        {{"--size", "1000"}, "--size can't be \"1000\", but WxH"},
        {{"--size", "0x10"}, "--size can't be \"0x10\", but WxH"},
        {{"--size", "1600x900"}, "--size can't be wider than high, for the game is played upright"},
        {{"--after", "-1"}, "--after can't be \"-1\", but SECONDS"},
        {{"--auto", "--headless", "--count", "0"}, "--count can't be \"0\", but GAMES"},
        {{"--headless", "--stage", "3"}, "--headless needs --auto"},
        {{"--harness", "each"}, "--count and --harness need --auto --headless"},
        {{"--harness", "all"}, "--harness can't be \"all\", but each|chain"},
        {{"--auto", "--hand", "left"}, "--hand can't be \"left\", but expert|casual"},
        {{"--language", "fr"}, "--language can't be \"fr\", but ko|en"},
    };
    for (const Case& c : cases)
    {
        try
        {
            Options::Read(c.arguments);
            // Reached only if Read accepts the arguments; without it such a case would pass
            // unnoticed.
            ADD_FAILURE() << c.message;
        }
        catch (const std::invalid_argument& error)
        {
            EXPECT_STREQ(error.what(), c.message);
        }
    }
}

using LanguageTest = FreshStart;

TEST_F(LanguageTest, IsTheSystemsUnlessAskedFor)
{
    // The language asked for wins over the device's, and an empty one leaves the choice to the
    // device. French has no texts here, so it ends as en.
    const struct
    {
        const char* system;
        const char* asked;
        const char* texts;
    } cases[]{{"Korean", "", "ko"}, {"French", "", "en"}, {"Korean", "en", "en"}, {"English", "ko", "ko"}};
    for (const auto& [system, asked, texts] : cases)
    {
        platform::DeviceInfo::Current().language = system;
        Options options;
        options.language = asked;
        EXPECT_EQ(platform::EnumName(options.TextLanguage()), texts) << system << ' ' << asked;
    }
}
}
