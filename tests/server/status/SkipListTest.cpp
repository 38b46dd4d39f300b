/*
 * Checks for which system, country, app and device a service is skipped. The first test hands a
 * text straight to the controller and goes through a table of askers. The second lets the checker
 * fetch its list from a local server and puts the same question twice, with another country in
 * between.
 */
#include "platform/data/JsonNode.h"
#include "platform/net/LocalServer.h"
#include "platform/net/Url.h"
#include "server/status/ServerStatusChecker.h"
#include "tests/platform/FreshStart.h"
#include "tests/platform/StepUntil.h"

using namespace game;
using enum ESkipPlatformType;

namespace
{
// The keys and words without quotes need ParseRelaxed. The null and the empty object must not stop
// the reading of the entries behind them. Letter case differs on purpose between rules and askers:
// plumo is found as PLUMO, and the app "oURS" fits both Ours and OURS.
constexpr std::string_view FILE_TEXT = R"({
    platform_skip_list: {
        default_skip_list: [
            null,
            {platform_name: plumo, os_keys: [a], countries: [all]},
            {platform_name: LINE, os_keys: [i, ALL, x], countries: [KR, jp]},
            {platform_name: FACEBOOK, os_keys: [a], countries: [ALL]},
            {platform_name: MARKET, countries: [all]},
            {platform_name: UNKNOWN, os_keys: [all], countries: [all]},
        ],
        add_skip_list: [
            {},
            {skip_list: [{platform_name: AD_TRACKER, os_keys: [all], countries: [all]}]},
            {project_name: Ours, skip_list: [{platform_name: ADS, os_keys: [A], countries: [kr]}]},
        ],
    },
    white_list: {
        default_white_list: [{platform_name: PLUMO, os_keys: [a], device_ids: [tester, all]}],
        add_white_list: [{project_name: OURS, white_list: [{platform_name: ADS, os_keys: [a], device_ids: [boss]}]}],
    },
})";

TEST(SkipListTest, ARuleHoldsForItsServiceSystemCountryAndAppUnlessTheDeviceIsExempt)
{
    // A rule must fit both system and country. LINE for system e in "jp" is skipped: ALL covers e,
    // jp is listed, and "tester" is exempt for PLUMO only. The wildcards differ: ALL works for
    // systems in capitals too, for countries only as "all", and among device ids "all" exempts
    // nobody, or "phone" would not be skipped in the first case.
    const struct
    {
        const char* what;
        ESkipPlatformType type;
        PlatformSkipController::Asker asker;
        bool isSkipped;
    } cases[]{
        {"any country", PLUMO, {EOSKey::a, "us", "other", "phone"}, true},
        {"another system", PLUMO, {EOSKey::i, "us", "other", "phone"}, false},
        {"an exempt device", PLUMO, {EOSKey::a, "us", "other", "tester"}, false},
        {"all systems", LINE, {EOSKey::e, "jp", "ours", "tester"}, true},
        {"a country in other letters", LINE, {EOSKey::a, "kr", "ours", "phone"}, true},
        {"another country", LINE, {EOSKey::a, "us", "ours", "phone"}, false},
        {"ALL is no country", FACEBOOK, {EOSKey::a, "kr", "ours", "phone"}, false},
        {"a rule without systems", MARKET, {EOSKey::a, "kr", "ours", "phone"}, false},
        {"no service", UNKNOWN, {EOSKey::a, "kr", "ours", "phone"}, false},
        {"a list without its app", AD_TRACKER, {EOSKey::a, "kr", "", "phone"}, false},
        {"this app", ADS, {EOSKey::a, "kr", "oURS", "phone"}, true},
        {"another app", ADS, {EOSKey::a, "kr", "other", "phone"}, false},
        {"this app's exempt device", ADS, {EOSKey::a, "kr", "ours", "boss"}, false},
    };

    PlatformSkipController list;
    list.Init(platform::JsonNode::ParseRelaxed(FILE_TEXT));
    for (const auto& [what, type, asker, isSkipped] : cases)
        EXPECT_EQ(list.IsSkip(type, asker), isSkipped) << what;

    // The first case was skipped a moment ago, so the false shows that a released list holds no
    // rules any more.
    list.Release();
    EXPECT_FALSE(list.IsSkip(PLUMO, cases[0].asker));
}

class FetchedSkipListTest : public FreshStart
{
};

// The list is fetched before the phone has told where it is.
TEST_F(FetchedSkipListTest, TheCountryCountsThatThePhoneHasToldByTheTimeOfTheQuestion)
{
    platform::LocalServer server;
    server.Route("/",
                 [](const auto&)
                 {
                     return platform::LocalServer::Response(R"({
        "platform_skip_list": {"default_skip_list": [
            {"platform_name": "ADS", "os_keys": ["a"], "countries": ["JP"]}]}})");
                 });
    // Both must be set before InitAsync, so that the fetch goes to the local server.
    platform::NetRules::SetDevelopment(true);
    platform::NetRules::SendPlaceholdersTo(server.Url());
    std::string country = "kr";
    ServerStatusChecker& checker = ServerStatusChecker::Instance();
    // The checker gets a function instead of a country and calls it for each question. It refers
    // to the local variable, which therefore has to outlive the questions.
    const auto fetched = checker.InitAsync(EDeploy::SERVICE, EOSKey::a, [&] { return country; }, "ours");
    ASSERT_TRUE(StepUntil([&] { return fetched.IsDone(); }, [this] { Frames(1, 0.001); }));
    // The list names JP only, so "kr" is not skipped. After the change "jp" is, without a second
    // fetch and in spite of the small letters.
    EXPECT_FALSE(checker.IsSkip(ADS, "phone"));
    country = "jp";
    EXPECT_TRUE(checker.IsSkip(ADS, "phone"));
    platform::NetRules::SendPlaceholdersTo("");
    platform::NetRules::SetDevelopment(false);
}
}
