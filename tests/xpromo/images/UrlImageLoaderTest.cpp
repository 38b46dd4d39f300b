/*
 * Checks the loader of promotion pictures against a test web server, whose download count tells a
 * picture from the network apart from one out of memory or a file. Each test sets up the one
 * shared loader with Init, asks by address, and lets frames run until the callbacks have filled
 * answers. A restart empties the memory but keeps the files, which shows what they alone can
 * serve.
 */
#include "xpromo/images/UrlImageLoader.h"

#include "tests/assets/web/WebTest.h"

using namespace platform;
using namespace std::string_literals;
using game::CrossPromotion::UrlImageLoader;

namespace
{
constexpr double DAY_SECONDS = 24 * 3600;

class PromotionPicturesTest : public WebTest
{
protected:
    static UrlImageLoader& Pictures() { return UrlImageLoader::it(); }

    void Ask(const std::string& url)
    {
        Pictures().GetImage(url, [this](const std::string&, const Texture& texture)
                            { answers.push_back(texture); });
    }
    // Gives the width that the server made; 0 if nothing comes.
    float FetchWidth(const std::string& url)
    {
        // Counting from here keeps an older answer from being taken for this one.
        const size_t before = answers.size();
        Ask(url);
        return RunUntil([&] { return answers.size() > before; }) ? answers.back().Size().x : 0;
    }
    void RestartAfter(double seconds)
    {
        Frames(3); // The index is saved meanwhile.
        clock->Advance(seconds);
        // The clock has to move before Init, which deletes the files that lay unused too long.
        Restart();
        Pictures().Init({});
        answers.clear();
    }
    bool IsStored(const std::string& url) { return Files::Exists(Pictures().GetPathFromUrl(url)); }

    std::vector<Texture> answers;
};

TEST_F(PromotionPicturesTest, FileNamesAreTheAddressesLastTwoParts)
{
    Ask("before Init"); // This is ignored.
    Pictures().Init({.localSavePath = "/cache"});
    Pictures().Init({.localSavePath = "/too/late"});
    // The last part is followed directly by the one before it, but only from four parts on:
    // a/b/c.png has three and gives c.png, x/a/b/c.png gives c.png and b. Two parts of two dots
    // become a plain name of four, which leads out of no folder. A NUL at the end is dropped.
    const std::pair<std::string, std::string> CASES[] = {
        {"img.png", "img.png"},         {"a/b/c.png", "c.png"},
        {"x/a/b/c.png", "c.pngb"},      {"https://host/banner/image.png", "image.pngbanner"},
        {"https://host/../..", "...."}, {"https://host/a/URL\0"s, "URLa"},
    };
    for (const auto& [url, name] : CASES)
        EXPECT_EQ(Pictures().GetPathFromUrl(url), "/cache/" + name + ".bytes") << url;
}

TEST_F(PromotionPicturesTest, OneDownloadServesAllWhoWaitAndMemoryTheRest)
{
    Pictures().Init({});
    const std::string other = PictureUrl(3);
    const std::string url = PictureUrl(7);
    Ask("");
    Ask(other);
    Ask(url);
    Ask(url);
    ASSERT_TRUE(RunUntil([&] { return answers.size() == 3; }));
    EXPECT_EQ(downloads, 2);
    EXPECT_EQ(answers[1], answers[2]);
    // The two who waited for one download count as one reference; the answer out of memory below
    // adds the second.
    EXPECT_EQ(Pictures().References(url), 1);

    Ask(url);
    EXPECT_EQ(answers.size(), 4);
    EXPECT_EQ(Pictures().References(url), 2);
    // Three returns meet two references, and the count stops at 0.
    for (int i = 0; i < 3; ++i)
        Pictures().ReturnToPool(url);
    EXPECT_EQ(Pictures().References(url), 0);
}

TEST_F(PromotionPicturesTest, TidyingUpLeavesWhatIsShown)
{
    Pictures().Init({.memoryCacheCapacity = 1});
    const std::string held = PictureUrl(5);
    const std::string returned = PictureUrl(6);
    FetchWidth(held);
    FetchWidth(returned);
    const Texture shown = answers.back();
    Pictures().ReturnToPool(returned);
    EXPECT_TRUE(shown);

    // Without the files only memory can spare a download: held costs none, returned the third.
    Files::Remove(Pictures().GetPathFromUrl(held));
    Files::Remove(Pictures().GetPathFromUrl(returned));
    FetchWidth(held);
    EXPECT_EQ(downloads, 2);
    FetchWidth(returned);
    EXPECT_EQ(downloads, 3);
}

TEST_F(PromotionPicturesTest, FilesOutlastAStartForAWeekAfterTheirLastUse)
{
    Pictures().Init({});
    const std::string url = PictureUrl(7);
    FetchWidth(url);
    for (int start = 0; start < 2; ++start)
    {
        // Twice 6 days make 12 since the download, so the file lasts only because each use begins
        // its week anew.
        RestartAfter(6 * DAY_SECONDS);
        Ask(url);
        EXPECT_EQ(answers.size(), 1); // The answer comes at once.
    }
    EXPECT_EQ(downloads, 1);

    RestartAfter(8 * DAY_SECONDS);
    EXPECT_FALSE(IsStored(url));
    EXPECT_EQ(FetchWidth(url), 7);
    EXPECT_EQ(downloads, 2);
}

// /pictures/a/7 and /pictures/b/a/7 end alike.
TEST_F(PromotionPicturesTest, AnAddressNeverShowsAnothersPicture)
{
    Pictures().Init({});
    const std::string first = server.Url("/pictures/a/7");
    const std::string second = server.Url("/pictures/b/a/7");
    FetchWidth(first);
    FetchWidth(second);
    ASSERT_EQ(Pictures().GetPathFromUrl(first), Pictures().GetPathFromUrl(second));
    FetchWidth(first); // It comes from memory, and must not claim the file again.

    RestartAfter(60);
    FetchWidth(second);
    EXPECT_EQ(downloads, 2);
    // A file of this name exists, but the second address wrote it last, so this one is downloaded
    // again.
    FetchWidth(first);
    EXPECT_EQ(downloads, 3);
}

TEST_F(PromotionPicturesTest, WhoGotNothingIsServedByALaterDownload)
{
    const std::vector<uint8_t> png = Image(9, 9).EncodePng();
    std::atomic<bool> isThere = false;
    server.Route("/late", [&](const Server::Request&)
                 { return isThere ? std::string(png.begin(), png.end()) : "no picture yet"s; });
    Pictures().Init({});
    const std::string late = server.Url("/late");
    Ask(late);
    Ask(server.Url("/nowhere"));
    EXPECT_EQ(FetchWidth(PictureUrl(4)), 4); // The failures before it hold up nothing.
    EXPECT_EQ(answers.size(), 1);

    isThere = true;
    Ask(late);
    // One answer is there already; this download adds two, as the first request for the address
    // was still waiting.
    EXPECT_TRUE(RunUntil([&] { return answers.size() == 3; }));
}

TEST_F(PromotionPicturesTest, SmallPicturesGetTheMaskAndWhoWaitsTheDefault)
{
    Image mask(6, 4);
    Image standby(2, 2);
    Pictures().Init({.mask = mask, .defaultTexture = Texture(standby)});
    Pictures().GetImage(
        PictureUrl(6), [this](const std::string&, const Texture& texture) { answers.push_back(texture); },
        true);
    // The default comes before any frame has run, and the real picture follows as a second answer.
    ASSERT_EQ(answers.size(), 1);
    EXPECT_EQ(answers.front(), Pictures().defaultTex);
    ASSERT_TRUE(RunUntil([&] { return answers.size() == 2; }));
    EXPECT_EQ(answers.back().Read().At(3, 3)[3], 0);

    FetchWidth(PictureUrl(5)); // The mask has the wrong size for it.
    EXPECT_EQ(answers.back().Read().At(3, 3)[3], 255);
}
}
