/*
 * Runs the image loader against a local server and checks who gets an answer, how often the server
 * is asked and what stays in memory and on disk. Ask sends a request whose answer lands in
 * answers, and Fetch also runs frames until it has come. A picture is looked for in the pool, then
 * in its file, and only then on the server, so the count of downloads tells where it came from.
 * Many tests allow a single download at a time, because a later picture can then arrive only after
 * the earlier request has let go of its place.
 */
#include "platform/time/Background.h"
#include "tests/assets/web/WebTest.h"

using namespace game;
using namespace platform;
using namespace std::string_literals;

namespace
{
constexpr double DAY = 24 * 3600;

class ImageLoaderTest : public WebTest
{
protected:
    // Each request gets a target of its own, since one without a target is never called back.
    void Ask(const std::string& url)
    {
        Loader().GetImage(url, &Object::Create("Target"),
                          [this](const std::string&, const Texture& texture) { answers.push_back(texture); });
    }
    bool RunUntilAnswers(size_t count)
    {
        return RunUntil([&] { return answers.size() >= count; });
    }
    Texture Fetch(const std::string& url)
    {
        // Counted before asking, because a picture from the pool is answered within the call
        // itself.
        const size_t before = answers.size();
        Ask(url);
        return RunUntilAnswers(before + 1) ? answers.back() : Texture();
    }
    // Moves the clock first, so the loader starts at the later time. Memory is lost and only the
    // files and the saved index remain; answers is emptied so that its positions count from 0
    // again.
    void RestartAfter(double seconds, const UrlImageLoader::Settings& settings = {})
    {
        clock->Advance(seconds);
        Restart();
        Loader().Init(settings);
        answers.clear();
    }
    bool IsStored(const std::string& url) { return Files::Exists(Loader().GetPathFromUrl(url)); }

    std::vector<Texture> answers;
};

TEST_F(ImageLoaderTest, IgnoresRequestsBeforeInitAndWithoutAnAddress)
{
    GoOffline();
    Ask(PictureUrl(1));
    Loader().Init({});
    Ask("");
    Ask("null");
    EXPECT_TRUE(answers.empty());
}

TEST_F(ImageLoaderTest, FileNamesStayInTheFolderAndKeepTheirEnding)
{
    Loader().Init({.localSavePath = "/cache"});
    // Only the first Init counts, so the paths below still begin with /cache.
    Loader().Init({.localSavePath = "/too/late"});
    // A name is the last folder and the file put together without a slash, which is why ".."
    // cannot lead out of the cache. The folder counts only if a slash stands before it: "/a/b.png"
    // gives "ab.png", but "a/b.png" gives "b.png". A zero byte is dropped.
    const std::pair<std::string, std::string> CASES[] = {
        {"https://host/x/u1/p.png", "u1p.png"},
        {"https://host/p.png", "hostp.png"},
        {"a/b.png", "b.png"},
        {"/a/b.png", "ab.png"},
        {"b.png", "b.png"},
        {"https://host/a/", "a"},
        {"https://host/../../..", "...."},
        {"https://host//settings\0"s, "settings"},
    };
    for (const auto& [url, name] : CASES)
        EXPECT_EQ(Loader().GetPathFromUrl(url), "/cache/" + name + ".bytes");
}

TEST_F(ImageLoaderTest, ThoseWhoWaitShareOneTextureAndEachHoldsIt)
{
    Loader().Init({});
    const std::string url = PictureUrl(7);
    Loader().GetImage(url, nullptr, [](const std::string&, const Texture&) { ADD_FAILURE(); });
    // A callback that throws must not keep those behind it from their answer.
    Loader().GetImage(url, &Object::Create("Faulty"),
                      [](const std::string&, const Texture&) { throw std::runtime_error("faulty"); });
    Ask(url);
    Ask(url);
    ASSERT_TRUE(RunUntilAnswers(2));
    EXPECT_EQ(answers[0].Size().x, 7);
    EXPECT_EQ(answers[0], answers[1]);
    EXPECT_EQ(downloads, 1);
    // Every request counts as a holder, also the one without a target and the one that threw.
    EXPECT_EQ(Loader().Pool().Holders(url), 4);

    // The texture is in the pool by now, so the answer is there without a frame being run.
    Ask(url);
    EXPECT_EQ(answers.at(2), answers[0]);
    EXPECT_EQ(Loader().Pool().Holders(url), 5);
    // One more return than there are holders: the count stops at 0 and does not go below.
    for (int i = 0; i < 6; ++i)
        Loader().ReturnToPool(url);
    EXPECT_EQ(Loader().Pool().Holders(url), 0);
}

TEST_F(ImageLoaderTest, AFullPoolDropsAllThatNobodyHolds)
{
    Loader().Init({.memoryCacheCapacity = 3});
    for (int i = 1; i <= 3; ++i)
        Fetch(PictureUrl(i));
    // A texture that nobody holds stays while the pool is within its 3 places. The fourth picture
    // exceeds them, and the next return then drops both unheld ones, 1 and 2.
    Loader().ReturnToPool(PictureUrl(1));
    EXPECT_TRUE(answers[0]) << "there is room";
    Fetch(PictureUrl(4));
    Loader().ReturnToPool(PictureUrl(2));
    EXPECT_TRUE(!answers[0] && !answers[1] && answers[2] && answers[3]);

    // A texture destroyed from outside is noticed and loaded again, not handed out dead.
    answers[2].Destroy();
    EXPECT_TRUE(Fetch(PictureUrl(3)));
    Loader().DestroyTextureAll();
    EXPECT_FALSE(answers[3]);
    EXPECT_TRUE(Fetch(PictureUrl(4)));
    EXPECT_EQ(downloads, 4) << "what left the pool comes from its file";
}

TEST_F(ImageLoaderTest, APictureLastsUntilAllWhoWaitedHaveHeardOfIt)
{
    // Without room in the pool, a texture goes as soon as nobody holds it. The first callback
    // gives its hold back at once, while the second has not been called yet.
    Loader().Init({.memoryCacheCapacity = 0});
    Loader().GetImage(PictureUrl(1), &Object::Create("Hasty"),
                      [](const std::string& url, const Texture&) { Loader().ReturnToPool(url); });
    // Tells a callback that never came from one that came with an empty texture.
    std::optional<bool> gotPicture;
    Loader().GetImage(PictureUrl(1), &Object::Create("Second"),
                      [&](const std::string&, const Texture& texture) { gotPicture = bool(texture); });
    ASSERT_TRUE(RunUntil([&] { return gotPicture.has_value(); }));
    EXPECT_TRUE(*gotPicture);
}

TEST_F(ImageLoaderTest, DownloadsOnlySoManyAtOnceAndOutlastsTheRunThatAsked)
{
    Loader().Init({.loadMultiImageAtOnce = 2});
    TaskRun run;
    run.Start(
        [&]
        {
            for (int i = 1; i <= 5; ++i)
                Ask(server.Url("/slow/" + std::to_string(i)));
        });
    // The requests were made inside this run, yet the loader's work must not end with it.
    run.Abandon();
    ASSERT_TRUE(RunUntil(
        [&]
        {
            // Downloads begun minus answers given are those still under way.
            EXPECT_LE(downloads - static_cast<int>(answers.size()), 2);
            return answers.size() == 5;
        }));
}

TEST_F(ImageLoaderTest, StoredPicturesServeOfflineUntilTheyAreTooOldOrTooMany)
{
    Loader().Init({});
    for (int i = 1; i <= 3; ++i)
        Fetch(PictureUrl(i));
    EXPECT_TRUE(Files::Read(Loader().GetPathFromUrl(PictureUrl(1))).value().starts_with("\x89PNG"));

    // Day 4: picture 2 comes from its file, which renews its access. Picture 4 is the fourth
    // download, and picture 5 on the next day the fifth.
    RestartAfter(4 * DAY);
    Fetch(PictureUrl(2));
    Fetch(PictureUrl(4)); // a download, so the index is written
    RestartAfter(DAY);
    Fetch(PictureUrl(5));
    EXPECT_EQ(downloads, 5);

    GoOffline();
    // Day 8: pictures 1 and 3, untouched since day 0, are too old, while picture 2, used on day 4,
    // still serves. Offline, a missing picture is answered at once with an empty texture.
    RestartAfter(3 * DAY);
    Ask(PictureUrl(1));
    Ask(PictureUrl(2));
    Ask(PictureUrl(2));
    EXPECT_FALSE(answers.at(0));
    ASSERT_TRUE(RunUntilAnswers(3));
    EXPECT_EQ(answers[1].Size().x, 2);
    EXPECT_EQ(Loader().Pool().Holders(PictureUrl(2)), 2);
    EXPECT_FALSE(IsStored(PictureUrl(3)));

    // Room for one: picture 5 has the latest access in the saved index. The look at picture 2 on
    // day 8 brought no download, so it was not written and does not save it.
    RestartAfter(0, {.imageCacheCapacity = 1});
    EXPECT_TRUE(IsStored(PictureUrl(5)) && !IsStored(PictureUrl(4)) && !IsStored(PictureUrl(2)));
}

// Every look at it takes a millisecond.
class BusyClock final : public ManualClock
{
    // Only the looks move this clock, so time spent within a frame depends on the work done there
    // and not on the machine.
    double Seconds() const override { return _looks++ / 1000.0; }
    mutable int _looks = 0;
};

TEST_F(ImageLoaderTest, PicturesThatComeTogetherAreSpreadOverFrames)
{
    constexpr size_t COUNT = 12;
    Loader().Init({});
    for (size_t i = 1; i <= COUNT; ++i)
        Fetch(PictureUrl(i));
    RestartAfter(0);
    GoOffline();
    // Put in place after RestartAfter, which still needs the fixture's own clock to advance.
    Clock::Use(std::make_shared<BusyClock>());
    for (size_t i = 1; i <= COUNT; ++i)
        Ask(PictureUrl(i));
    // Waits until all files are read, so that the twelve pictures are ready together and only the
    // limit per frame can spread them.
    while (!Background::IsIdle())
        std::this_thread::yield();
    Frames(1);
    EXPECT_TRUE(!answers.empty() && answers.size() < COUNT / 2);

    Frames(5);
    ASSERT_EQ(answers.size(), COUNT);
    // Picture 12 was asked for last and comes last, so the order is kept.
    EXPECT_EQ(answers.back().Size().x, COUNT);
}

TEST_F(ImageLoaderTest, AFailedAddressRestsAndThenServesAllWhoAsked)
{
    // Atomic because the server's handler reads it while the test changes it.
    std::atomic<bool> isThere = false;
    server.Route("/late",
                 [&](const Server::Request&)
                 {
                     const std::vector<uint8_t> file = Image(3, 3).EncodePng();
                     return Server::Response(isThere ? 200 : 404, std::string(file.begin(), file.end()));
                 });
    const std::string url = server.Url("/late");
    Loader().Init({.missingCacheUpdateMilliSec = 100'000, .loadMultiImageAtOnce = 1});
    Ask(url);
    // With a single place, this answer proves that the failed request is over.
    Fetch(PictureUrl(1));
    ASSERT_EQ(answers.size(), 1u) << "nobody hears of the failure";
    answers.clear();
    isThere = true;

    Frames(1, 100 - clock->seconds + 1e-6); // it failed less than a delay before this first look
    // Still within the 100 seconds of rest: answered empty at once, but not forgotten.
    Ask(url);
    EXPECT_FALSE(answers.at(0));

    Frames(1, 101);
    Ask(url);
    // The empty answer and then three pictures: for the first request, for the one made during the
    // rest and for this one.
    ASSERT_TRUE(RunUntilAnswers(4));
    EXPECT_TRUE(answers[1] && answers[2] && answers[3]);
}

// Unlike a 404, a 503 brings no rest: the next request goes straight to the server, and its
// picture also answers the one that failed.
TEST_F(ImageLoaderTest, AnAddressWhoseServerWasOutIsTriedAgain)
{
    std::atomic<bool> isOut = true;
    server.Route("/shaky",
                 [&](const Server::Request&)
                 {
                     const std::vector<uint8_t> file = Image(3, 3).EncodePng();
                     return Server::Response(isOut ? 503 : 200, std::string(file.begin(), file.end()));
                 });
    const std::string url = server.Url("/shaky");
    Loader().Init({.loadMultiImageAtOnce = 1});
    Ask(url);
    ASSERT_TRUE(Fetch(PictureUrl(1)));
    isOut = false;
    Ask(url);
    ASSERT_TRUE(RunUntilAnswers(3));
    EXPECT_TRUE(answers[1] && answers[2]) << "also for who asked first";
}

TEST_F(ImageLoaderTest, AnAddressThatKeepsSilentTakesItsPlaceOncePerMinute)
{
    constexpr double POLL = 0.034;
    constexpr int TIMEOUT_POLLS = 500;
    std::atomic<bool> isSilent = true;
    server.Route("/silent",
                 [&](const Server::Request&)
                 {
                     const std::vector<uint8_t> file = Image(3, 3).EncodePng();
                     Server::Response response(std::string(file.begin(), file.end()));
                     response.delay = std::chrono::seconds(isSilent ? 3600 : 0);
                     return response;
                 });
    const std::string url = server.Url("/silent");
    Loader().Init({.loadMultiImageAtOnce = 1});
    Ask(url);
    // 500 frames of 0.034 seconds make 17 seconds, after which the silent request is given up. Its
    // address then rests, so the next request is answered empty at once.
    Frames(TIMEOUT_POLLS, POLL);
    ASSERT_TRUE(answers.empty());
    Ask(url);
    ASSERT_EQ(answers.size(), 1u);
    EXPECT_FALSE(answers[0]);
    EXPECT_TRUE(Fetch(PictureUrl(1))) << "the only place is free";

    isSilent = false;
    // A minute later the address may be tried again.
    Frames(1, 60);
    answers.clear();
    EXPECT_TRUE(Fetch(url));
}

TEST_F(ImageLoaderTest, FilesThatFailNeverCostAPictureOrASlot)
{
    Loader().Init({.loadMultiImageAtOnce = 1});
    // The name is too long to be stored, but the picture is still delivered. The next one shows
    // that the failed write gave the only place back.
    EXPECT_TRUE(Fetch(PictureUrl(1) + std::string(300, 'x'))) << "no file can have that name";
    EXPECT_TRUE(Fetch(PictureUrl(2)));

    Loader().DestroyTextureAll();
    // With the pool emptied, the loader has to open this file. It cannot be read as a picture, so
    // the picture is downloaded again and the file replaced.
    Files::Write(Loader().GetPathFromUrl(PictureUrl(2)), "damaged");
    EXPECT_EQ(Fetch(PictureUrl(2)).Size().x, 2);
    EXPECT_NE(Files::Read(Loader().GetPathFromUrl(PictureUrl(2))), "damaged");
}
}
