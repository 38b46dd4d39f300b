/*
 * Checks how ApiSpec picks a server address for a build, puts versions into the paths of calls,
 * refuses unknown names and describes the server model. Some tests read a small spec of their own
 * through Read; others go through the shared instance, which the static address functions work on.
 */
#include "server/api/ApiSpec.h"

#include "platform/net/Url.h"
#include "server/api/calls/EServerMethod.h"
#include "tests/platform/FreshStart.h"

using namespace game;
using namespace platform;

namespace
{
using ApiSpecTest = FreshStart;

ApiSpec Read(std::string_view text)
{
    ApiSpec spec;
    spec.FromNode(JsonNode::ParseRelaxed(text));
    return spec;
}

TEST_F(ApiSpecTest, TheFirstEntryThatListsTheBuildWins)
{
    ApiSpec::Instance() = Read(R"({serverUrls: [
        {url: japan, deployList: [DEV, STAGE], marketList: [google], buildGroupList: [JP]},
        {url: first, deployList: [STAGE], marketList: [apple, google], buildGroupList: [KR, JP]},
        {url: second, deployList: [STAGE], marketList: [google], buildGroupList: [KR]}]})");
    ApiSpec::SetServerUrl(EDeploy::STAGE, EMarket::google, EBuildGroup::KR);
    // An entry fits only if all three of its lists name the build. japan lacks KR and was passed
    // over above, yet it wins here for JP. DEV with KR fits no entry, which gives an empty text.
    EXPECT_EQ(ApiSpec::GetSeverUrl(EDeploy::STAGE, EMarket::google, EBuildGroup::JP), "japan");
    EXPECT_EQ(ApiSpec::GetSeverUrl(EDeploy::DEV, EMarket::google, EBuildGroup::KR), "");
    EXPECT_EQ(ApiSpec::GetSeverUrl(EDeploy::STAGE, EMarket::galaxy, EBuildGroup::KR), "");
    EXPECT_EQ(ApiSpec::Instance().ServerUrl(), "first");
}

TEST_F(ApiSpecTest, ACallMayHaveAVersionOfItsOwn)
{
    const ApiSpec spec = Read("{version: 1, versions: {STAGE_INFO: 3}}");
    EXPECT_EQ(spec.PathOf(EServerMethod::STAGE_INFO), "stage/info/v3");
    // Without an entry in versions, the common version 1 applies.
    EXPECT_EQ(spec.PathOf(EServerMethod::WINNINGSTREAK_DEL), "winningstreak/del/v1");
}

TEST_F(ApiSpecTest, RefusesNamesThatItDoesNotKnow)
{
    EXPECT_THROW(Read("{versions: {STAGE_INFOS: 3}}"), std::invalid_argument);
    EXPECT_THROW(Read("{serverUrls: [{deployList: [LIVE]}]}"), std::invalid_argument);
}

TEST_F(ApiSpecTest, KnowsTheModelWithAndWithoutItsResource)
{
    for (const ApiSpec& spec : {ApiSpec(), ApiSpec::Instance()})
    {
        EXPECT_FALSE(spec.CheckServerModelAutoUpdateEnable("item_set"));
        EXPECT_TRUE(spec.CheckServerModelAutoUpdateEnable("stage_set"));
        EXPECT_EQ(spec.GetServerModelUserData("user_attr")->GetFieldData("tie")->type, "int");
        EXPECT_FALSE(spec.GetServerModelUserData("stage"));
    }
}

TEST_F(ApiSpecTest, OnlyThisMachineIsCalledInTheClear)
{
    for (const EDeploy deploy : EnumValues<EDeploy>())
    {
        // value() throws when there is no parsed address, so a deploy value without a usable one
        // fails the test too.
        const Url url = Url::Parse(ApiSpec::GetSeverUrl(deploy, EMarket::google, EBuildGroup::KR)).value();
        EXPECT_TRUE(url.scheme == "https" || (deploy == EDeploy::DEV && url.IsThisMachine())) << url.host;
    }
}
}
