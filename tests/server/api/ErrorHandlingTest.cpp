#include "HttpApiTest.h"

#include "framework/ui/popups/PopupNoticeText.h"
#include "framework/ui/popups/PopupSimple.h"
#include "framework/ui/popups/ScreenCover.h"
#include "framework/ui/popups/SimpleLoading.h"
#include "platform/ui/Button.h"
#include "platform/ui/Label.h"
#include "server/api/calls/Leavable.h"
#include "server/api/calls/Surely.h"
#include "server/api/calls/Unseen.h"

using namespace game;
using namespace platform;
using testing::Contains;
using testing::ElementsAre;
using testing::IsEmpty;

namespace
{
using Type = ServerDatas::ErrorMsgs::Type;
constexpr int A_SECOND = 60;

class ErrorHandlingTest : public HttpApiTest
{
protected:
    // The table comes from the server, as in the game.
    void SetRow(int code, Type type, const std::string& key = "E_ROW")
    {
        Script({Data(R"({"statics": {"error_msgs": {"version": 1, "data": [{"code": )" +
                     std::to_string(code) + R"(, "msg": ")" + key + R"(", "type": )" +
                     std::to_string(static_cast<int>(type)) + "}]}}}")});
        server.todo({});
        RunUntilIdle();
        line->sent.clear();
    }
    static Response Failure(int code) { return Data(FakeGameServer::Failure(code, "The server's words")); }
    // One call fails, and another waits behind it.
    void Fail(int code, bool isSurely = false)
    {
        Script({Failure(code)});
        server.stage(isSurely ? request::Surely(Note("failed")) : Note("failed"), 1);
        server.stage(Note("behind"), 2);
        RunUntilError();
    }
    // Runs until its alert stands.
    void FailTwice()
    {
        SetRow(100, Type::SHOWPOPUP_RETRY);
        Fail(100);
        Script({Failure(100)});
        Frames(1, 0.11);
        RunUntilError();
    }

    std::vector<std::string> Shown() const
    {
        std::vector<std::string> texts;
        if (const QelPopup* popup = popups.topPopup())
        {
            for (const Label* label : popup->GetObject().GetAllInChildren<Label>())
                texts.push_back(label->text);
        }
        return texts;
    }
    void CloseAlert()
    {
        Frames(A_SECOND);
        popups.GetPopup<PopupSimple>()->OnYes();
        while (!popups.hasNoPopup())
            Frames(1);
    }
};

TEST_F(ErrorHandlingTest, SomeErrorsOnlyFailTheCall)
{
    const std::pair<Type, const char*> ROWS[] = {{Type::NONE, "E_ROW"},
                                                 {Type::PASS, "E_ROW"},
                                                 {Type{10}, "E_ROW"},
                                                 {Type::EXIT_GAME, "E_FAMILY_JOIN_GAP"}};
    SimpleLoading::Show();
    for (const auto& [type, key] : ROWS)
    {
        SetRow(100, type, key);
        Fail(100);
        RunUntilIdle();
        EXPECT_THAT(Take(), ElementsAre("failed false", "behind true"));
        EXPECT_TRUE(popups.hasNoPopup());
        EXPECT_TRUE(SimpleLoading::IsActive()) << "it is the caller's";
    }
}

TEST_F(ErrorHandlingTest, SomeEndTheFlowWhenTheirAlertCloses)
{
    const std::pair<Type, std::vector<std::string>> CASES[] = {{Type::GOTO_TITLE, {"title"}},
                                                               {Type::EXIT_GAME, {"quit"}},
                                                               {Type::MIN_CLIENT_UPDATE, {"market", "quit"}},
                                                               {Type::BLACK_LIST_USER, {"quit"}}};
    for (const auto& [type, consequence] : CASES)
    {
        SetRow(100, type);
        Fail(100, true);
        Frames(2);
        EXPECT_THAT(Shown(), Contains("<E_ROW>"));
        EXPECT_THAT(notes, IsEmpty());
        CloseAlert();
        EXPECT_EQ(Take(), consequence);
        EXPECT_EQ(line->sent.size(), 1u);
        Init();
        Frames(1);
        EXPECT_THAT(Take(), ElementsAre("failed false"));
    }
}

// The next start meets the same trouble, and tells of it.
TEST_F(ErrorHandlingTest, AnEndOfTheSessionThatIsSweptAwayUnreadLeadsToTheTitle)
{
    SetRow(100, Type::BLACK_LIST_USER);
    Fail(100, true);
    Frames(2);
    popups.Clear();
    Frames(2);
    EXPECT_EQ(Take(), std::vector<std::string>{"title"});
}

TEST_F(ErrorHandlingTest, SeveralCallsThatEndTheSessionShareOneAlertAndAllWaitBehindIt)
{
    SetRow(100, Type::EXIT_GAME);
    Fail(100, true);
    Script({Failure(100)});
    server.stage(request::Surely(Note("failed too")), 3); // Calls that wait behind the first leave with it.
    RunUntilError();
    Frames(A_SECOND);
    EXPECT_EQ(popups.displayedPopupCount(), 1);
    EXPECT_THAT(notes, testing::Not(Contains("failed false")));
    CloseAlert();
    EXPECT_THAT(notes, Contains("quit"));
}

TEST_F(ErrorHandlingTest, AnotherDeviceLeadsToTheTitle)
{
    SetRow(100, Type::INVALID_DEVICE_ID);
    Fail(100);
    EXPECT_THAT(Take(), ElementsAre("maintenance <E_ROW>"));
    closeMaintenance();
    EXPECT_THAT(notes, ElementsAre("title"));
}

TEST_F(ErrorHandlingTest, ANoticeLetsTheCallFail)
{
    SetRow(100, Type::SHOWINDICATOR);
    Fail(100);
    RunUntilIdle();
    EXPECT_TRUE(popups.GetPopup<PopupNoticeText>());
    EXPECT_THAT(Shown(), Contains("<E_ROW>"));
    EXPECT_THAT(notes, ElementsAre("failed false", "behind true"));
}

TEST_F(ErrorHandlingTest, TheQueueGoesOnWhenAConfirmAlertHasGone)
{
    SetRow(521, Type::SHOWPOPUP_CONFIRM);
    for (const bool isSweptAway : {false, true})
    {
        line->sent.clear();
        Fail(521);
        Frames(A_SECOND);
        EXPECT_THAT(Shown(), Contains("The server's words"));
        EXPECT_EQ(line->sent.size(), 1u);
        isSweptAway ? popups.Clear() : CloseAlert();
        RunUntilIdle();
        EXPECT_THAT(Take(), ElementsAre("behind true"));
    }
}

TEST_F(ErrorHandlingTest, WhoMustHearSurelyDoesSoOnceAndAfterTheAlert)
{
    SetRow(521, Type::SHOWPOPUP_CONFIRM);
    Script({Failure(521)});
    server.stage(request::Surely(Note("failed")), 1);
    server.stage(request::Surely(Note("behind")), 2);
    RunUntilError();
    Frames(A_SECOND);
    EXPECT_THAT(notes, IsEmpty());
    CloseAlert();
    RunUntilIdle();
    Frames(2);
    EXPECT_THAT(Take(), testing::UnorderedElementsAre("failed false", "behind true"));
}

TEST_F(ErrorHandlingTest, WhatFailsUnseenIsToldToItsCallerAloneUnlessItEndsTheSession)
{
    for (const Type type : {Type::SHOWPOPUP_RETRY, Type::SHOWPOPUP_CONFIRM, Type::SHOWINDICATOR})
    {
        SetRow(100, type);
        Script({Failure(100)});
        server.stage(request::Unseen(Note("failed")), 1);
        server.stage(Note("behind"), 2);
        if (type == Type::SHOWPOPUP_RETRY)
        {
            RunUntilError();
            Script({Failure(100)});
            Frames(1, 0.11);
        }
        RunUntilIdle();
        EXPECT_THAT(Take(), ElementsAre("failed false", "behind true"));
        EXPECT_TRUE(popups.hasNoPopup());
    }
    SetRow(100, Type::GOTO_TITLE);
    Script({Failure(100)});
    server.stage(request::Unseen(Note("failed")), 1);
    RunUntilError();
    Frames(2);
    EXPECT_THAT(Shown(), Contains("<E_ROW>"));
}

TEST_F(ErrorHandlingTest, WhatFailsUnseenDoesSoWhateverIsWrappedAroundIt)
{
    const request::Callback unseen = request::Unseen(Note("failed"));
    for (const request::Callback& call : {request::Surely(unseen), WhileAlive(&popups, unseen),
                                          request::Surely(WhileAlive(&popups, WhileAlive(&popups, unseen)))})
    {
        SetRow(100, Type::SHOWPOPUP_CONFIRM);
        Script({Failure(100)});
        server.stage(call, 1);
        RunUntilIdle();
        EXPECT_THAT(Take(), ElementsAre("failed false"));
        EXPECT_TRUE(popups.hasNoPopup());
    }
}

TEST_F(ErrorHandlingTest, NobodyWaitsTwiceForASilentCallWithoutWhichHeCanGoOn)
{
    Script({Late(Data(), 2000)});
    line->hurry = 200;
    server.stage(request::Unseen(Note("silent")), 1);
    line->hurry = 1;
    server.stage(request::Unseen(Note("the same")), 1);
    server.stage(request::Unseen(Note("another")), 2);
    request::Callback comesAgain = Note("comes again");
    comesAgain.failure = request::Failure::ASKED_AGAIN;
    server.stage(comesAgain, 3);
    server.stage(Note("needed"), 1);
    RunUntilIdle();
    Frames(1);
    EXPECT_THAT(notes, testing::UnorderedElementsAre("silent false", "the same false", "another true",
                                                     "comes again false", "needed true"));
    EXPECT_EQ(line->sent.size(), 3u);
}

// A phone loses a request now and then.
TEST_F(ErrorHandlingTest, WhatFailsUnseenGoesOutOnceMoreIfItsLineBroke)
{
    SetRow(-9999, Type::SHOWPOPUP_RETRY);
    for (const bool breaksAgain : {false, true})
    {
        Script({Response(503), breaksAgain ? Response(503) : Data()});
        server.stage(request::Unseen(Note("lost")), 1);
        RunUntilError();
        Frames(1, 0.11);
        RunUntilIdle();
        EXPECT_THAT(Take(), ElementsAre(breaksAgain ? "lost false" : "lost true"));
        EXPECT_TRUE(popups.hasNoPopup());
    }
}

TEST_F(ErrorHandlingTest, WhatFailsWhileTheGameLeavesIsToldToNobodyAndHoldsUpNoOtherCall)
{
    for (const Type type : {Type::SHOWPOPUP_RETRY, Type::SHOWPOPUP_CONFIRM, Type::GOTO_TITLE})
    {
        SetRow(100, type);
        isLeaving = true;
        Fail(100, true);
        if (type == Type::SHOWPOPUP_RETRY)
            Script({Failure(100)});
        Frames(1, 0.11);
        RunUntilIdle();
        EXPECT_THAT(Take(), ElementsAre("behind true"));
        EXPECT_TRUE(popups.hasNoPopup());
    }
}

TEST_F(ErrorHandlingTest, ThePictureTellsWhereTheTroubleLies)
{
    struct Case
    {
        int code;
        Type type;
        std::string heading;
    };
    const Case CASES[] = {{-9999, Type::SHOWPOPUP_CONFIRM, "<ALERT_OFFLINE>"},
                          {100, Type::SHOWPOPUP_CONFIRM, "<ALERT_TROUBLE>"},
                          {521, Type::SHOWPOPUP_CONFIRM, "<ALERT_NEWS>"},
                          {102, Type::GOTO_TITLE, "<ALERT_LOCKED>"}};
    for (const auto& [code, type, heading] : CASES)
    {
        SetRow(code, type);
        Fail(code);
        Frames(2);
        EXPECT_THAT(Shown(), Contains(heading)) << code;
        CloseAlert();
    }
}

// ---- Retries

TEST_F(ErrorHandlingTest, ACallThatTimesOutIsSentAgainWithMoreTime)
{
    SetRow(-9999, Type::SHOWPOPUP_RETRY);
    Script({Late(Data(), 2000)});
    line->hurry = 200;
    server.stage(Note("slow"), 1);
    line->hurry = 1;
    server.stage(Note("behind"), 2);
    RunUntilError();

    Frames(1, 0.09);
    EXPECT_EQ(line->sent.size(), 1u);
    EXPECT_TRUE(transport.IsWaitingForServerResponse());
    Frames(1, 0.02);
    RunUntilIdle();
    EXPECT_TRUE(popups.hasNoPopup());
    EXPECT_THAT(notes, ElementsAre("slow true", "behind true"));
    EXPECT_THAT(TimeOuts(), ElementsAre(30, 35, 30));
    EXPECT_EQ(line->sent[1].body, line->sent[0].body);
}

TEST_F(ErrorHandlingTest, FurtherRetriesWaitForThePlayer)
{
    FailTwice();
    EXPECT_THAT(Shown(), testing::IsSupersetOf({"<E_ROW>", "<BT_RETRY>"}));
    server.stage(Note("meanwhile"), 3);
    Script({Failure(100), Failure(5)});
    CloseAlert();
    RunUntilError();
    CloseAlert();
    RunUntilIdle();
    EXPECT_THAT(notes, ElementsAre("failed false", "behind true", "meanwhile true"));
    EXPECT_THAT(TimeOuts(), ElementsAre(30, 35, 40, 45, 45, 30));
}

// Neither his own cover, who waits for the retried call, nor that of anybody who waits behind it.
TEST_F(ErrorHandlingTest, NoRetryUncoversTheScreen)
{
    SetRow(100, Type::SHOWPOPUP_RETRY);
    SimpleLoading::Show();
    const ScreenCover purchase(ScreenCover::DIMMED);
    Fail(100);
    EXPECT_TRUE(SimpleLoading::IsAbovePopups());
    Script({Failure(100)});
    Frames(1, 0.11);
    EXPECT_TRUE(SimpleLoading::IsAbovePopups());
    RunUntilError();
    EXPECT_FALSE(SimpleLoading::IsAbovePopups()) << "it lies over the alert";
    CloseAlert();
    EXPECT_TRUE(SimpleLoading::IsAbovePopups());
    RunUntilIdle();
    EXPECT_TRUE(SimpleLoading::Hide());
    EXPECT_TRUE(SimpleLoading::IsAbovePopups());
}

TEST_F(ErrorHandlingTest, WhatHeNeedsIsNeitherRepeatedNorGivenUpByTheBackKey)
{
    FailTwice();
    Frames(A_SECOND);
    popups.topPopup()->OnAndroidBackbutton();
    Frames(A_SECOND);
    EXPECT_THAT(Take(), ElementsAre("quit?"));
    EXPECT_EQ(line->sent.size(), 2u);
    CloseAlert();
    RunUntilIdle();
    EXPECT_THAT(notes, ElementsAre("failed true", "behind true"));
}

TEST_F(ErrorHandlingTest, WhatHeOnlyWantsToSeeIsRepeatedUntilHeClosesTheAlert)
{
    const std::pair<std::string, std::function<void()>> WAYS[] = {
        {"the exit button",
         [this] { popups.topPopup()->GetObject().Find("Background/BTN_exit")->Get<Button>()->Click(); }},
        {"the back key", [this] { popups.topPopup()->OnAndroidBackbutton(); }},
        {"another scene", [this] { popups.Clear(); }}};
    for (const auto& [way, leave] : WAYS)
    {
        SetRow(100, Type::SHOWPOPUP_RETRY);
        Script({Failure(100), Failure(100), Failure(100)});
        server.stage(request::Leavable(Note("failed")), 1);
        server.stage(Note("behind"), 2);
        RunUntilError();
        Frames(1, 0.11);
        RunUntilError();
        CloseAlert();
        RunUntilError();
        Frames(A_SECOND);
        EXPECT_THAT(Shown(), Contains("<BT_RETRY>"));
        EXPECT_THAT(notes, IsEmpty());
        leave();
        Frames(A_SECOND);
        RunUntilIdle();
        Frames(1);
        EXPECT_THAT(Take(), testing::UnorderedElementsAre("failed false", "behind true")) << way;
        EXPECT_THAT(TimeOuts(), ElementsAre(10, 15, 20, 40));
    }
}

TEST_F(ErrorHandlingTest, ARetryAlertThatIsSweptAwayDoesNotBlockTheLine)
{
    FailTwice();
    popups.Clear();
    RunUntilIdle();
    EXPECT_THAT(notes, ElementsAre("failed true", "behind true"));
}

TEST_F(ErrorHandlingTest, InitVoidsAWaitingRetry)
{
    SetRow(100, Type::SHOWPOPUP_RETRY);
    Fail(100);
    Init();
    Frames(A_SECOND);
    EXPECT_EQ(line->sent.size(), 1u);

    FailTwice();
    Init();
    CloseAlert();
    EXPECT_EQ(line->sent.size(), 2u);
    EXPECT_FALSE(transport.IsWaitingForServerResponse());
    EXPECT_THAT(notes, IsEmpty());
}
}
