/*
 * Checks helpers that turn raw text into what the player reads or the server receives, along with
 * camera fitting, Slack reports and vector parsing. Locale looks a key up through the function set
 * on FloorsAbove, then fills either name and date tokens or numbered arguments. The particle
 * helpers choose between two Korean endings by the sound before them, and their endings come from
 * the same lookup. A manual clock fixes the date, and the destructor takes it away again.
 */
#include "framework/core/text/ProjectExtensions.h"
#include "framework/core/bytes/AES.h"
#include "framework/core/settings/QelBuildSettings.h"
#include "platform/draw/Camera.h"
#include "platform/net/LocalServer.h"
#include "platform/net/Url.h"
#include "platform/scene/World.h"
#include "platform/time/Clock.h"
#include "tests/framework/FloorsAbove.h"
#include "tests/platform/StepUntil.h"

#include <atomic>

using namespace game;
using namespace game::ProjectExtensions;

namespace
{
class ProjectExtensionsTest : public testing::Test
{
protected:
    FloorsAbove above;
    ProjectExtensionsTest()
    {
        // An unknown key comes back as its own text, which lets a case pass literal text to
        // Locale. The map is read at call time, so it may be declared further down.
        above.localeText = [this](std::string_view key)
        {
            const auto text = texts.find(key);
            return text == texts.end() ? std::string(key) : text->second;
        };
        auto clock = std::make_shared<platform::ManualClock>();
        clock->utcTicks = platform::DateTime(2024, 3, 4, 20).Ticks(); // The 5th where the player is.
        platform::Clock::Use(clock);
    }
    ~ProjectExtensionsTest() override { platform::Clock::Use(nullptr); }

    std::map<std::string, std::string, std::less<>> texts{
        {"GREET", "{user_name} of {fam_name}: {0}"},
        {"DATE", "{yyyy}-{mm}-{dd}"},
        {"COUNT", "{0} of {1}"},
        {"KR_REUL", "를"},
        {"KR_EUL", "을"},
        {"KR_GA", "가"},
        {"KR_I", "이"},
    };
};

TEST_F(ProjectExtensionsTest, TokensOnlyWithoutArguments)
{
    // The profile name loses its blank and exclamation mark, while a nickname is shown untouched
    // and takes precedence over it.
    above.profileName = "A b!";
    above.guildName = "Oaks";
    EXPECT_EQ(Locale("GREET"), "Ab of Oaks: {0}");
    above.nickname = "N n!";
    EXPECT_EQ(Locale("GREET"), "N n! of Oaks: {0}");
    EXPECT_EQ(Locale("DATE"), "2024-03-05");
    EXPECT_EQ(Locale("UNKNOWN {fam_name}"), "UNKNOWN Oaks");
    EXPECT_EQ(Locale("COUNT", 2, "five"), "2 of five");
}

TEST_F(ProjectExtensionsTest, TextsThatDoNotFitComeBackAsTheyAre)
{
    // COUNT needs two values and gets one, and GREET holds names that numbered arguments cannot
    // fill. Both return unformatted, and no token is replaced once an argument is passed.
    EXPECT_EQ(Locale("COUNT", 2), "{0} of {1}");
    EXPECT_EQ(Locale("GREET", 2), "{user_name} of {fam_name}: {0}");
    // A lookup without a result falls back to the key, with or without arguments.
    above.localeText = [](std::string_view) { return std::nullopt; };
    EXPECT_EQ(Locale("COUNT"), "COUNT");
    EXPECT_EQ(Locale("COUNT", 1, 2), "COUNT");
}

TEST_F(ProjectExtensionsTest, MarkersBecomeTheFittingParticle)
{
    // 사과 ends in a vowel and takes 를, 수박 ends in a consonant and takes 을. Digits go by their
    // Korean reading: 2 is 이 and takes 가, 3 is 삼 and takes 이. A closing tag hides the digit, so
    // the same 3 then gets 가, and a marker with nothing before it gets 이.
    const std::pair<const char*, const char*> cases[] = {
        {"사과[eul_reul] 먹다", "사과를 먹다"},
        {"수박[eul_reul]", "수박을"},
        {"2[i_ga]", "2가"},
        {"3[i_ga]", "3이"},
        {"<b>3</b>[i_ga]", "<b>3</b>가"},
        {"", ""},
        {"[i_ga] 3[i_ga]", "이 3이"},
        {"사과[eul_reul] 2[i_ga]", "사과를 2가"},
    };
    for (const auto& [text, result] : cases)
        EXPECT_EQ(ConvertPost(text), result);
    // First in the order of checking, not in the text: the i_ga marker is replaced although
    // eul_reul stands before it.
    EXPECT_EQ(ConvertPostPosition("사과[eul_reul] 2[i_ga]"), "사과[eul_reul] 2가") << "only the first kind";
    EXPECT_EQ(ConvertPostPosition("사과"), "사과");
}

TEST_F(ProjectExtensionsTest, TagsBecomeNamesWithTheirParticle)
{
    // The tag is matched in any case, and the particle written behind it is corrected to suit the
    // inserted name.
    EXPECT_EQ(ReplaceText("{Item}을 받았다", "item", "사과", false), "사과를 받았다");
    EXPECT_EQ(ReplaceText("{item}</b>을 받았다", "ITEM", "사과", true), "사과</b>를 받았다");
    EXPECT_EQ(ReplaceText("{other} {item}가", "item", "수박", false), "{other} 수박이");
    EXPECT_EQ(ReplaceText("{item}", "item", "수박", true), "수박");
    EXPECT_EQ(ReplaceText("no tags", "item", "수박", false), "no tags");
    // An inserted value that contains the tag is not searched again, or the replacement would
    // never end.
    EXPECT_EQ(ReplaceText("{item}", "item", "<{item}>", false), "<{item}>");
}

TEST_F(ProjectExtensionsTest, EmojiGo)
{
    // The line break and the combining circle go along with the emoji, while the blank and the
    // star stay.
    EXPECT_EQ(RemoveEmoji("a😀 한\n\u20DDb☆"), "a 한b☆");
}

TEST_F(ProjectExtensionsTest, NarrowScreensShowTheWholeWidth)
{
    platform::World world; // Without a window the screen is 720 x 1280.
    auto& camera = platform::Object::Create("camera").Add<platform::Camera>();
    SetResolution(camera, 720, 1280);
    EXPECT_EQ(camera.HalfHeight(), 640);
    // A width of 1080 on a 720 x 1280 screen needs a height of 1080 * 1280 / 720 = 1920, half of
    // which is 960.
    SetResolution(camera, 1080, 1280);
    EXPECT_EQ(camera.HalfHeight(), 960);
    EXPECT_EQ(camera.View().width, 1080);
}

TEST(SendSlackMessage, OnlyDevelopmentBuildsReport)
{
    platform::World world;
    platform::LocalServer server;
    std::atomic<int> count = 0;
    std::string body; // Read once the count has told of it.
    server.Route("/hook",
                 [&](const platform::LocalServer::Request& request)
                 {
                     // The body is written before the atomic count goes up, so whoever sees the
                     // new count also sees the finished body.
                     body = request.body;
                     ++count;
                     return "ok";
                 });
    platform::NetRules::SetDevelopment(true);
    QelBuildSettings::Instance().slackChannel = server.Url("/hook");
    QelBuildSettings::Instance().deploy = EDeploy::SERVICE;
    SendSlackMessage("hidden", "title");
    QelBuildSettings::Instance().deploy = EDeploy::DEV;
    SendSlackMessage("it \"broke\"", "Stage 3");
    StepUntil([&] { return count > 0; }, [&] { world.Step(); });
    ASSERT_EQ(count, 1);
    EXPECT_EQ(body, R"({"attachments":[{"color":"929292","title":"Stage 3","text":"it \"broke\""}]})");
    platform::NetRules::SetDevelopment(false);
}

TEST_F(ProjectExtensionsTest, VectorsFromText)
{
    using platform::Vec2;
    using platform::Vec3;
    // An unreadable part becomes 0 and leaves the others alone, but a wrong number of parts makes
    // the whole vector zero.
    EXPECT_EQ(ConvertToVector2("1.5,x"), (Vec2{1.5f, 0}));
    EXPECT_EQ(ConvertToVector2("1,2,3"), Vec2());
    EXPECT_EQ(ConvertToVector2(""), Vec2());
    EXPECT_EQ(ConvertToVector3("1, 2 ,-3"), (Vec3{1, 2, -3}));
    EXPECT_EQ(ConvertToVector3("1,2"), Vec3());
}

TEST_F(ProjectExtensionsTest, CacheTextsAreLocked)
{
    AES::Instance().Init("a key");
    // Blanks around the word are cut before encryption. Text of blanks alone and the word null
    // pass through unencrypted.
    EXPECT_EQ(Encrypt("  word "), AES::Instance().Encrypt("word"));
    EXPECT_EQ(Encrypt("   "), "   ");
    EXPECT_EQ(Encrypt("null"), "null");
    std::string sent =
        Encrypt("a text that is long enough to hold a plus sign somewhere, surely, in its cipher");
    // Decrypt has to turn the blanks back into plus signs before it can read the cipher.
    std::ranges::replace(sent, '+', ' '); // Forms send blanks as "+".
    EXPECT_EQ(Decrypt(sent),
              "a text that is long enough to hold a plus sign somewhere, surely, in its cipher");
    AES::Instance().Release();
}
}
