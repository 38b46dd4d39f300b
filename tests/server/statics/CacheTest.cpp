/*
 * Follows the static tables from the locked package into memory, out to the cache file and back in
 * at the next start. The fixture packs one stage, Load() runs the cache load and lets some frames
 * pass, and the tests then compare statics(), the decoded file and the logged errors. The order
 * matters: the file is written some frames after the tables change, so it is read back only after
 * Frames(). The failure cases damage the cache, the package or the folder, and the load still has
 * to call back.
 */
#include "framework/core/text/ProjectExtensions.h"
#include "platform/data/Codecs.h"
#include "platform/scene/Behaviour.h"
#include "tests/server/statics/OwnPackage.h"
#include "tests/server/statics/StaticsFixture.h"

namespace game::ServerStatics
{
namespace
{
using testing::ElementsAre;
using testing::HasSubstr;
using testing::Pair;
namespace Files = platform::Files;

class CacheTest : public StaticsFixture
{
protected:
    CacheTest() { Pack(); }

    void Pack() const
    {
        package->Put("statics.json", OwnPackage::Locked("{stage: {version: 1, data: [{id: 1}]}}"));
    }
    // The settings are read before the package goes.
    void StartAgain()
    {
        package.reset();
        Restart();
        build();
        package.emplace(home + "/game #1");
    }
    // How often it called back.
    int Load()
    {
        int calls = 0;
        // Finish() waits for the load itself, but the cache file is written later; the three
        // frames give that write its time, so that Cached() can follow at once.
        Finish(StaticsHelper::CacheLoad([&] { ++calls; }));
        Frames(3);
        return calls;
    }
    static platform::JsonNode Cached()
    {
        // Both value() calls need a result: the file must have been written and must decode, so
        // this belongs after Load() or Frames().
        const std::string bytes = Files::Read(StaticsHelper::CACHE_FILE_PATH()).value();
        return platform::JsonNode::Parse(StaticsHelper::FromStream(AsBytes(bytes)).value());
    }

    // Optional, so that StartAgain() can destroy the package and build it again at the same path
    // within one test.
    std::optional<OwnPackage> package{home + "/game #1"};
};

TEST_F(CacheTest, TheNewestOfEveryTableIsThereAtTheNextStart)
{
    EXPECT_EQ(Load(), 1);
    EXPECT_TRUE(Cached().Has("stage"));
    // Two answers in one frame: the second replaces item 1 by item 2 and does not mention novel,
    // whose version 5 must still reach the file.
    statics().Parse(Json("{item: {version: 1, data: [{id: 1}]}, novel: {version: 5, data: [{}]}}"));
    statics().Parse(Json("{item: {version: 2, data: [{id: 2}]}}"));
    EXPECT_FALSE(Cached().Has("item")) << "not in this frame";
    Frames(3);

    StartAgain();
    Finish(StaticsHelper::CacheLoad());
    EXPECT_TRUE(statics().stage.Contains(1) && statics().item.Contains(2));
    EXPECT_THAT(Versions(), ElementsAre(Pair("item", 2), Pair("novel", 5), Pair("stage", 1)));
    // With the file gone, a write left pending by the load would bring it back within these
    // frames.
    Files::Remove(StaticsHelper::CACHE_FILE_PATH());
    Frames(3);
    EXPECT_FALSE(Files::Exists(StaticsHelper::CACHE_FILE_PATH())) << "loading the cache doesn't write it";
    EXPECT_THAT(errors, testing::IsEmpty());
}

// Devices have such files already. These bytes were made by another program.
TEST_F(CacheTest, KeepsTheNameAndTheCipherOfItsFile)
{
    // The path and the bytes are literals on purpose. Taken from StaticsHelper and OwnPackage they
    // would change along with the code, and the test would no longer notice that existing files
    // had become unreadable.
    Files::Write(platform::Paths::PersistentData() + "/STS/755fdac8664b252dc4f75990824d10e7",
                 platform::DecodeBase64("8F1WklYrmwRm4aQ2Tn2zpt696PNeqviNpGdsBfk3BWU="));
    Load();
    EXPECT_TRUE(statics().item.Contains(9));
}

TEST_F(CacheTest, ADamagedFileGivesWayToThePackage)
{
    const std::string whole = OwnPackage::Locked("{item: {version: 1, data: [{id: 1}, {id: 2}]}}");
    // In turn: nothing at all, a cut at 21 bytes, a cut at 32, the first 16 bytes missing, and a
    // file that decodes well but holds a list instead of an object.
    for (const std::string& damaged : {std::string(), whole.substr(0, 21), whole.substr(0, 32),
                                       whole.substr(16), OwnPackage::Locked("[1]")})
    {
        StartAgain();
        errors.clear();
        Files::Write(StaticsHelper::CACHE_FILE_PATH(), damaged);
        EXPECT_EQ(Load(), 1);
        EXPECT_TRUE(statics().stage.Contains(1));
        EXPECT_TRUE(Cached().Has("stage"));
        EXPECT_THAT(errors, testing::Contains(HasSubstr("데이터가 유효하지 않습니다")));
    }
}

TEST_F(CacheTest, CallsBackAlsoWithoutAnyTables)
{
    package->Put("statics.json", "not what was built");
    EXPECT_EQ(Load(), 1);
    // A package that cannot be decoded logs three errors, while a package that is gone, further
    // down, logs a single one. The callback comes once either way.
    EXPECT_EQ(errors.size(), 3u) << "passes";

    errors.clear();
    Files::Remove(home + "/game #1");
    EXPECT_EQ(Load(), 1);
    EXPECT_THAT(errors, ElementsAre(HasSubstr("패키지에 스태틱 파일이 존재하지 않습니다")));
    EXPECT_EQ(statics().stage.Count(), 0);
}

TEST_F(CacheTest, ADeviceThatTakesNoFileStillHasItsTables)
{
    // A plain file in the place of the folder makes writing the cache impossible, yet the tables
    // must load.
    Files::Write(StaticsHelper::CACHE_PATH(), "a file where the folder should be");
    EXPECT_EQ(Load(), 1);
    EXPECT_TRUE(statics().stage.Contains(1));
}

TEST_F(CacheTest, ARoutineLoadsThemToo)
{
    auto& owner = platform::Object::Create("Owner").Add<platform::Behaviour>();
    // The behaviour is a parameter and not a capture, so the coroutine does not depend on the
    // closure object.
    Finish([](platform::Behaviour& behaviour) -> platform::Task<>
           { co_await behaviour.StartRoutine(StaticsHelper::Co_CacheLoad()); }(owner));
    EXPECT_TRUE(statics().stage.Contains(1));
}

TEST_F(CacheTest, TheFirstLoadTellsWhetherThereAreTexts)
{
    std::vector<bool> told;
    const auto load = [&]
    { Finish(StaticsHelper::LoadLocalStatic([&](bool hasTexts) { told.push_back(hasTexts); })); };
    load();
    package->Put("locale/ko.json", OwnPackage::Locked("{HELLO: 안녕}"));
    load();
    EXPECT_THAT(told, ElementsAre(false, true));
    EXPECT_EQ(ProjectExtensions::Locale("HELLO"), "안녕");
    EXPECT_TRUE(statics().stage.Contains(1));
}
}
}
