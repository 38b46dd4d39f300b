/*
 * Tests what the model keeps in files: changes made offline, friends and the whole model. Offline
 * changes gather in one file until a batch is asked for; the batch then waits in a second file
 * until the server confirms it, while further changes gather for the next. File names end in the
 * player's id, so a player must be logged in before anything is written. Restarting and logging in
 * again shows what the files alone can bring back, and a folder put in a file's place shows what
 * happens when writing fails.
 */
#include "server/api/IOfflineData.h"
#include "server/api/Server.h"
#include "server/model/files/ModelFile.h"
#include "server/records/friends/Friend.h"
#include "server/records/mail/Message.h"
#include "server/records/player/AdventureUserAttr.h"
#include "server/records/player/UserData.h"
#include "tests/server/FakeGameServer.h"
#include "tests/server/ModelFixture.h"

#include <thread>

using namespace platform;
using testing::IsEmpty;

namespace game
{
namespace
{
using FileIOExtension::EReturn;

// A folder in a file's place makes writing it fail, for as long as this lives.
class Blocked
{
public:
    explicit Blocked(const std::string& name) : _path(ModelFile(name).Path()) { Files::MakeFolder(_path); }
    ~Blocked() { Files::Remove(_path); }

private:
    std::string _path;
};

class FilesTest : public ModelFixture
{
protected:
    FilesTest() { LogIn(); }

    static void LogIn()
    {
        // The goods begin at 3 hearts and 10 stars, from which the totals in the logs below are
        // counted. Logging in again sets them back to these.
        FillModel(
            "user_info: {id: 7}, adventure_user_attr: {heart: 3, star: 10, tie: 4, heart_last_changed: 500}");
        SetSystem("friend_set_cache_period", "60");
        SetLocalServerTime({2021, 3, 10});
    }
    // Asking for the batch is not mere reading: it closes the batch, and later changes go to the
    // next one.
    static std::string Waiting() { return model().GetOfflineData()->goodsActionLog(); }
    static void BefriendBo()
    {
        // The friend al has no user id, so he counts among the friends but is not found by user
        // id.
        FillModel("friend_set: {bo: {user_id: 8, user_data: {sess_tm: 5}}, al: {}}");
        model().UpdateFriendSetByUserId();
    }

    // Runs frames while another thread reads or writes.
    template <class T>
    T Finish(Task<T> task)
    {
        for (; !task.IsDone(); Frames(1))
            std::this_thread::yield();
        return task.Result();
    }
};

// ---- Offline changes. The device's time is second 1767268800.

TEST_F(FilesTest, ChangesOfGoodsAreNumberedWithinTheirThousandSeconds)
{
    // An entry ends with the new total, the change and a number. With the last argument true, the
    // amount is the total wanted: going from 2 hearts to 5 is logged as 5 and 3.
    model().UpdateHeartActionLog(1, -1, 900, false);
    model().UpdateHeartActionLog(2, 2, 0, true); // As many as there are.
    model().UpdateAddtionalGoodsActionLog(3, 8, 6, -4);
    clock->Advance(200);
    model().UpdateHeartActionLog(4, 5, 0, true);
    EXPECT_THAT(errors, IsEmpty());
    // Each of these is refused with an error: 6 hearts of 5, a change of nothing, 7 stars of 6,
    // and a kind of goods that is not handled. None of them reaches the log.
    model().UpdateHeartActionLog(5, -6, 0, false);
    model().UpdateHeartActionLog(6, 0, 0, false);
    model().UpdateAddtionalGoodsActionLog(7, 8, 0, -7);
    model().UpdateAddtionalGoodsActionLog(8, 1, 0, 1);
    EXPECT_EQ(errors.size(), 4u);

    Restart();
    LogIn();
    const auto batch = model().GetOfflineData();
    // The number is the time rounded down to a thousand seconds plus a count: second 1767268800
    // gives 1767268000 and then 1767268001. After 200 seconds a new thousand begins, and with it
    // the count.
    EXPECT_EQ(batch->goodsActionLog(), "1:5:0:2:-1:1767268000;3:8:6:6:-4:1767268001;4:5:0:5:3:1767269000;");
    EXPECT_EQ(Format("{0} {1} {2}", batch->heartTM(), batch->timeStamp(), batch->logIndex()),
              "900 1767269000 5");
}

TEST_F(FilesTest, ABatchWaitsUntilItsUploadIsConfirmedWhileTheNextGathers)
{
    FakeGameServer server;
    model().UpdateHeartActionLog(1, -1, 0, false);
    const std::string first = Waiting();
    model().UpdateHeartActionLog(2, -1, 0, false);
    // The first upload is turned down, so the second must send the very same logs. Only then does
    // the batch make way for the next.
    for (const char* answer : {R"({"success": false})", R"({"success": true})"})
    {
        server.answer = [answer](const auto&) { return answer; };
        ServerRequestManager::Instance().RequestAPI({}, EServerMethod::OFFLINE_HB_LOG, false);
        Frames(1);
        EXPECT_EQ(server.calls.back()["logs"], first);
    }
    // The count goes on from batch to batch within the same thousand seconds, so no number is
    // given twice.
    EXPECT_EQ(Waiting(), "2:5:0:1:-1:1767268001;");
    EXPECT_EQ(model().adventure_user_attr()->tie(), 5);
}

TEST_F(FilesTest, NoChangeIsLostOrDoubledWhenAFileCannotBeWritten)
{
    {
        // The change stays in memory when its file cannot be written and goes out with the next
        // one that can.
        const Blocked blocked("offline_data_7");
        model().UpdateHeartActionLog(1, -1, 0, false);
    }
    model().UpdateHeartActionLog(2, -1, 0, false);
    {
        // If the batch cannot be set aside it is not valid, and the changes must remain where they
        // were gathered, to be found once each below.
        const Blocked blocked("update_offline_data_7");
        EXPECT_FALSE(model().GetOfflineData()->IsVailed());
    }
    EXPECT_EQ(Waiting(), "1:5:0:2:-1:1767268000;2:5:0:1:-1:1767268001;");
}

TEST_F(FilesTest, AChangeThatCouldNotBeWrittenWaitsForItsOwnPlayer)
{
    {
        const Blocked blocked("offline_data_7");
        model().UpdateHeartActionLog(1, -1, 0, false);
    }
    model().Clear();
    FillModel("user_info: {id: 8}");
    // Player 8 has no hearts yet, so his total is 1. His log must not contain the change that
    // still waits in memory for player 7.
    model().UpdateHeartActionLog(2, 1, 0, false);
    EXPECT_EQ(Waiting(), "2:5:0:1:1:1767268001;");

    LogIn();
    model().UpdateHeartActionLog(3, -2, 0, false);
    EXPECT_EQ(Waiting(), "1:5:0:2:-1:1767268000;3:5:0:1:-2:1767268002;");
}

// Makes the handler public, so that the test can pass it the messages itself.
struct WatchedModel : ServerModel
{
    using ServerModel::ResponseUpdatingModelOnClient;
};

TEST_F(FilesTest, AChangedComponentIsKeptOnceInItsLatestState)
{
    WatchedModel watched;
    MessageBus::Of<QelCollectionMessage>().Subscribe([&](const auto& change)
                                                     { watched.ResponseUpdatingModelOnClient(change); });
    watched.set_notice("first");
    watched.set_registered(true);
    watched.set_notice("second");
    watched.item_set().Clear(); // The settings leave this one out.
    const auto batch = watched.GetOfflineData();
    EXPECT_EQ(batch->count(), 2);
    // The notice was changed first and last. It is kept once, with its latest text, and stands
    // after registered.
    EXPECT_EQ(JsonNode::FromCompressedBase64(batch->GetBase64CompressedString()).ToText(),
              Text(R"({registered: "True", notice: second})"));

    {
        // This model has no player, so its file name ends after the underscore.
        const Blocked blocked("offline_data_");
        watched.set_otp("pending");
    }
    // Saving writes what was left in memory when the folder was in the way.
    EXPECT_EQ(watched.SaveUpdatedServerModelOnClientAsFile(), EReturn::SUCCESS);
    EXPECT_EQ(watched.LoadUpdatedServerModelOnClientFromFile().value().ToText(), Text("{otp: pending}"));
    watched.DeleteUpdatedServerModelOnClient();
    EXPECT_FALSE(watched.LoadUpdatedServerModelOnClientFromFile());
}

// ---- Friends

TEST_F(FilesTest, FriendsComeBackFromTheirFileWhileItIsRecent)
{
    Finish(model().SaveFriendSetAsCacheAsync());
    // Without friends no file is made.
    EXPECT_FALSE(ModelFile("FRIEND_SET_7").Exists());
    BefriendBo();
    EXPECT_EQ(model().friend_set_by_user_id.Size(), 1u);
    Finish(model().SaveFriendSetAsCacheAsync());

    Restart();
    LogIn();
    // Exactly one hour, the 60 minutes set at login, is still recent enough; one second more is
    // not, and then the friends loaded before are gone as well.
    SetLocalServerTime({2021, 3, 10, 1});
    ASSERT_TRUE(Finish(model().LoadFriendSetFromCacheAsync()));
    // The file's friends are keyed by platform id, and each record gets its own from that key.
    EXPECT_EQ(model().friend_set()["bo"]->platform_id(), "bo");
    EXPECT_EQ(model().friend_set()["bo"]->userData->sess_tm(), "5");

    SetLocalServerTime({2021, 3, 10, 1, 0, 1});
    EXPECT_FALSE(Finish(model().LoadFriendSetFromCacheAsync()));
    EXPECT_EQ(model().friend_set().Count(), 0u);
}

TEST_F(FilesTest, FriendsThatWereNotSavedAreNotReplacedByTheFile)
{
    // Loading must refuse while the model holds friends that no file has in their present state,
    // or their changes would be lost.
    const auto expectKept = [this]
    {
        EXPECT_FALSE(Finish(model().LoadFriendSetFromCacheAsync()));
        EXPECT_EQ(model().friend_set().Count(), 2u);
    };
    BefriendBo();
    {
        const Blocked blocked("FRIEND_SET_7");
        Finish(model().SaveFriendSetAsCacheAsync());
    }
    expectKept();

    Task<> saving = model().SaveFriendSetAsCacheAsync();
    // The change comes after saving has begun, so what is being written is already out of date and
    // the friends still count as unsaved.
    model().friend_set()["bo"]->SetMessageSendTime(ServerDatas::Friend::MessageAction::GIFT_HEART);
    Finish(std::move(saving));
    expectKept();
}

TEST_F(FilesTest, FriendsThatAreStillBeingReadDoNotGoToTheNextPlayer)
{
    BefriendBo();
    Finish(model().SaveFriendSetAsCacheAsync());
    Task<bool> loading = model().LoadFriendSetFromCacheAsync();
    // The player changes while the file is being read, so the result must be thrown away when it
    // arrives.
    FillModel("user_info: {id: 8}");
    EXPECT_FALSE(Finish(std::move(loading)));
    EXPECT_EQ(model().friend_set().Count(), 0u);
}

// ---- The whole model

TEST_F(FilesTest, TheWholeModelComesBackWithItsClockCarriedOn)
{
    model().ParseServerResponse(
        {}, Text(R"({_stm: 5000, data: {message_set: {1: {item_ids: event_gifts, sender_name: Bo}},
        item_list: [{item_id: 1}], friend_score_set_set: {a: {x: {score: 1}}}, registered: true, otp: 12}})"));
    const std::string saved = model().ConvertAsJson().ToText();
    ASSERT_EQ(model().SaveAsFile(), EReturn::SUCCESS);
    clock->Advance(2);

    Restart();
    ASSERT_TRUE(model().LoadFromFile());
    EXPECT_EQ(model().ConvertAsJson().ToText(), saved);
    // These are worked out from the record's fields and not stored as such, so loading has to work
    // them out again.
    EXPECT_TRUE(model().message_set()["1"]->isEventGiftReward());
    EXPECT_EQ(model().message_set()["1"]->sender_name, "Bo");
    EXPECT_EQ(model().currentStage(), -1);
    // The clock counts thousandths: 5000 and the two seconds between saving and loading make 7000.
    EXPECT_EQ(model().stm(), 7000);

    model().DeleteSaveFile();
    EXPECT_FALSE(model().LoadFromFile());
    // A load that finds no file leaves the model without a player.
    EXPECT_EQ(model().user_id(), std::nullopt);
}
}
}
