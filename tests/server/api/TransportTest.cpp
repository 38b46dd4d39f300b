#include "HttpApiTest.h"

#include "platform/data/Codecs.h"
#include "platform/time/MessageBus.h"
#include "server/api/IOfflineData.h"
#include "server/api/calls/Unseen.h"
#include "tests/server/FillModel.h"

using namespace game;
using namespace platform;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

namespace
{
using TransportTest = HttpApiTest;

LocalServer::Response Gzip(std::string bytes)
{
    LocalServer::Response response(std::move(bytes));
    response.headers.Add("content-type", "custom/gzip");
    return response;
}

TEST_F(TransportTest, CallsLeaveOneByOneInTheirOrder)
{
    const auto noteSent = [this](bool) { notes.push_back(std::to_string(line->sent.size()) + " sent"); };
    Script({Late(Data(), 50)});
    server.stage(noteSent, 1);
    server.coupon_use(noteSent, "곰 & 여우");
    server.stage(
        [&](bool success)
        {
            noteSent(success);
            server.stage(noteSent, 5);
        },
        3);
    server.stage(noteSent, 4);
    RunUntilIdle();
    EXPECT_THAT(Received(), ElementsAre("stage stage=1", "coupon/use coupon_code=곰 & 여우", "stage stage=3",
                                        "stage stage=4", "stage stage=5"));
    EXPECT_THAT(notes, ElementsAre("1 sent", "2 sent", "3 sent", "4 sent", "5 sent"));

    const HttpRequest& request = line->sent[0];
    EXPECT_EQ(request.headers.Get("X-Custom-Compress"), "gzip");
    EXPECT_THAT(RequestForm::Open(DecodeForm(request.body)).value(),
                testing::FieldsAre(clock->utcTicks, "d1", testing::_, "a"));
}

TEST_F(TransportTest, APackedAnswerToABatchIsInTheModelBeforeTheCallback)
{
    Script({Gzip(CompressGzip(R"({"data": {"user_info": {"id": "곰"}}})"))});
    server.batch([this](bool) { notes.push_back(model.user_id().value()); },
                 JsonNode::Array({server.todo({}, true), server.stage({}, 2, true)}));
    RunUntilIdle();
    EXPECT_THAT(Received(), ElementsAre("batch [todo] [stage stage=2]"));
    EXPECT_THAT(notes, ElementsAre("곰"));
}

TEST_F(TransportTest, TellsAMissingAnswerFromAnUnreadableOne)
{
    Response broken = Data();
    broken.breaksAfter = 3;
    const std::pair<Response, const char*> CASES[] = {{Response(500, R"({"data": {}})"), "-9999"},
                                                      {broken, "-9999"},
                                                      {Response(R"({"data": {}})"), "-8888"},
                                                      {Data("{"), "-8888"},
                                                      {Data("[]"), "-8888"},
                                                      {Gzip("no gzip"), "-8888"},
                                                      {Data(FakeGameServer::Failure(77)), "77"}};
    for (const auto& [response, code] : CASES)
    {
        SCOPED_TRACE(response.body);
        Script({response});
        server.todo([this](bool success) { notes.push_back(success ? "true" : model.error()->code); });
        server.todo(Note("next"));
        RunUntilIdle();
        EXPECT_THAT(Take(), ElementsAre(code, "next true"));
    }
    EXPECT_TRUE(popups.hasNoPopup()) << "the table has no row for them";
}

TEST_F(TransportTest, PlayersNeverReadWhatTheNetworkSaid)
{
    Script({Response(503), Response(503)});
    server.todo({});
    RunUntilIdle();
    EXPECT_THAT(model.error()->msg, HasSubstr("503"));
    Init(EDeploy::SERVICE);
    server.todo({});
    RunUntilIdle();
    EXPECT_EQ(model.error()->msg, "<E_LOCAL_TIMEOUT>");
}

TEST_F(TransportTest, WhatThePlayerDoesNeedNotWaitBehindQuestionsThatComeAgain)
{
    request::Callback question = Note("question");
    question.failure = request::Failure::ASKED_AGAIN;
    server.todo({});
    server.stage(question, 1);
    server.stage(question, 2);
    server.stage(request::Unseen(), 3);
    server.stage(Note("his"), 4);
    RunUntilIdle();
    EXPECT_THAT(Received(),
                ElementsAre("todo", "stage stage=3", "stage stage=4", "stage stage=1", "stage stage=2"));
    EXPECT_THAT(notes, ElementsAre("his true", "question true", "question true"));
}

TEST_F(TransportTest, AThrowingCallbackDoesNotStopTheQueue)
{
    server.todo([](bool) { throw std::runtime_error("oops"); });
    server.todo(Note("next"));
    RunUntilIdle();
    EXPECT_THAT(notes, ElementsAre("next true"));
    EXPECT_THAT(errors, ElementsAre(HasSubstr("oops")));
}

TEST_F(TransportTest, AnAnswerFromBeforeInitHasNoEffect)
{
    Script({Late(Data(R"({"user_info": {"id": "late"}})"), 50), Late(Data(), 150)});
    server.stage(Note("sent"), 1);
    server.stage(Note("queued"), 2);
    transport.Refuse(Note("refused"));
    while (Received().empty())
        std::this_thread::yield();
    Init();
    EXPECT_FALSE(transport.IsWaitingForServerResponse());

    server.stage(Note("new"), 3);
    RunUntilIdle();
    EXPECT_THAT(notes, ElementsAre("new true"));
    EXPECT_THAT(Received(), ElementsAre("stage stage=1", "stage stage=3"));
    EXPECT_FALSE(model.user_id());
}

TEST_F(TransportTest, TheModelsListenersMayCallAndBeginAnew)
{
    std::function<void()> listener = [&] { server.todo(Note("listener's")); };
    Subscription listening =
        MessageBus::Of<EServerModelUpdateEventKey>().Subscribe([&](auto) { listener(); });
    Script({Data(R"({"stage_info": {}})"), Data(), Data(R"({"stage_info": {}})")});
    server.todo([this](bool) { EXPECT_EQ(line->sent.size(), 1u); });
    RunUntilIdle();
    EXPECT_THAT(Take(), ElementsAre("listener's true"));

    listener = [&] { Init(); };
    server.todo(Note("old"));
    RunUntilIdle();
    EXPECT_THAT(notes, IsEmpty());
    listening.End();
}

TEST_F(TransportTest, AnUploadCarriesTheOfflineDataUntilItsOwnAnswerConfirmsIt)
{
    const Response confirming = Data(R"({"success": true})");
    Script({confirming, Data(), Data(FakeGameServer::Failure(1)), confirming});
    FillModel("adventure_user_attr: {heart: 3, tie: 3}");
    server.todo({});
    for (const char* name : {"unconfirmed", "refused", "taken", "nothing left"})
        server.offline_validate_log(Note(name), "the builder's", "0");
    server.todo({});
    model.UpdateHeartActionLog(1, -1, 1700000000123, false);
    const std::string upload =
        "offline/validate/log logs=1:5:0:2:-1:1767268000; timestamp=1767268800 log_idx=4 "
        "heart_tm=1700000000123 c_data=" +
        model.GetOfflineData()->GetBase64CompressedString();
    RunUntilIdle();

    EXPECT_THAT(Received(), ElementsAre("todo", upload, upload, upload, "todo"));
    EXPECT_THAT(notes, ElementsAre("unconfirmed true", "refused false", "taken true", "nothing left true"));
}
}
