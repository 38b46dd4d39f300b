/*
 * Exercises the device services on a desktop machine: identity, locale, browser, network state,
 * clipboard and display. Each test starts with an empty home folder of its own, so stored data
 * cannot leak from one to the next. Services are reached through Current(), and a test may replace
 * one with Use() as long as it puts it back.
 */
#include "platform/data/Files.h"
#include "platform/data/Paths.h"
#include "platform/device/Browser.h"
#include "platform/device/Clipboard.h"
#include "platform/device/DeviceInfo.h"
#include "platform/device/Display.h"
#include "platform/device/NetworkState.h"
#include "platform/device/Storage.h"

#include <gtest/gtest.h>

#include <cstdlib>
#include <filesystem>

using namespace platform;

namespace
{
// An environment variable for as long as it lives.
class Environment
{
public:
    // The old value is copied before setenv, which may invalidate the pointer from getenv. The
    // name is kept as a bare pointer and must outlive the object; the literals used here do.
    Environment(const char* name, const std::string& value) : _name(name)
    {
        if (const char* old = std::getenv(name))
            _old = old;
        setenv(name, value.c_str(), 1);
    }
    ~Environment()
    {
        // A variable that was not set before is removed again and not left behind empty.
        if (_old)
            setenv(_name, _old->c_str(), 1);
        else
            unsetenv(_name);
    }

private:
    const char* _name;
    std::optional<std::string> _old;
};

class DeviceTest : public testing::Test
{
protected:
    DeviceTest()
    {
        // The path is the same in each test and each run, so leftovers must go before the folder
        // is used.
        Files::Remove(home);
        Paths::SetHome(home);
    }
    ~DeviceTest() override { Paths::SetHome(""); }

    std::string home = testing::TempDir() + "device";
};

TEST_F(DeviceTest, TheDesktopIsAnAndroidPhoneWithAnIdThatStays)
{
    const DeviceInfo info = DeviceInfo::OfThisMachine();
    EXPECT_EQ(info.kind, PlatformKind::ANDROID);
    EXPECT_EQ(info.uniqueId.size(), 32u);
    EXPECT_EQ(DeviceInfo::OfThisMachine().uniqueId, info.uniqueId);
    // The id belongs to the home folder: the same home gives the same id, another home a new one.
    Paths::SetHome(home + "/second player");
    EXPECT_NE(DeviceInfo::OfThisMachine().uniqueId, info.uniqueId);
    EXPECT_GT(info.memoryMb, 0);
    EXPECT_FALSE(info.model.empty());
    EXPECT_GT(Storage::Current().FreeMb(), 0);
}

TEST_F(DeviceTest, StartsWithAnIdAlsoWhereNothingCanBeWritten)
{
    // With a file in the place of the folder nothing can be stored below it, yet an id of full
    // length must come out.
    Files::Write(home, "a file, no folder");
    EXPECT_EQ(DeviceInfo::OfThisMachine().uniqueId.size(), 32u);
}

TEST_F(DeviceTest, KnowsCountryAndLanguageFromTheSettings)
{
    const struct
    {
        std::string locale;
        std::string language;
        std::string country;
    } CASES[] = {
        {"ko_KR.UTF-8", "Korean", "KR"},
        {"en_GB.UTF-8", "English", "GB"},
        {"ja", "Japanese", "JP"}, // The country is never empty.
        {"zh_TW.UTF-8", "ChineseTraditional", "TW"},
        {"zh_CN", "ChineseSimplified", "CN"},
        {"C.UTF-8", "English", "US"},
    };
    for (const auto& expected : CASES)
    {
        // LC_ALL overrides the other locale variables, so the settings of the machine running the
        // test do not matter. The old value returns at the end of each round.
        const Environment locale("LC_ALL", expected.locale);
        const DeviceInfo info = DeviceInfo::OfThisMachine();
        EXPECT_EQ(info.language, expected.language) << expected.locale;
        EXPECT_EQ(info.country, expected.country) << expected.locale;
    }
}

TEST_F(DeviceTest, OpensWebAddressesOnlyAndWithoutAShell)
{
    const std::string opened = home + "/opened";
    const std::string program = home + "/xdg-open";
    Files::Write(program, "#!/bin/sh\nprintf '%s' \"$#$1\" > '" + opened + ".new' && mv '" + opened +
                              ".new' '" + opened + "'\n");
    std::filesystem::permissions(program, std::filesystem::perms::owner_all);
    // The home folder comes first so that the script is found before a real xdg-open; the rest of
    // the path is still needed for mv.
    const Environment path("PATH", home + ":" + std::getenv("PATH"));

    for (const char* refused : {"file:///etc/passwd", "javascript:alert(1)", "--help", "", "ftp://host/"})
        EXPECT_FALSE(Browser::Current().Open(refused)) << refused;
    EXPECT_FALSE(Files::Exists(opened));

    // A shell would act on the dollar, the ampersand, the quote and the semicolon. The leading 1
    // expected below shows that the address arrived as a single argument.
    const std::string address = "https://example.com/?a=$(id)&b=';ls";
    EXPECT_TRUE(Browser::Current().Open(address));
    // The program may finish after Open has returned, so this waits up to 5 seconds for its file.
    for (int i = 0; i < 500 && !Files::Exists(opened); ++i)
        usleep(10'000);
    EXPECT_EQ(Files::Read(opened), '1' + address);
}

TEST_F(DeviceTest, TestsPutTheirOwnInItsPlace)
{
    const auto state = std::make_shared<FixedNetworkState>();
    NetworkState::Use(state);
    EXPECT_TRUE(NetworkState::Current().IsOnline());
    state->status = NetworkState::NOT_CONNECTED;
    EXPECT_FALSE(NetworkState::Current().IsOnline());
    // Takes the fixed state out again, or later tests would see it.
    NetworkState::Use(nullptr);
    EXPECT_NE(&NetworkState::Current(), state.get());
}

TEST_F(DeviceTest, ClipboardAndDisplayWorkWithoutAWindow)
{
    Clipboard::Current().SetText("곰 123");
    EXPECT_EQ(Clipboard::Current().Text(), "곰 123");
    Display::Current().KeepAwake(true);
    EXPECT_EQ(Display::Current().SafeArea(), (Rect{0, 0, 720, 1280}));
    EXPECT_EQ(Display::Current().GetOrientation(), Orientation::PORTRAIT);
    EXPECT_GT(Display::Current().DotsPerInch(), 0);
}
}
