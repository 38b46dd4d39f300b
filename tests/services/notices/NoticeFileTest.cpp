/*
 * Checks the notices' file from download to queue: whom a notice is meant for, in which order
 * notices come, when the file and its pictures are fetched again, and that damaged files do no
 * harm. Most tests publish a file under a new version, load it through the manager and take the
 * queue apart. The last one replaces the download with texts of its own, so that a thousand loads
 * need no server and no waiting.
 */
#include "platform/draw/pictures/Sprite.h"
#include "tests/services/notices/NoticeTest.h"

using namespace game;
using testing::ElementsAre;
using testing::IsEmpty;

// A row changes one open notice and says whether the fixture's player still gets it. A null
// removes the key, and a notice that lacks one of these keys is held back rather than shown to
// everybody.
TEST_F(NoticeTest, EachRuleKeepsItsNoticesFromOthers)
{
    // Both dates are inclusive to the minute, but a date without a time means its first moment, so
    // an end on 2024-05-20 is over by 23:59. The word max counts in small letters only, while
    // countries and tiers match in any case. Version parts weigh a thousand each and a part that
    // is no number is 0: 1.2.3 is 1002003, equal to 0.1002.3 and above 1.a.999, which is 1000999.
    // A bound of two parts, 9.9, shuts the player out.
    const std::pair<const char*, bool> CASES[]{
        {"", true},
        {"placement: 2", false},
        {R"(markets: "apple, google")", true},
        {R"(markets: "1")", true},
        {"markets: apple", false},
        {"app_id: 5", true},
        {"app_id: 6", false},
        {R"(start_date: "2024-05-20 23:59", end_date: "2024-05-20 23:59")", true},
        {R"(start_date: "2024-05-21")", false},
        {R"(end_date: "2024-05-20")", false},
        {"end_date: MAX", false},
        {R"(min_ver: "1.2.3", max_ver: "1.2.3")", true},
        {R"(min_ver: "1.2.4")", false},
        {R"(min_ver: "1.a.999", max_ver: "0.1002.3")", true},
        {R"(max_ver: "9.9")", false},
        {"min_age: 20", true},
        {"min_age: 21", false},
        {R"(inc_country_codes: "us, Kr")", true},
        {"inc_country_codes: us", false},
        {"exc_country_codes: kr", false},
        {R"(tiers: "silver,GOLD")", true},
        {"tiers: silver", false},
        {"end_date: null", false},
        {"max_ver: null", false},
        {"markets: null", false},
        {"inc_country_codes: null", false},
        {"tiers: null", false},
    };
    for (const auto& [changes, isMeant] : CASES)
        EXPECT_EQ(PublicNotificationData(Notice(changes)).IsMeantFor(audience, now), isMeant) << changes;

    // A player with a blank tier and country still gets what is open to all, but a blank tier must
    // not match a notice without tiers.
    audience.tiers = {""};
    audience.countryCode = "";
    EXPECT_TRUE(PublicNotificationData(Notice()).IsMeantFor(audience, now));
    EXPECT_FALSE(PublicNotificationData(Notice("tiers: null")).IsMeantFor(audience, now));
}

TEST_F(NoticeTest, TheQueueFollowsTheOrderAndThenTheFile)
{
    // Order 1 comes first, and of the two with order 2 the one that stands earlier in the file,
    // hence 5, 9, 3. The second notice with id 9 is dropped; otherwise its order of 0 would put it
    // in front.
    PublishAnew(FileOf({"id: 9, order: 2", "id: 3, order: 2", "id: 5, order: 1", "id: 9, order: 0"},
                       "{id: 1, app_id: 40, market: ALL}, {id: 2, app_id: 41, market: GOOGLE}"));
    Load();
    // This audience fits none of the notices, having no tiers and another placement, yet the queue
    // made by Load must survive the second Reset.
    audience.tiers.clear();
    audience.placement = 2;
    Notices().Reset(audience);
    EXPECT_THAT(TakeQueue(), ElementsAre(5, 9, 3));
    // An app is found under the player's own market; ALL does not stand for every market here.
    EXPECT_FALSE(Notices().GetAppData(40));
    EXPECT_TRUE(Notices().GetAppData(41));
}

TEST_F(NoticeTest, TheFileIsFetchedOnlyInANewVersionAndStoredOnlyIfItCanBeRead)
{
    PublishAnew(FileOf({"id: 1"}));
    Load();
    Restart();
    StartGame();
    Load();
    // After the restart the version is asked for but is unchanged, so the queue is filled from the
    // stored file.
    EXPECT_THAT(TakeRequests(), ElementsAre("/version.json", "/static.json", "/version.json"));
    EXPECT_THAT(TakeQueue(), ElementsAre(1));

    PublishAnew("<html>Sign in to this network</html>");
    Load();
    EXPECT_THAT(TakeQueue(), IsEmpty());
    // The version stays the same this time. The file is fetched again only because the unreadable
    // one was not stored under that version.
    Publish("/static.json", FileOf({"id: 2"}));
    Load();
    EXPECT_THAT(TakeQueue(), ElementsAre(2));

    // Throws away the requests so far, so that the next check sees those of the other deployment
    // alone.
    TakeRequests();
    Load(QELYAD::EDeploy::STAGE);
    EXPECT_THAT(TakeRequests(), ElementsAre("/version_stage.json"));
    EXPECT_THAT(TakeQueue(), IsEmpty()) << "without a version not even the stored ones";
}

TEST_F(NoticeTest, APictureIsKeptUntilItsNoticeGetsAnother)
{
    // Publishes the notice anew with this picture and returns the picture's width, or 0 if none
    // could be made. The optional tells a failed picture from an answer that has not come yet.
    const auto widthOf = [this](const std::string& url)
    {
        PublishAnew(FileOf({"view_url: \"" + url + "\""}));
        Load();
        std::optional<float> width;
        Notices().GetImage([&](const platform::Sprite& sprite)
                           { width = sprite ? sprite.Texture().Size().x : 0; }, 1, 5);
        EXPECT_TRUE(RunUntil([&] { return width.has_value(); }));
        return width;
    };
    const auto files = [] { return platform::Files::List(platform::Paths::TemporaryCache()).size(); };
    // A file that the index does not know; the later count of two shows that it was cleared away.
    platform::Files::Write(platform::Paths::TemporaryCache() + "/orphan.pnd", "old");

    EXPECT_EQ(widthOf(PictureUrl(7)), 7);
    EXPECT_EQ(widthOf(PictureUrl(7)), 7);
    // The version changed between the two loads but the address did not, so the picture is not
    // fetched twice.
    EXPECT_EQ(downloads, 1);
    EXPECT_EQ(widthOf(PictureUrl(8)), 8);
    EXPECT_EQ(files(), 2) << "the index and one picture";
    // A text instead of a picture gives an empty sprite, and the picture that it replaces goes
    // too, leaving the index alone.
    EXPECT_EQ(widthOf(server.Url("/text")), 0);
    EXPECT_EQ(files(), 1);
}

namespace
{
// Answers at once, each time in a new version.
struct NoticesFromText final : BasePublicNotificationManager
{
    std::string file;
    int version = 0;

    platform::Routine CoDownloadData(std::optional<std::string>& body, std::string url, int,
                                     QELYAD::EWebRequestHeaderType) override
    {
        // The version rises with each question, so no file passes for one already stored. Nothing
        // is awaited, which lets a load finish inside LoadData.
        body = url.ends_with("version.json") ? "{\"updated\": " + std::to_string(++version) + "}" : file;
        co_return;
    }
};

std::string Garbled(std::string file, platform::Generator& random)
{
    // Values of the wrong kind, numbers too large for their types, dates at or beyond the
    // calendar's ends, and bytes that are not UTF-8.
    static const std::vector<std::string> ODDITIES{"null",
                                                   "[]",
                                                   "{}",
                                                   "[[{}]]",
                                                   "true",
                                                   "-1",
                                                   "1e999",
                                                   "99999999999999999999",
                                                   R"("")",
                                                   R"(",,")",
                                                   R"("2147483647.2147483647.-2147483648")",
                                                   R"("9999-12-31T23:59:59-14:00")",
                                                   R"("0001-01-01T00:00:00+14:00")",
                                                   R"("2024-02-30")",
                                                   R"("\u0000")",
                                                   "\"\xff\xfe\""};
    // The upper bound of Range is exclusive, so there are one to four changes, fewer if a cut
    // leaves nothing.
    for (int changes = random.Range(1, 5); changes > 0 && !file.empty(); --changes)
    {
        const size_t at = random.Range(0, static_cast<int>(file.size()));
        // Finds the next key's end after a random place. With "id":1, the 1 is replaced, as the
        // value is taken to reach to the next comma or brace; for a list this cuts into its first
        // element and breaks the nesting as well.
        const size_t colon = file.find("\":", at);
        const int kind = random.Range(0, 10);
        // One time in ten the file is cut short, one time in ten a byte is changed, and otherwise
        // a value is swapped, or a byte if no key follows.
        if (kind == 0)
            file.resize(at);
        else if (kind == 1 || colon == file.npos)
            file[at] = static_cast<char>(random.Range(0, 256));
        else
            file.replace(colon + 2, file.find_first_of(",}", colon) - colon - 2,
                         ODDITIES[random.Range(0, static_cast<int>(ODDITIES.size()))]);
    }
    return file;
}
}

TEST_F(NoticeTest, NoGarbledFileBreaksTheLoadOrTheQueue)
{
    // A manager of its own, so that the damaged files don't pass through the shared one.
    auto& notices = platform::Object::Create("Notices").Add<NoticesFromText>();
    notices.Initialize([this] { return now; }, {}, {});
    const std::string whole =
        FileOf({R"(start_date: "2024-01-01", min_ver: "1.0.0", min_age: 3)", "id: 2, order: 1"},
               "{id: 1, app_id: 41, market: GOOGLE}");
    // The fixed seed makes each run the same, so a failing file comes up again.
    platform::Generator random(1);
    int queued = 0;
    for (int round = 0; round < 1000; ++round)
    {
        notices.file = Garbled(whole, random);
        int loads = 0;
        notices.LoadData([&loads] { ++loads; }, QELYAD::EDeploy::SERVICE, 1);
        notices.Reset(audience);
        queued += notices.PickPublicNotificationData() ? 1 : 0;
        // Can be checked at once, as this download never waits. The callback must come exactly
        // once whether or not the file could be read.
        ASSERT_EQ(loads, 1) << notices.file;
    }
    EXPECT_GT(queued, 200) << "enough of them got past the parser";
    // Errors may be logged, but only the manager's own, not those of something that broke further
    // on.
    EXPECT_THAT(errors, testing::Each(testing::StartsWith("[public notification]")));
}
