#include "HttpApiTest.h"

#include "platform/data/Codecs.h"
#include "server/api/IOfflineData.h"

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
    struct Listening : PlainServerData
    {
        std::function<void()> listener;
        bool ParseServerResponse(EServerMethod, std::string_view) override
        {
            if (listener)
                std::exchange(listener, nullptr)();
            return true;
        }
    } listening;
    const auto init = [&]
    { transport.Initialize(Statics::Instance(), listening, EDeploy::DEV, EOSKey::a, "d1"); };
    init();

    listening.listener = [&] { server.todo(Note("listener's")); };
    server.todo([this](bool) { EXPECT_EQ(line->sent.size(), 1u); });
    RunUntilIdle();
    EXPECT_THAT(Take(), ElementsAre("listener's true"));

    listening.listener = init;
    server.todo(Note("old"));
    RunUntilIdle();
    EXPECT_THAT(notes, IsEmpty());
}

// ---- Offline uploads

struct OfflineModel : PlainServerData, IOfflineData
{
    std::string log;

    bool offlineSuccess() const override { return true; }
    std::shared_ptr<const IOfflineData> GetOfflineData() override
    {
        return {this, [](OfflineModel*) {}};
    }
    void DoAfterOfflineDataUpdated() override { log.clear(); }

    const std::string& goodsActionLog() const override { return log; }
    const std::string& data() const override { return log; }
    double heartTM() const override { return 1700000000123; }
    double timeStamp() const override { return 1700000000.5; }
    int logIndex() const override { return 4; }
    int count() const override { return 0; }
    void Update(const std::string&, const JsonNode&, double, double, int) override {}
    bool IsVailed() const override { return !log.empty(); }
    std::string GetBase64CompressedString() const override { return "QQ=="; }
};

TEST_F(TransportTest, AnUploadCarriesTheOfflineDataUntilItIsConfirmed)
{
    OfflineModel offline;
    transport.Initialize(Statics::Instance(), offline, EDeploy::DEV, EOSKey::a, "d1");
    Script({Data(), Data(FakeGameServer::Failure(1))});
    server.todo({});
    for (const char* name : {"refused", "taken", "nothing left"})
        server.offline_validate_log(Note(name), "the builder's", "0");
    server.todo({});
    offline.log = "a heart";
    RunUntilIdle();

    const std::string upload = "offline/validate/log logs=a heart timestamp=1700000000.5 log_idx=4 "
                               "heart_tm=1700000000123 c_data=QQ==";
    EXPECT_THAT(Received(), ElementsAre("todo", upload, upload, "todo"));
    EXPECT_THAT(notes, ElementsAre("refused false", "taken true", "nothing left true"));
}
}
