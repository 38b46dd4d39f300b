/*
 * Checks downloads that can be broken off and go on later. What has arrived is kept in a file
 * ending in _temp and gets its own name only when complete; the next attempt asks with a Range
 * header for the rest. The tests arrange the server's answers and compare the outcome, the ranges
 * asked for and the files left behind.
 */
#include "assets/download/DownloadManager.h"
#include "tests/assets/ContentTest.h"

using namespace game;
using testing::ElementsAre;
using testing::IsEmpty;

namespace
{
class DownloaderTest : public ContentTest
{
protected:
    void Start(const std::string& name = "file") { downloads.StartDownload(Url("/file"), cache, name); }
    std::string Attempt(const std::string& name = "file")
    {
        Start(name);
        if (!RunUntil([&] { return downloads.IsDone(); }))
            return "hangs";
        return downloads.IsSuccess() ? "success" : downloads.IsNetworkError() ? "network" : "failure";
    }

    DownloadManager& downloads = DownloadManager::Instance();
};

TEST_F(DownloaderTest, ADownloadCutAtAnyByteGoesOnFromThere)
{
    const auto check = [&](const std::string& body, size_t cut)
    {
        SCOPED_TRACE(cut);
        // A file that is there would be taken as downloaded, and no request would be made.
        platform::Files::Remove(cache + "/file");
        Serve([=](const std::string&, int number) { return number == 0 ? Cut(body, cut) : Response(body); });
        ASSERT_EQ(Attempt(), "network");
        ASSERT_EQ(Cached("file"), "none");
        ASSERT_EQ(Attempt(), "success");
        // Cut after 7 bytes, the second request asks for "bytes=7-". With nothing received there
        // is nothing to go on from, so it asks for the whole file.
        EXPECT_THAT(Ranges(), ElementsAre("", cut == 0 ? "" : "bytes=" + std::to_string(cut) + '-'));
        EXPECT_THAT(Cached(), ElementsAre("file"));
        EXPECT_TRUE(Cached("file") == body);
        EXPECT_EQ(downloads.DownloadedBytes(), std::ssize(body));
        EXPECT_EQ(downloads.TotalBytes(), std::ssize(body));
    };
    for (size_t cut = 0; cut < 40; ++cut)
        check(Noise(40), cut);
    for (const size_t cut : {65'535, 65'536, 65'537, 131'072, 199'999})
        check(Noise(200'000), cut);
}

TEST_F(DownloaderTest, APartialFileThatTheServerDoesNotGoOnWithIsFetchedAnew)
{
    const std::string body = "0123456789";
    Response ignoring(body);
    ignoring.takesRanges = false;
    Response elsewhere(206, body.substr(2));
    elsewhere.headers.Add("Content-Range", "bytes 2-9/10");
    // A server that ignores the range sends the whole file, which replaces the partial one without
    // a second request. A part from byte 2 where 4 was asked for can't be added on, and a partial
    // file of 10 or 20 bytes leaves nothing to ask for, so those are fetched again without a
    // range.
    const struct
    {
        std::string partial;
        Response first;
        Texts ranges;
    } cases[]{
        {"0123", ignoring, {"bytes=4-"}},
        {"0123", elsewhere, {"bytes=4-", ""}},
        {body, body, {"bytes=10-", ""}},
        {"longer than the file", body, {"bytes=20-", ""}},
    };
    for (const auto& each : cases)
    {
        platform::Files::Remove(cache + "/file");
        Cache("file_temp", each.partial);
        Serve([=](const std::string&, int number) { return number == 0 ? each.first : Response(body); });
        EXPECT_EQ(Attempt(), "success");
        EXPECT_EQ(Cached("file"), body);
        EXPECT_EQ(Ranges(), each.ranges);
    }
}

TEST_F(DownloaderTest, AnAnswerThatIsNotTheRestOfTheFileIsANetworkErrorAndLosesNothing)
{
    Response middle(206, "45");
    middle.headers.Add("Content-Range", "bytes 4-5/10");
    Cache("file_temp", "0123");
    // The bodies "lost" and "busy" mustn't get into the file. The last answer fits on at byte 4,
    // so its two bytes are kept, although 6 of 10 aren't the whole.
    for (const Response& response : {Response(404, "lost"), Response(503, "busy"), middle})
    {
        Serve(response);
        EXPECT_EQ(Attempt(), "network") << response.status;
    }
    EXPECT_THAT(Cached(), ElementsAre("file_temp"));
    EXPECT_EQ(Cached("file_temp"), "012345");
}

TEST_F(DownloaderTest, AFullDiskIsNoNetworkErrorAndWhatWasWrittenIsOfUse)
{
    const std::string body = Noise(300'000);
    Serve(body);
    // The second room lets all but the last byte through.
    for (const rlim_t room : {100'000, 299'999})
    {
        const FullDisk disk(room);
        EXPECT_EQ(Attempt(), "failure");
        EXPECT_THAT(Cached(), ElementsAre("file_temp"));
    }
    EXPECT_EQ(Attempt(), "success");
    EXPECT_TRUE(Cached("file") == body);
}

TEST_F(DownloaderTest, NoRequestIsMadeForAFileThatIsThereOrANameThatLeadsElsewhere)
{
    Serve(Response(""));
    Cache("file", "old");
    EXPECT_EQ(Attempt(), "success");
    EXPECT_EQ(Attempt("../file"), "failure");
    EXPECT_THAT(Ranges(), IsEmpty());

    EXPECT_EQ(Attempt("empty"), "success");
    EXPECT_EQ(Cached("empty"), "");
}

TEST_F(DownloaderTest, ACanceledDownloadTellsNobodyAndTheNextTakesItsFileOverAtOnce)
{
    const std::string body = Noise(600'000);
    Response slow(body);
    slow.pause = std::chrono::milliseconds(20);
    Serve(slow);
    std::atomic<int64_t> bytes = 0;
    std::atomic<bool> isTold = false;
    // Declared after the two values that its callbacks write to, so it is destroyed before them.
    // They are atomic, so the callbacks may come on another thread.
    ResumableDownloader first(Url("/file"), cache, "file");
    first.ProgressChangedEvent().Add([&](const auto& event) { bytes = event.Bytes; });
    first.OnComplete().Add([&](const auto&) { isTold = true; });
    first.StartDownloadAsync();
    ASSERT_TRUE(RunUntil([&] { return bytes > 0; }));

    first.CancelDownload();
    EXPECT_EQ(Attempt(), "success");
    EXPECT_FALSE(isTold);
    // The second request asks for a range, so the new download goes on with what the canceled one
    // had written.
    EXPECT_NE(Ranges().at(1), "");
    EXPECT_TRUE(Cached("file") == body);
}
}
