/*
 * Calls the request builders of Server and compares their path and parameters, written as text by
 * FakeGameServer::Call, with the exact text expected. A builder whose last argument is true
 * returns its call as JSON and sends nothing; otherwise the call reaches the fake server, where
 * Sent collects it. Expectations with user_id=7 depend on LogIn, whose answer names that player,
 * so it has to run first. The last test uses plain ApiTest, which has no fake server.
 */
#include "ApiTest.h"

#include "account/users/UserInfo_PLUMO.h"
#include "framework/core/text/QELCommon.h"
#include "platform/device/DeviceInfo.h"
#include "server/api/calls/EServerRequestParameter.h"
#include "tests/account/MadeUpUser.h"

using namespace game;
using namespace platform;
using testing::ElementsAre;
using testing::IsEmpty;

namespace
{
// True if stage_fail compiles with an empty callback followed by these types. Types that do not
// fit make it false and do not stop the build, which lets the asserts below check refusals.
template <class... Arguments>
constexpr bool FAIL_TAKES =
    requires(Server& server, Arguments... arguments) { server.stage_fail({}, arguments...); };
static_assert(FAIL_TAKES<int, JsonNode> && FAIL_TAKES<int64_t, JsonNode, bool>);
// An ordinary int parameter would accept bool and double by conversion, so the signature itself
// has to refuse them.
static_assert(!FAIL_TAKES<int> && !FAIL_TAKES<bool, JsonNode> && !FAIL_TAKES<double, JsonNode>);
static_assert(!FAIL_TAKES<int, std::string> && !FAIL_TAKES<int, JsonNode, int>);

class BuildersTest : public ApiTest
{
protected:
    // The answer names the player.
    void LogIn()
    {
        fake.answer = [](const Call&) { return R"({"user_info": {"id": "7"}})"; };
        server.todo({});
        // This call goes out before the player is known, hence without user_id. Sent also runs the
        // frame in which the answer arrives.
        EXPECT_EQ(Sent(), "todo");
    }
    std::string Sent()
    {
        Frames(1);
        std::string texts;
        // Taking the calls out leaves only newer ones for the next check. The texts are joined
        // without a separator, so one call too many also breaks the comparison.
        for (const Call& call : std::exchange(fake.calls, {}))
            texts += call.ToText();
        return texts;
    }
    static std::string TextOf(const JsonNode& entry) { return Call::Of(entry).ToText(); }

    FakeGameServer fake;
};

TEST_F(BuildersTest, EachKindOfValueHasItsText)
{
    LogIn();
    const JsonNode object = JsonNode::Parse(R"({"a": 1})");
    // An empty coupon text is sent as coupon_code=, while {} leaves the parameter out. 1LL << 40
    // must arrive whole, as 1099511627776. A heart time given as the number 0 or as the text "0"
    // leads to different paths and parameter names.
    const std::pair<JsonNode, const char*> CASES[] = {
        {server.stage_info_set({}, -3, 1LL << 40, false, true),
         "stage/info/set user_id=7 stage=-3 episode=1099511627776 force=False"},
        {server.coupon_use({}, "", true), "coupon/use user_id=7 coupon_code="},
        {server.coupon_use({}, {}, true), "coupon/use user_id=7"},
        {server.logs_error({}, "oh", {}, true), "logs/error msg=oh user_id=7 vars="},
        {server.logs_stats({}, {}, JsonNode(), true), "logs/stats user_id=7 vars="},
        {server.message_accept({}, {"a", "b"}, object, true),
         R"(message/accept user_id=7 msg_id=a,b data={"a":1})"},
        {server.yad_server_pid({}, "PLUMO", {}, true), "yad/server/pid platform=PLUMO platform_ids="},
        {server.adventure_for_model({}, true), "adventure/for/model"},
        {server.userAttr_heart_sync({}, 4, 0, true), "userattr/heart/sync user_id=7 heart_new=4 heart_tm=0"},
        {server.userAttr_heart_sync({}, 4, "0", true), "userattr/sync user_id=7 heart=4 heart_tm=0"},
        {server.userAttr_Item_add({}, 4001, 2, true), "item/add user_id=7 item_id=4001 count=2"},
        {server.stage_reset({}, true), "stage/reset user_id=7"}};
    for (const auto& [entry, text] : CASES)
        EXPECT_EQ(TextOf(entry), text);
}

TEST_F(BuildersTest, NoCallNamesAParameterTwice)
{
    // A set drops repeats, so the sizes agree only if all names differ.
    for (const ServerCall& call : ServerCall::All())
        EXPECT_EQ(std::set(call.parameters.begin(), call.parameters.end()).size(), call.parameters.size())
            << call.name;
    transport.AddParam(EServerRequestParameter::KEY, "a");
    EXPECT_THROW(transport.AddParam(EServerRequestParameter::KEY, "b"), std::logic_error);
}

TEST_F(BuildersTest, CapturedCallsWaitForTheirBatch)
{
    LogIn();
    JsonNode calls = JsonNode::Array();
    calls.Add(server.animalFriend_slot_equip(Note("captured"), 2, 5, true));
    calls.Add(server.stage_fail({}, 20, {}, true));
    EXPECT_EQ(calls[0].ToText(), R"({"args":{"user_id":"7","slot_num":"2","animal_friends_id":"5"},)"
                                 R"("api":"/animalfriend/slot/equip/v1"})");
    // A frame passes here, and still nothing has been sent.
    EXPECT_EQ(Sent(), "");

    server.batch(Note("batch"), calls);
    // ToText leaves out a batch's own parameters, so user_id is checked separately, and before
    // Sent empties the calls.
    EXPECT_EQ(fake.calls.at(0)["user_id"], "7");
    EXPECT_EQ(Sent(), "batch [animalfriend/slot/equip user_id=7 slot_num=2 animal_friends_id=5] "
                      "[stage/fail user_id=7 stage_id=20 attr_set=]");
    EXPECT_THAT(notes, ElementsAre("batch true"));
}

TEST_F(BuildersTest, InitFailsWhileNobodyIsSignedIn)
{
    server.Init(Note("init"), {});
    // Init returns before its callback hears anything; the failure comes with the next frame, and
    // no request goes out.
    EXPECT_THAT(notes, IsEmpty());
    EXPECT_EQ(Sent(), "");
    EXPECT_THAT(notes, ElementsAre("init false"));
}

TEST_F(BuildersTest, StartUpTellsOfDeviceAndPlayer)
{
    LogIn();
    DeviceInfo& device = DeviceInfo::Current();
    device.model = "Phone";
    device.language = "Korean";
    device.os = "Android OS 9.1";
    QELCommon::SetDeviceUniqueIdentifier("d1");
    QelBuildSettings::Instance().devVersion = "1.2.3";

    MadeUpUser user(EAccountType::PLUMO);
    user.plumo_player_id = "p9";
    dynamic_cast<QelAccount::UserInfo_PLUMO&>(user.SignIn())
        .TryAssignMemberKey(platform::JsonNode::ParseRelaxed("{memberkey: m3}"));
    server.Init({}, {});
    // osver holds only the number from "Android OS 9.1".
    EXPECT_EQ(Sent(),
              R"(init v_s={"0":0} v_a=1.2.3 platform_id=s5 country=kr player_id=p9 member_key=m3 os=a )"
              "device_id=d1 device_name=Phone ca=UNKNOWN lang=Korean osver=9.1 push_agree=True");
    server.init_session({});
    EXPECT_EQ(Sent(), "init/session v_a=1.2.3 os=a device_id=d1");
    server.register_({});
    EXPECT_EQ(Sent(), "register platform_id=s5 os=a device_id=d1 device_name=Phone ca= lang=Korean");
    server.UserProfileUpdate({}, "Bear", "my word", "u", "x", 1, 2, "e", 3);
    EXPECT_EQ(
        Sent(),
        "userprofile/update user_id=7 name=Bear img_url=u img_url_ex=x img_visible=1 gender=2 etc=e flag=3");

    user.plumo_player_id = "";
    user.SignIn();
    server.InitRe({});
    EXPECT_EQ(Sent(), "init/re platform_id=s5 device_id=d1 os=a");
}

TEST_F(ApiTest, WithoutAServerEveryCallFails)
{
    server.stage_info(Note("info"));
    // An empty callback has to be accepted even when the call fails.
    server.todo({});
    EXPECT_THAT(notes, IsEmpty());
    EXPECT_FALSE(transport.IsWaitingForServerResponse());
    Frames(1);
    EXPECT_THAT(notes, ElementsAre("info false"));
    EXPECT_THAT(errors, IsEmpty());
}
}
