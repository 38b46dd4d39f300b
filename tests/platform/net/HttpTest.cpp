/*
 * Sends requests to a local server, and to some addresses that must be refused, and checks what
 * comes back. Most tests set up routes, send with Fetch or HttpClient::Send and let the world step
 * until the call is done. Covered are the kinds of failure, limits, streaming into a sink,
 * canceling, time-outs in game time and awaiting answers. Recorder notes what a sink is told.
 */
#include "NetTest.h"

#include "platform/data/Files.h"
#include "platform/data/Paths.h"
#include "platform/net/HttpClient.h"
#include "platform/time/Task.h"

#include <netinet/in.h>
#include <sys/resource.h>
#include <sys/stat.h>
#include <unistd.h>

using namespace platform;
using namespace std::chrono_literals;

namespace
{
class HttpTest : public NetTest
{
protected:
    HttpAnswer Fetch(HttpRequest request)
    {
        const HttpCall call = HttpClient::Send(std::move(request));
        EXPECT_TRUE(RunUntil([&] { return call.IsDone(); }));
        // The answer is read from a finished call only; one still running has already failed the
        // check above and gives an empty answer.
        return call.IsDone() ? call.Answer() : HttpAnswer();
    }
};

TEST_F(HttpTest, TellsOutcomesApart)
{
    // A redirect without a Location leads nowhere, so the 302 itself becomes the answer.
    server.Route("/nowhere", [](const auto&) { return LocalServer::Response(302); });
    server.Route("/fine", [](const auto&) { return "fine"; });
    server.Route("/fails", [](const auto&) -> LocalServer::Response { throw std::runtime_error("oops"); });
    server.Route("/late",
                 [](const auto&)
                 {
                     LocalServer::Response response("late");
                     // Far longer than the 300 ms that the request below allows.
                     response.delay = 20s;
                     return response;
                 });
    server.Route("/broken",
                 [](const auto&)
                 {
                     LocalServer::Response response("broken off");
                     // Cuts the connection after six of ten bytes. The status has arrived by then,
                     // so it is reported, but the partial body is not.
                     response.breaksAfter = 6;
                     return response;
                 });
    server.Route("/elsewhere",
                 [this](const auto&)
                 {
                     LocalServer::Response response(302);
                     response.headers.Add("Location", server.Url("/fine"));
                     return response;
                 });

    // Below, port 1 is a place where nobody is expected to listen, and FILE in capitals must be
    // refused like the small form. In the address with an @, the part before it is a user name, so
    // the host is the one after it and not the local machine.
    const struct
    {
        std::string url;
        HttpOutcome outcome;
        int status;
        std::string body;
        std::string error; // The whole error, or a part of it.
    } CASES[] = {
        {server.Url("/fine"), HttpOutcome::ANSWER, 200, "fine", ""},
        {server.Url("/nowhere"), HttpOutcome::ERROR_STATUS, 302, "", "302"},
        {server.Url("/missing"), HttpOutcome::ERROR_STATUS, 404, "No route /missing", "404"},
        {server.Url("/fails"), HttpOutcome::ERROR_STATUS, 500, "oops", "500"},
        {server.Url("/broken"), HttpOutcome::NO_ANSWER, 200, "", "transfer closed"},
        {server.Url("/late"), HttpOutcome::NO_ANSWER, 0, "", "timed out"},
        {server.Url("/elsewhere"), HttpOutcome::NO_ANSWER, 0, "", "http"}, // It may lead to https only.
        {"http://127.0.0.1:1/", HttpOutcome::NO_ANSWER, 0, "", "connect"},
        {"FILE:///etc/passwd", HttpOutcome::NO_ANSWER, 0, "", "refused"},
        {"http://example.com/", HttpOutcome::NO_ANSWER, 0, "", "refused"},
        {"http://127.0.0.1@example.com/", HttpOutcome::NO_ANSWER, 0, "", "refused"},
        {"no address", HttpOutcome::NO_ANSWER, 0, "", "Malformed"},
    };
    for (const auto& expected : CASES)
    {
        SCOPED_TRACE(expected.url);
        const HttpAnswer answer = Fetch(HttpRequest::Get(expected.url, 300ms));
        EXPECT_EQ(answer.outcome, expected.outcome);
        EXPECT_EQ(answer.status, expected.status);
        EXPECT_EQ(answer.body, expected.body);
        // An empty text is found in every string, so the next check alone would let an unexpected
        // error pass.
        EXPECT_EQ(answer.error.empty(), expected.error.empty()) << answer.error;
        EXPECT_NE(answer.error.find(expected.error), std::string::npos) << answer.error;
        EXPECT_EQ(answer.timedOut, expected.error == "timed out");
    }

    // Outside development the plain http address of the same server, which worked above, gets no
    // answer.
    NetRules::SetDevelopment(false);
    EXPECT_EQ(Fetch(HttpRequest::Get(server.Url("/fine"))).outcome, HttpOutcome::NO_ANSWER);
}

TEST_F(HttpTest, ALackOfFileHandlesDoesNotDeafenTheServer)
{
    server.Route("/fine", [](const auto&) { return "fine"; });
    rlimit usual{};
    getrlimit(RLIMIT_NOFILE, &usual);
    // A lower limit fills up quickly. The hard limit stays as it was, so the usual one can be set
    // again below.
    const rlimit few{256, usual.rlim_max};
    setrlimit(RLIMIT_NOFILE, &few);

    // The socket is made first, while handles are still to be had; its copies then use up the rest
    // until dup returns -1.
    std::vector<int> files{socket(AF_INET, SOCK_STREAM, 0)};
    while (files.back() >= 0)
        files.push_back(dup(files.front()));
    sockaddr_in address{};
    address.sin_family = AF_INET;
    address.sin_port = htons(static_cast<uint16_t>(server.Port()));
    address.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
    // Needs no new handle on this side. The system completes the connection for the listening
    // server, which then cannot accept it.
    EXPECT_EQ(connect(files.front(), reinterpret_cast<const sockaddr*>(&address), sizeof address), 0);
    std::this_thread::sleep_for(20ms); // The server finds no handle for it.
    // Includes the -1 at the end, for which close just reports an error. The limit is restored
    // only after the handles are free.
    std::ranges::for_each(files, close);
    setrlimit(RLIMIT_NOFILE, &usual);

    EXPECT_EQ(Fetch(HttpRequest::Get(server.Url("/fine"), 5s)).body, "fine");
}

TEST_F(HttpTest, ReadsOnlyPlainFilesAndOnlyIfAsked)
{
    // Blank, # and % have meanings of their own in an address, so OfFile must escape them for the
    // file to be found.
    const std::string file = testing::TempDir() + "a file #1%";
    const std::string pipe = testing::TempDir() + "pipe";
    Files::Write(file, "from the disk");
    // Opening a pipe that nobody writes to would block, so it has to fail like a file that is not
    // there.
    mkfifo(pipe.c_str(), 0600);

    const HttpAnswer answer = Fetch(HttpRequest::GetPackaged(Url::OfFile(file)));
    EXPECT_EQ(answer.status, 200);
    EXPECT_EQ(answer.body, "from the disk");
    // The same address through Get is refused: reading from the disk has to be asked for with
    // GetPackaged.
    EXPECT_FALSE(Fetch(HttpRequest::Get(Url::OfFile(file))).IsSuccess());
    for (const std::string& path : {pipe, file + "none"})
        EXPECT_FALSE(Fetch(HttpRequest::GetPackaged(Url::OfFile(path))).IsSuccess()) << path;

    const std::string package = Url::OfFile(Paths::Resources());
    EXPECT_TRUE(Url::Parse(package + "/page.html")->IsPackagedFile());
    // A plain step upwards, the same step in escapes, and a neighbouring folder whose name merely
    // begins like the package's. Comparing the start of the text would let all three in.
    for (const char* outside : {"/../page.html", "/%2e%2e%2fpage.html", "2/page.html"})
        EXPECT_FALSE(Url::Parse(package + outside)->IsPackagedFile()) << outside;
}

TEST_F(HttpTest, ABodyBeyondTheLimitIsNoAnswer)
{
    server.Route("/long", [](const auto&) { return std::string(100'000, 'x'); });
    HttpRequest request = HttpRequest::Get(server.Url("/long"));
    // Exactly the size of the body: the limit itself is still allowed, one byte less is not.
    request.bodyLimit = 100'000;
    EXPECT_TRUE(Fetch(request).IsSuccess());
    --request.bodyLimit;
    EXPECT_EQ(Fetch(request).outcome, HttpOutcome::NO_ANSWER);
}

TEST_F(HttpTest, SendsFormsAndHeadersInOrder)
{
    LocalServer::Request seen;
    server.Route("/form",
                 [&seen](const LocalServer::Request& request)
                 {
                     seen = request;
                     LocalServer::Response response("\x1f\x8b not inflated");
                     response.headers.Add("Content-Encoding", "gzip");
                     return response;
                 });
    // The names are out of alphabetical order to show that fields are sent as given.
    HttpRequest request = HttpRequest::Post(server.Url("/form?page=2"), {{"z", "1 + 1"}, {"a", "곰&"}}, 5s);
    // The line break in the value must not start a second header on the wire.
    request.headers.Add("X-Custom-Compress", "gzip\r\nX-Smuggled: yes");
    const HttpAnswer answer = Fetch(request);

    EXPECT_EQ(seen.method, "POST");
    // Blanks become +, so the real plus must be escaped as %2B. The Korean letter is sent as its
    // three UTF-8 bytes.
    EXPECT_EQ(seen.body, "z=1+%2B+1&a=%EA%B3%B0%26");
    EXPECT_EQ(seen.Field("a"), "곰&");
    EXPECT_EQ(seen.Field("page"), "2");
    EXPECT_TRUE(seen.headers.Has("x-custom-compress"));
    EXPECT_FALSE(seen.headers.Has("X-Smuggled"));
    // The header is found whatever the case of its name, and the body comes through untouched
    // although it claims to be compressed.
    EXPECT_EQ(answer.headers.Get("CONTENT-ENCODING"), "gzip");
    EXPECT_EQ(answer.body, "\x1f\x8b not inflated");
}

// A sink that keeps the size of each piece, all bytes together and the number of ends, and that
// can fail at a chosen amount.
class Recorder final : public HttpSink
{
public:
    std::vector<size_t> pieces;
    std::string bytes;
    int64_t length = 0;
    size_t failsAt = SIZE_MAX;
    int ends = 0;

    void OnBegin(const HttpAnswer& head) override { length = head.length; }
    void OnPiece(std::string_view piece) override
    {
        pieces.push_back(piece.size());
        bytes += piece;
        // Checked after the piece is noted, so the piece that fails is still in the list. With
        // 100'000 that is the second one, at 131'072 bytes.
        if (bytes.size() >= failsAt)
            throw std::runtime_error("disk full");
    }
    void OnEnd(const HttpAnswer&) override { ++ends; }
};

TEST_F(HttpTest, StreamsLongBodiesInPieces)
{
    std::string body(150'000, 'x');
    // The one different byte shows whether a range really starts at 1000.
    body[1000] = 'y';
    server.Route("/long",
                 [&body](const auto& request)
                 {
                     LocalServer::Response response(body);
                     if (request.Field("breaks") == "yes")
                         response.breaksAfter = 70'000;
                     return response;
                 });

    // Pieces hold 65'536 bytes and the last one the rest: 150'000 - 2 * 65'536 = 18'928. A
    // transfer cut at 70'000 still hands over its last 4'464.
    const struct
    {
        std::string target;
        std::string range;
        size_t failsAt;
        std::vector<size_t> pieces;
        int64_t length;
        std::string error;
    } CASES[] = {
        {"/long", "", SIZE_MAX, {65536, 65536, 18928}, 150'000, ""},
        {"/long", "1000-", SIZE_MAX, {65536, 65536, 17928}, 149'000, ""},
        {"/long", "0-99", SIZE_MAX, {100}, 100, ""},
        {"/long?breaks=yes", "", SIZE_MAX, {65536, 4464}, 150'000, "transfer closed"}, // What came is kept.
        {"/long", "", 100'000, {65536, 65536}, 150'000, "disk full"},
        {"/long", "150000-", SIZE_MAX, {}, 0, "416"}, // The error's text is no part of the body.
        {"/missing", "", SIZE_MAX, {}, 0, "404"},
    };
    for (const auto& expected : CASES)
    {
        SCOPED_TRACE(expected.target + ' ' + expected.range + ' ' + expected.error);
        const auto sink = std::make_shared<Recorder>();
        sink->failsAt = expected.failsAt;
        HttpRequest request = HttpRequest::Get(server.Url(expected.target));
        request.range = expected.range;
        request.sink = sink;
        const HttpAnswer answer = Fetch(request);
        EXPECT_EQ(sink->pieces, expected.pieces);
        EXPECT_EQ(sink->length, expected.length);
        // Each sink hears of exactly one end, whether the transfer succeeded, broke off, was
        // refused or failed in the sink itself.
        EXPECT_EQ(sink->ends, 1);
        EXPECT_NE(answer.error.find(expected.error), std::string::npos) << answer.error;
        EXPECT_EQ(answer.IsSuccess(), expected.error.empty());
        if (expected.range == "1000-")
            EXPECT_EQ(sink->bytes, body.substr(1000));
    }
}

TEST_F(HttpTest, NobodyHearsOfWhatWasCanceledOrCameTooLate)
{
    server.Route("/", [](const auto&) { return "answer"; });
    int calls = 0;
    const auto count = [&calls](const HttpAnswer&) { ++calls; };

    Object& popup = Object::Create("popup");
    // The call belongs to popup, and with popup gone its answer must not be delivered.
    HttpClient::Send(HttpRequest::Get(server.Url()), popup, count);
    popup.Destroy();

    const auto sink = std::make_shared<Recorder>();
    HttpRequest request = HttpRequest::Get(server.Url());
    request.sink = sink;
    // Canceling completes the call on the spot. The sink is told of the end, but count is not
    // called.
    HttpCall canceled = HttpClient::Send(request, count);
    canceled.Cancel();
    EXPECT_TRUE(canceled.IsDone());
    EXPECT_EQ(canceled.Answer().outcome, HttpOutcome::NO_ANSWER);

    // Two full round trips give the answers of both dropped requests time to arrive before the
    // count is checked.
    Fetch(HttpRequest::Get(server.Url()));
    Fetch(HttpRequest::Get(server.Url()));
    EXPECT_EQ(calls, 0);
    EXPECT_EQ(sink->ends, 1);
}

TEST_F(HttpTest, TimeOutByFramesStandsStillWithTheGame)
{
    server.Route("/",
                 [](const auto&)
                 {
                     LocalServer::Response response("late");
                     // Real time, whereas the request's time-out below counts the game's time.
                     response.delay = 50ms;
                     return response;
                 });
    HttpRequest request = HttpRequest::Get(server.Url(), 1s);
    request.timeoutByFrames = true;
    const HttpCall slow = HttpClient::Send(request);
    // 4 * 0.3 = 1.2 seconds of game time pass almost at once, which exceeds the second allowed
    // long before the 50 ms are over.
    for (int i = 0; i < 4; ++i)
        world.Step(0.3);
    ASSERT_TRUE(slow.IsDone());
    EXPECT_TRUE(slow.Answer().timedOut);

    // With the game's time standing still the same request never runs out, and the late answer
    // arrives. The scale is shared, so it is set back afterwards.
    Time::SetScale(0);
    EXPECT_EQ(Fetch(request).body, "late");
    Time::SetScale(1);
}

TEST_F(HttpTest, WithoutATimeOutOnlyATransferThatCarriesNothingEnds)
{
    constexpr size_t SIZE = 640'000;
    constexpr int FASTER = 100; // than the clock: each piece takes four seconds of the game's time
    // Applies to requests that do not ask for it themselves, as those below set neither a time-out
    // nor timeoutByFrames.
    HttpClient::TimeOutByFrames();
    server.Route("/",
                 [](const auto& request)
                 {
                     LocalServer::Response response(std::string(SIZE, 'x'));
                     response.delay = request.Field("silent") == "yes" ? 500ms : 0ms;
                     response.pause = 40ms;
                     return response;
                 });
    const HttpCall silent = HttpClient::Send(HttpRequest::Get(server.Url("/?silent=yes")));
    // Four quarters a second, so STALL_SECONDS of game time pass without a byte, while the server
    // still waits out its 500 ms.
    for (int i = 0; i < HttpRequest::STALL_SECONDS * 4; ++i)
        world.Step(0.25);
    ASSERT_TRUE(silent.IsDone());
    EXPECT_TRUE(silent.Answer().timedOut);

    const HttpCall slow = HttpClient::Send(HttpRequest::Get(server.Url()));
    const double start = Time::Now();
    auto last = std::chrono::steady_clock::now();
    // Steps by the real time since the last call, multiplied by FASTER. The exchange hands out the
    // old moment and stores the new one, so no time is lost or counted twice.
    const auto step = [&]
    {
        const auto now = std::chrono::steady_clock::now();
        world.Step(std::chrono::duration<double>(now - std::exchange(last, now)).count() * FASTER);
    };
    EXPECT_TRUE(StepUntil([&] { return slow.IsDone(); }, step));
    EXPECT_EQ(slow.Answer().body.size(), SIZE);
    // The transfer took longer than the silence allowed, so each piece must have started the count
    // anew.
    EXPECT_GT(Time::Now() - start, HttpRequest::STALL_SECONDS);
}

class Reader final : public Behaviour
{
public:
    // url is taken by value, because the routine outlives the call that starts it. result is a
    // reference and has to live until the answer is in.
    Routine Co_Read(std::string url, std::string& result)
    {
        const HttpAnswer answer = co_await HttpClient::Send(HttpRequest::Get(std::move(url)));
        result = answer.body;
    }
};

// Sends the second request only after the first is answered. url is a copy, so it is still there
// when the task goes on.
Task<std::string> ReadTwice(std::string url)
{
    const HttpAnswer first = co_await HttpClient::Send(HttpRequest::Get(url));
    const HttpAnswer second = co_await HttpClient::Send(HttpRequest::Get(url));
    co_return first.body + second.body;
}

TEST_F(HttpTest, TasksAndRoutinesAwaitAnswers)
{
    server.Route("/", [](const auto&) { return "answer"; });
    Task<std::string> task = ReadTwice(server.Url());
    std::string read;
    Reader& reader = Object::Create("reader").Add<Reader>();
    reader.StartRoutine(reader.Co_Read(server.Url(), read));
    // Both wait for frames to go by, so the world has to step until the task is done and the
    // routine has written its result.
    EXPECT_TRUE(RunUntil([&] { return task.IsDone() && !read.empty(); }));
    EXPECT_EQ(task.Result(), "answeranswer");
    EXPECT_EQ(read, "answer");
}
}
