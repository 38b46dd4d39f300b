/*
 * Tests what a server answer does to the model. Parsing first applies the components it finds,
 * then announces them in the order of the answer, and only then is the caller's callback run. The
 * fixture collects what happens in two lists: events holds the components announced from answers,
 * changes those altered by the client, which answers must leave empty. Some tests fill the model
 * directly, others let a fake server answer and run frames until the answer has been handled.
 */
#include "account/friends/FriendManager.h"
#include "framework/core/ports/PlayerPort.h"
#include "server/api/Server.h"
#include "server/model/ports/AdTierPort.h"
#include "server/records/friends/FriendScore.h"
#include "server/records/identity/YadPlatform.h"
#include "server/records/player/Item.h"
#include "server/records/player/UserAttr.h"
#include "server/records/stages/Stage.h"
#include "tests/server/FakeGameServer.h"
#include "tests/server/ModelFixture.h"

using namespace platform;
using testing::ElementsAre;
using testing::IsEmpty;

namespace game
{
namespace
{
class AnswerTest : public ModelFixture
{
protected:
    static bool Parse(std::string_view answer) { return model().ParseServerResponse({}, answer); }
};

TEST_F(AnswerTest, OnlyAnAnswerWithDataChangesAnything)
{
    EXPECT_TRUE(Parse(R"({"_stm": "5", "data": {"error": {"code": 100}}})"));
    for (const char* text : {"", "{", "[]", R"({"_stm": 6})"})
        EXPECT_FALSE(Parse(text)) << text;
    // The answer with _stm 6 has no data and is refused as a whole, so the clock stays at 5.
    EXPECT_EQ(model().stm(), 5);

    // Data of the wrong shape is refused too, but the time beside it is taken: the next answer
    // brings 0, which is ignored, and the clock then shows 7. The old error stays until an answer
    // with proper data comes.
    EXPECT_FALSE(Parse(R"({"_stm": 7, "data": []})"));
    EXPECT_EQ(model().latestErrorCode(), 100);
    EXPECT_TRUE(Parse(R"({"_stm": 0, "data": {"User_attr": {}}})"));
    EXPECT_EQ(model().stm(), 7);
    EXPECT_EQ(model().latestErrorCode(), ServerModel::NOERROR);
    EXPECT_THAT(events, IsEmpty());
}

TEST_F(AnswerTest, AnErrorOfAnotherShapeIsStillOne)
{
    FillModel("error: broken");
    EXPECT_EQ(model().latestErrorCode(), 0);
    EXPECT_EQ(model().latestErrorMessage(), "broken");
}

TEST_F(AnswerTest, RecordsAreReplacedListsRefilledAndSetsMerged)
{
    FillModel(
        R"(user_attr: {coin: 1, cash: 2}, item_list: [{item_id: 1}], stage_set: {1: {score: 10}, 2: {score: 20}},
                 friend_score_set_set: {a: {x: {score: 1}, y: {score: 2}}})");
    // These pointers show later whether a record was replaced or altered in place: the old one
    // must keep its cash of 2 while the model's new one starts at 0.
    const auto oldAttr = model().user_attr();
    const auto untouched = model().stage_set()["2"];
    // The 7 in the list, the x for stage 2 and the 3 for b are no records and are skipped. Stage 1
    // is replaced whole, so its score is gone, while stage 2 stays the same object.
    FillModel(
        R"(user_attr: {coin: 5}, item_list: [{item_id: 2}, 7, {item_id: 3}], stage_set: {3: {}, 1: {star_cnt: 3}, 2: x},
                 friend_score_set_set: {a: {x: {score: 9}}, b: 3}, success: "0", notice: 1.50)");

    EXPECT_EQ(model().user_attr()->cash(), 0);
    EXPECT_EQ(oldAttr->cash(), 2);
    ASSERT_EQ(model().item_list().Count(), 2u);
    EXPECT_EQ(model().item_list()[1]->item_id(), 3);
    EXPECT_EQ(model().stage_set().Count(), 3u);
    EXPECT_EQ(model().stage_set()["1"]->score(), "");
    EXPECT_EQ(model().stage_set()["2"], untouched);
    const auto& scores = *model().friend_score_set_set()["a"];
    // The inner set is merged as well: x is now 9 and y still 2, which joined as text gives 92.
    EXPECT_EQ(scores["x"]->score() + scores["y"]->score(), "92");
    EXPECT_EQ(model().friend_score_set_set().Count(), 1u);
    // The text "0" counts as true here.
    EXPECT_TRUE(model().success());
    EXPECT_EQ(model().notice(), "1.50");
    EXPECT_THAT(changes, IsEmpty());
}

TEST_F(AnswerTest, AComponentOfTheWrongShapeStaysButIsAnnounced)
{
    FillModel("user_attr: {coin: 1}, item_list: [{}], stage_set: {1: {}}");
    const std::string before = model().ConvertAsJson().ToText();
    // The first filling has announced its components, which must not mix with those of the second.
    events.clear();
    FillModel("stage_set: [{}], item_list: {}, user_attr: x");
    EXPECT_EQ(model().ConvertAsJson().ToText(), before);
    EXPECT_THAT(events, ElementsAre("stage_set", "item_list", "user_attr"));
}

TEST_F(AnswerTest, AllIsAppliedBeforeTheFirstEventAndAllEventsComeBeforeTheCallback)
{
    FakeGameServer server;
    server.answer = [](const auto&)
    {
        return Text(
            R"({user_attr: {}, error: {code: 3}, statics: {systems: {version: 1, data: [{key: k, value: v}]}},
                        stage_info: {current_stage: 9}})");
    };
    // This listener runs at the first event, yet reads the stage and the table that stand later in
    // the answer. It sees them only because everything is applied before anything is announced.
    MessageBus::Of<Key>()
        .Where([](Key key) { return key == Key::user_attr; })
        .Subscribe(
            [&](Key)
            {
                events.push_back(
                    Format("sees {0} {1}", model().currentStage(), ServerStatics::Systems::GetValue("k")));
            });
    Server::Instance().todo([&](bool success) { events.push_back(Format("callback {0}", success)); });
    Frames(1);
    EXPECT_THAT(events, ElementsAre("user_attr", "sees 9 v", "statics", "stage_info", "callback False"));
}

TEST_F(AnswerTest, AListenerMaySendSubscribeAndDoAwayWithTheModel)
{
    FakeGameServer server;
    server.answer = [&](const auto&) { return server.calls.size() == 1 ? Text("{left: 1, otp: 2}") : "{}"; };
    // The listener ends itself at the first event, so it does not run again for otp. The one it
    // subscribes on the way does hear otp, though the model has been disposed of by then.
    Subscription listener = MessageBus::Of<Key>().Subscribe(
        [&](Key)
        {
            listener.End();
            Server::Instance().todo({});
            MessageBus::Of<Key>().Subscribe([&](Key) { events.push_back("late listener"); });
            model().Dispose();
        });
    Server::Instance().todo([&](bool) { events.push_back("callback"); });
    // The second frame is for the call that the listener sent while the first answer was being
    // handled.
    Frames(2);
    EXPECT_THAT(events, ElementsAre("left", "otp", "late listener", "callback"));
    EXPECT_EQ(server.calls.size(), 2u);
    EXPECT_EQ(model().otp(), "");
    EXPECT_THAT(errors, IsEmpty());
}

TEST_F(AnswerTest, FriendsAndAdsFollowTheirComponents)
{
    struct Ads : AdTierPort
    {
        void RefreshUserTier() override { ++refreshed; }
        int refreshed = 0;
    };
    const auto ads = std::make_shared<Ads>();
    AdTierPort::Use(ads);
    FillModel("server_platform_info_set: {bo: {server_pid: 8}}, payment_stats_daily: {}, "
              "payment_stats_monthly: {}");
    EXPECT_EQ(FriendManager::Instance().CachedPlatformIds["8"], "bo");
    // Two payment components in one answer refresh the tier once, not twice.
    EXPECT_EQ(ads->refreshed, 1);
}

TEST_F(AnswerTest, ThePlayerIsKnownFromHisFirstAnswerUntilTheModelIsCleared)
{
    // Gathers what is known of the player in one text. Missing names and flags are empty, which
    // leaves two spaces in a row, and a stage never told of is -1.
    const auto player = []
    {
        return Format("{0} {1} stage {2} flag {3} {4}", model().user_id().value_or("nobody"),
                      PlayerPort::Current().Nickname(), model().currentStage(), model().GetUserFlag("a"),
                      model().IsNPU());
    };
    const std::string fresh = model().ConvertAsJson().ToText();
    EXPECT_EQ(player(), "nobody  stage -1 flag  True");
    FillModel(
        R"(user_info: {id: 7}, adventure_user_profile: {nickname: Me}, stage_info: {}, adventure_user_attr: {pay_count: 1},
                 user_flag_list: [{key: a, value: 1}, {key: a, value: 2}], yad_platform_set: {me: {platform: PLUMO}}, registered: true)");
    // An empty stage_info already moves the stage from -1 to 0, and of two flags with the same key
    // the first one counts.
    EXPECT_EQ(player(), "7 Me stage 0 flag 1 False");
    // The platform is found whatever the case of its letters.
    EXPECT_TRUE(model().GetYadPlatform("plumo", "me"));
    EXPECT_FALSE(model().GetYadPlatform("line", "me"));

    model().Clear();
    EXPECT_EQ(player(), "nobody  stage -1 flag  True");
    EXPECT_EQ(model().ConvertAsJson().ToText(), fresh);
    EXPECT_THAT(changes, IsEmpty());
}
}
}
