/*
 * Checks the cache in which a bundle is a file named by key and version: how bundles get there
 * from the game's package, how they are loaded once and shared, and what becomes of damaged ones.
 * Where a test needs an incomplete package, a folder below home takes its place.
 */
#include "platform/draw/pictures/Texture.h"
#include "server/statics/PackagedStatics.h"
#include "server/statics/content/AssetbundleUrl.h"
#include "server/statics/story/Episode.h"
#include "tests/assets/ContentTest.h"

using namespace game;
using testing::IsEmpty;

namespace
{
using Text = std::shared_ptr<const std::string>;

class BundleCacheTest : public ContentTest
{
protected:
    bool Copy(const std::string& key, int version)
    {
        return Await(AssetBundleManager::CopyToCache(key, version, package));
    }

    const std::string package = home + "/the package";
    AssetBundleManager& bundles = AssetBundleManager::Instance();
};

TEST_F(BundleCacheTest, TheFirstEpisodeComesWithTheGameAndIsThereAgainAfterUnloading)
{
    using ServerStatics::Episode;
    PackagedStatics::Load();
    EXPECT_FALSE(Episode::GetEpisodeIngameImage(1));
    for (const auto& row : Statics::Instance().assetbundle_url)
        Await(AssetBundleManager::CopyStreamingAssetBundleToLocalCachingPath(*row));
    const platform::Sprite meadow = Episode::GetEpisodeIngameImage(1);
    EXPECT_TRUE(meadow.Texture());
    EXPECT_FALSE(Episode::GetEpisodeIngameImage(13));

    // Unloading takes the texture even from sprites that are still held, so they have to be asked
    // for again. The file in the cache stays and serves the next call.
    bundles.UnloadAllAssetBundles();
    EXPECT_FALSE(meadow.Texture());
    EXPECT_TRUE(Episode::GetEpisodeIngameImage(1).Texture());
}

TEST_F(BundleCacheTest, ACopyIsWholeOrIsNotThere)
{
    const std::string bundle = BundleOf("a", 200'000);
    platform::Files::Write(package + "/AssetBundles/a_2", bundle);
    platform::Files::Write(package + "/AssetBundles/a_3", bundle.substr(0, 100'000));
    Cache("a_1", "old");
    // a_4 isn't in the package and a_3 is only half there. Both give false, while a disk without
    // room throws.
    EXPECT_FALSE(Copy("a", 4));
    EXPECT_FALSE(Copy("a", 3));
    {
        const FullDisk disk(100'000);
        EXPECT_THROW(Copy("a", 2), platform::FileError);
    }
    // Neither the broken copies nor the older a_1 are left, so a failed copy can cost the version
    // that was there.
    EXPECT_THAT(Cached(), IsEmpty());
    EXPECT_TRUE(Copy("a", 2) && Cached("a_2") == bundle);
    EXPECT_TRUE(AssetBundleManager::HasAssetBundle("a", 2, "None"));
}

TEST_F(BundleCacheTest, ABundleIsReadOnceHoweverItIsAskedFor)
{
    const std::string path = AssetBundleManager::GetFilePath("a", 12);
    Cache("a_12", BundleOf("first"));
    auto later = bundles.LoadResourceAsync<Text>(path, "name");
    const Text name = bundles.LoadResource<Text>(path, "Some/Folder", "name", "png");
    // Pointers are compared: the waiting load and the direct one, asked with folder and ending,
    // have to give the very same object.
    EXPECT_EQ(Await(std::move(later)), name);

    Cache("a_12", BundleOf("second"));
    EXPECT_EQ(*bundles.LoadResource<Text>(path, "name"), "first");
    bundles.RemoveAssetBundle(path);
    EXPECT_EQ(*Await(bundles.LoadResourceAsync<Text>(path, "name")), "second");
}

TEST_F(BundleCacheTest, ADamagedBundleIsDeletedButOnlyFromTheCache)
{
    for (const char* name : {"a_1", "b_1", "../c_1"})
        Cache(name, "no bundle");
    // A damaged file gives null here, but an exception where the load is awaited.
    EXPECT_FALSE(bundles.LoadResource<Text>(cache + "/a_1", "name"));
    EXPECT_THROW(Await(bundles.LoadResourceAsync<Text>(cache + "/b_1", "name")), std::runtime_error);
    EXPECT_FALSE(bundles.GetAssetBundle(cache + "/../c_1"));
    EXPECT_THAT(Cached(), IsEmpty());
    EXPECT_EQ(Cached("../c_1"), "no bundle");
}

TEST_F(BundleCacheTest, AKeyFromTheServerNeverLeadsOutOfTheCache)
{
    // Files exist at the places the key would lead to, so the refusals below come from the key and
    // not from missing files.
    platform::Files::Write(package + "/AssetBundles/../a_1", BundleOf("a"));
    Cache("../a_1", "the player's");
    FillBundles(R"({id: 1, file_name: "../a", cdn_version: 1})");
    ASSERT_EQ(Statics::Instance().assetbundle_url.Count(), 1);
    EXPECT_FALSE(AssetBundleManager::HasAssetBundle("../a", 1) || Copy("../a", 1));
    EXPECT_EQ(
        ServerStatics::AssetbundleUrlExtension::GetCdnDataPath(Statics::Instance().assetbundle_url, "../a"),
        "");
    EXPECT_EQ(Cached("../a_1"), "the player's");
}
}
