/*
 * Checks the index that remembers which picture file belongs to which address, when it was stored
 * and when it was last asked for. The tests pass the time in with each call, so no clock is
 * involved. An index is saved and opened again to see what survives in the file, and its list of
 * pictures to destroy is checked for age and for number.
 */
#include "assets/webimage/index/UrlImageDataBase.h"
#include "framework/core/bytes/MD5.h"
#include "tests/platform/FreshStart.h"

using namespace game;
using namespace platform;
using namespace std::string_literals;

namespace
{
using Urls = UrlImageDataBase::UrlList;
// Milliseconds, with exactly 15 digits, as many as the index keeps. The week below is 7 * 24 *
// 3600 * 1000.
constexpr double NOW = 1'700'000'000'123.25;
constexpr double WEEK = 604'800'000;

class ImageIndexTest : public FreshStart
{
protected:
    UrlImageDataBase Open(int capacity = 300) const { return {home, WEEK, capacity}; }
    const std::string path = home + "/" + MD5::Encrypt("URL_ASSET_DATAS");
};

TEST_F(ImageIndexTest, KeepsItsFileFormatAndIgnoresWhatFollows)
{
    UrlImageDataBase index = Open();
    index.RegistResource("u", "f", NOW + 0.0004); // beyond the 15 digits that are kept
    index.Save();

    // Built from NOW itself and not from the time that was registered, so the file matches only if
    // the extra 0.0004 was dropped.
    const std::string time = "\5" + std::string(reinterpret_cast<const char*>(&NOW), sizeof NOW);
    // The s suffix keeps the zero bytes inside the text; a plain literal would end at the first
    // one.
    const std::string file =
        "\2\2\0\0\0\13resourceDic\1\1\0\0\0\2\3\0\0\0\3url\3\1u\10fileName\3\1f\7created"s + time +
        "\11cacheList\1\1\0\0\0\2\2\0\0\0\3url\3\1u\12accessTime"s + time;
    EXPECT_EQ(Files::Read(path), file);

    Files::Write(path, file + "the tail of a longer index");
    EXPECT_EQ(Open().GetResourceFileName("u", NOW), "f");
    // A file that is cut short, malformed or empty opens as an empty index and raises no error.
    for (const std::string& damaged : {file.substr(0, file.size() - 1), "\77"s, "\3\1x"s, ""s})
    {
        Files::Write(path, damaged);
        EXPECT_EQ(Open().GetResourceFileName("u", NOW), std::nullopt);
    }
}

TEST_F(ImageIndexTest, APictureExpiresOnlyBeyondTheLimit)
{
    UrlImageDataBase index = Open();
    // Exactly a week old is still kept, one millisecond more is too old.
    index.RegistResource("just", "a", NOW - WEEK);
    index.RegistResource("over", "b", NOW - WEEK - 1);

    EXPECT_EQ(index.GetWillDestroyList(NOW), Urls{"over"});
    EXPECT_EQ(index.GetResourceFileName("just", NOW), "a");
    EXPECT_EQ(index.GetResourceFileName("over", NOW), std::nullopt);
    // A date that cannot be read as a time does not count as expired.
    EXPECT_FALSE((UrlAssetModelResourceInfo{"u", "f", "some day"}.IsExpired(NOW, WEEK)));
}

TEST_F(ImageIndexTest, EveryAccessTakesRoomButOnlyPicturesGo)
{
    UrlImageDataBase index = Open(2);
    index.RegistResource("seen again", "a", NOW - 50);
    index.RegistResource("old", "b", NOW - 40);
    // Addresses without a picture take room too. Four accesses compete for two places, and the
    // latest win: "seen again" at -10 and "new, never stored" at -20. Of the two that lose, only
    // "old" has a picture to destroy.
    index.GetResourceFileName("old, never stored", NOW - 30);
    index.GetResourceFileName("new, never stored", NOW - 20);
    index.GetResourceFileName("seen again", NOW - 10);
    EXPECT_EQ(index.GetWillDestroyList(NOW), Urls{"old"});

    index.DeleteResource({"old"});
    index.Save();
    EXPECT_EQ(Open(2).GetWillDestroyList(NOW), Urls{});
    // Without any room, the one picture left has to go, while the addresses without one are still
    // not listed.
    EXPECT_EQ(Open(0).GetWillDestroyList(NOW), Urls{"seen again"});
}
}
