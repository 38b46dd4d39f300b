/*
 * Checks the static helpers of QELCommon and StringHelper for versions, dates, Korean particles,
 * texts, prices and content addresses. Inputs are literals, often in a table that a loop walks.
 * Helpers that depend on the build read QelBuildSettings::Instance(), so a test writes the setting
 * before the call it checks, and the fixture's FloorsAbove answers lookups by key.
 */
#include "framework/core/settings/QelBuildSettings.h"
#include "framework/core/text/QELCommon.h"
#include "framework/core/text/StringHelper.h"
#include "tests/framework/FloorsAbove.h"

#include <stdexcept>

using namespace game;
using platform::DateTime;

namespace
{
class CommonTest : public testing::Test
{
protected:
    FloorsAbove above;
};

TEST_F(CommonTest, VersionsCompareAsNumbers)
{
    // Missing or non-numeric parts count as zero, so "1" equals "1.0.0". As text "1.2.10" would
    // sort below "1.2.9", because '1' comes before '9'; as numbers 10 beats 9.
    struct
    {
        const char* current;
        const char* target;
        int order;
    } const cases[] = {
        {"1.2.10", "1.2.9", 1},  {"1.10.0", "1.9.99", 1}, {"1.2.x", "1.2.0", 0},
        {"2.0.0", "10.0.0", -1}, {"1", "1.0.0", 0},
    };
    for (const auto& [current, target, order] : cases)
        EXPECT_EQ(QELCommon::CheckVersion(current, target), order) << current;

    EXPECT_TRUE(QELCommon::CheckEnableVersion("1.5.0", "1.5.0", "1.6.0"));
    EXPECT_FALSE(QELCommon::CheckEnableVersion("1.6.1", "1.5.0", "1.6.0"));
    // The parts weigh a million, a thousand and one: 2 * 1,000,000 + 5 * 1,000 = 2,005,000. A
    // fourth part is left out.
    EXPECT_EQ(QELCommon::ChangeVersionToFloat("2.5"), 2'005'000);
    EXPECT_EQ(QELCommon::ChangeVersionToFloat("2.5.1.9"), 2'005'001);
    EXPECT_EQ(QELCommon::ChangeVersionToFloat("none"), 0);
}

TEST_F(CommonTest, SignsSayHowVersionsMustStand)
{
    // A doubled sign is strict and a single one lets equality in. An unknown sign refuses all
    // three positions.
    const std::tuple<const char*, bool, bool, bool> cases[] = {
        // below, equal, above the target
        {"*", true, true, true},    {">>", false, false, true}, {">", false, true, true},
        {"=", false, true, false},  {"<", true, true, false},   {"<<", true, false, false},
        {"?", false, false, false},
    };
    for (const auto& [sign, below, equal, above] : cases)
    {
        EXPECT_EQ(QELCommon::CheckEnableVersionWithCheckSign("1.0.0", "1.0.1", sign), below) << sign;
        EXPECT_EQ(QELCommon::CheckEnableVersionWithCheckSign("1.0.1", "1.0.1", sign), equal) << sign;
        EXPECT_EQ(QELCommon::CheckEnableVersionWithCheckSign("1.0.2", "1.0.1", sign), above) << sign;
    }
}

// Both compare versions, but only this one goes part by part and wants all three.
TEST_F(CommonTest, ClientVersionComparesPartByPart)
{
    QelBuildSettings::Instance().devVersion = "1.0.2000";
    EXPECT_EQ(QELCommon::CompareVersion("1.1.0"), -1);
    // As one weighted number 1.0.2000 is 1,002,000 and beats 1.1.0 at 1,001,000. Part by part the
    // middle 0 against 1 decides, hence the -1 above.
    EXPECT_EQ(QELCommon::CheckVersion(QELCommon::CLIENT_VERSION(), "1.1.0"), 1);
    EXPECT_EQ(QELCommon::CompareVersion("1.0.2000"), 0);
    EXPECT_EQ(QELCommon::CompareVersion("1.0.3"), 1);
    // Without three parts on both sides the answer is 1, whatever the numbers say.
    EXPECT_EQ(QELCommon::CompareVersion("9.0"), 1);
    EXPECT_EQ(QELCommon::CompareVersion(""), 1);
    QelBuildSettings::Instance().devVersion = "1.0";
    EXPECT_EQ(QELCommon::CompareVersion("9.0.0"), 1);
}

TEST_F(CommonTest, DaysResetAtATimeOfDay)
{
    const DateTime latest(2024, 2, 28, 10);
    // After 10:00 on the 28th the next "05:00" comes on the 29th, and that minute itself counts as
    // passed. An "11:00" reset still comes on the 28th.
    EXPECT_FALSE(QELCommon::PassedResetTime(DateTime(2024, 2, 29, 4, 59), latest, "05:00"));
    EXPECT_TRUE(QELCommon::PassedResetTime(DateTime(2024, 2, 29, 5), latest, "05:00"));
    EXPECT_TRUE(QELCommon::PassedResetTime(DateTime(2024, 2, 28, 11), latest, "11:00"));
    EXPECT_TRUE(QELCommon::CheckEnableDate(latest, latest, latest));
    EXPECT_EQ(QELCommon::ConvertToLocalTime(DateTime(2024, 2, 28, 20)), DateTime(2024, 2, 29, 5));
    EXPECT_EQ(QELCommon::ConvertToUTCTime(DateTime(2024, 2, 29, 5)), DateTime(2024, 2, 28, 20));
    EXPECT_THROW(QELCommon::GetParseDate("soon"), std::invalid_argument);
}

TEST_F(CommonTest, ParticlesFitTheWordBefore)
{
    // A final consonant in the last syllable decides. Unicode orders syllables in runs of 28, the
    // open one first: 과 (0xACFC) is 252 past 0xAC00, remainder 0, so 를; 박 (0xBC15) is 4117 past,
    // remainder 1, so 을.
    struct
    {
        const char* word;
        const char* particle;
        const char* fitting;
    } const cases[] = {
        {"사과", "을", "를"}, {"수박", "를", "을"},       {"수박", "와", "과"},
        {"사과", "과", "와"}, {"수박", "라고", "이라고"}, {"apple", "을", "을"},
        {"", "을", ""},       {"null", "을", ""},         {"사과", "만", "만"},
    };
    for (const auto& [word, particle, fitting] : cases)
        EXPECT_EQ(QELCommon::Josa(word, particle), fitting) << word << particle;
    EXPECT_TRUE(QELCommon::IsKorean(U'ㅋ'));
    EXPECT_FALSE(QELCommon::IsKorean(U'あ'));
    EXPECT_TRUE(QELCommon::IsValidCharacter(0x1100));
    EXPECT_FALSE(QELCommon::IsValidCharacter(0x3042));
}

TEST_F(CommonTest, HashTakesPairs)
{
    const HashtablePtr table = QELCommon::Hash("from", "user", "count", 3, "nothing", nullptr);
    ASSERT_TRUE(table);
    EXPECT_EQ(table->Count(), 3u);
    EXPECT_EQ(*table->Find<std::string>("from"), "user");
    EXPECT_EQ(*table->Find<int>("count"), 3);
    EXPECT_TRUE(table->Has("nothing"));
    // A key without its value gives no table at all, not a shorter one.
    EXPECT_EQ(QELCommon::Hash("from", "user", "count"), nullptr);
}

TEST_F(CommonTest, ShortTexts)
{
    EXPECT_EQ(QELCommon::Truncate("abcdef", 0, 4), "abc..");
    EXPECT_EQ(QELCommon::Truncate("abcdef", 0, 6), "abcdef");
    // The ending is added once the text reaches the limit, even if nothing is cut.
    EXPECT_EQ(QELCommon::StringCut("가나다", 3, "…"), "가나다…");
    EXPECT_EQ(QELCommon::StringCut("가나다", 4, "…"), "가나다");
    // The face takes two UTF-16 units and only one is left after "a", so it is dropped whole.
    EXPECT_EQ(QELCommon::StringCut("a😀b", 2, "…"), "a…");
    EXPECT_EQ(QELCommon::ListToString({"a", "b"}), "a,b");
}

TEST_F(CommonTest, PricesAndItemsAreTakenApart)
{
    struct
    {
        const char* price;
        const char* symbol;
        const char* number;
        bool symbolFirst;
    } const cases[] = {
        {"₩1,200", "₩", "1,200", true}, {"1,200 원", "원", "1,200", false}, {"", "", "", true}};
    for (const auto& [price, expectedSymbol, expectedNumber, expectedFirst] : cases)
    {
        std::string symbol, number;
        // Has no starting value, so the call must write it for the empty price too.
        bool symbolFirst;
        QELCommon::SeperatePriceString(price, symbol, number, symbolFirst);
        EXPECT_EQ(symbol, expectedSymbol);
        EXPECT_EQ(number, expectedNumber);
        EXPECT_EQ(symbolFirst, expectedFirst);
    }

    int type, item;
    int64_t count;
    EXPECT_TRUE(QELCommon::ExtractItemID("got 3:105:6000000000!", type, item, count));
    EXPECT_EQ(std::tuple(type, item, count), std::tuple(3, 105, 6'000'000'000));
    // A failed match zeroes all three outputs, so the match before does not linger.
    EXPECT_FALSE(QELCommon::ExtractItemID("3:105", type, item, count));
    EXPECT_EQ(std::tuple(type, item, count), std::tuple(0, 0, 0));
}

TEST_F(CommonTest, ContentAddressesFollowTheBuild)
{
    // The answer contains the key, so the expected address shows which one was looked up.
    above.systemsValue = [](std::string_view key) { return "https://" + std::string(key); };
    EXPECT_EQ(QELCommon::CdnRootPath(), "https://cdn_dev_url");
    QelBuildSettings::Instance().deploy = EDeploy::SERVICE;
    EXPECT_EQ(QELCommon::CdnRootPath(), "https://cdn_service_url");
    EXPECT_EQ(QELCommon::cdnAssetbundlePath(), "https://cdn_service_url/assetbundles/aos");
    EXPECT_TRUE(QELCommon::streamingAssetBundlePath().starts_with("file:///"));
}

TEST_F(CommonTest, TextHashNamesFiles)
{
    // The same number is in a file name in LocalFilesTest.cpp; with another hash, saved data would
    // not be found.
    EXPECT_EQ(StringHelper::HashCode("StageClearData"), -1730615047);
    EXPECT_EQ(StringHelper::HashCode(""), static_cast<int32_t>(5381u + 5381u * 1566083941u));
}
}
