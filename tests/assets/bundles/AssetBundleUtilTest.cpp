/*
 * Checks downloading, finding, replacing and unloading of bundles that are addressed by a relative
 * path or a table row. Unless a test says otherwise, the server answers a path with a bundle that
 * holds this path as its text, so the text found later shows what was asked for and where it came
 * from.
 */
#include "assets/bundles/AssetBundleUtil.h"

#include "framework/core/bytes/Bytes.h"
#include "server/statics/content/AssetbundleUrl.h"
#include "tests/assets/ContentTest.h"
#include "tests/server/statics/OwnPackage.h"

using namespace game;
using testing::ElementsAre;

namespace
{
using Text = std::shared_ptr<const std::string>;

class AssetBundleUtilTest : public ContentTest
{
protected:
    // Each bundle tells the path at which it was served.
    AssetBundleUtilTest()
    {
        Serve([](const std::string& path, int) { return BundleOf(path); });
    }

    template <class Source>
    bool Download(const Source& source, bool isBuiltIn = false)
    {
        // Empty until the callback has come, so a refusal differs from no answer. Without an
        // answer the check below fails, and false is returned.
        std::optional<bool> result;
        util.Download([&](bool success) { result = success; }, {}, source, isBuiltIn);
        EXPECT_TRUE(RunUntil([&] { return result.has_value(); }));
        return result.value_or(false);
    }
    std::string NameIn(const std::string& url)
    {
        const Text name = util.GetObject<Text>(url, "name");
        return name ? *name : "none";
    }

    AssetBundleUtil& util = *AssetBundleUtil::Instance();
};

TEST_F(AssetBundleUtilTest, WhatIsDownloadedIsFoundAgainAndReplacesOnlyItsOwnFolder)
{
    Cache("a/b/2/file", "older");
    Cache("episode1_1", "of the table");
    // A numbered folder before the file name is its version, so a/b/3 replaces a/b/2. "c/file" has
    // none and is kept under c/0, but the server is asked for the address as given.
    for (const auto& [url, file] : std::initializer_list<std::pair<std::string, std::string>>{
             {"a/b/3/file", "a/b/3/file"}, {"c/file", "c/0/file"}, {"file", "file"}, {"4/file", "4/file"}})
    {
        EXPECT_TRUE(Download(url));
        EXPECT_EQ(AssetBundleUtil::GetFilePath(url), cache + '/' + file);
        EXPECT_EQ(NameIn(url), "/assetbundles/aos/" + url);
    }
    EXPECT_EQ(Cached("a/b/2/file"), "none");
    EXPECT_THAT(Cached(), ElementsAre("4", "a", "c", "episode1_1", "file"));
}

TEST_F(AssetBundleUtilTest, DownloadsByRowAndFromWhatComesWithTheGame)
{
    FillBundles(R"({id: 1, file_name: key, path: "a/file", cdn_version: 5})");
    EXPECT_TRUE(Download(*Statics::Instance().assetbundle_url.Find(1)));
    EXPECT_EQ(NameIn("a/5/file"), "/assetbundles/aos/a/5/file");

    const OwnPackage package(home + "/game #1");
    package.Put("AssetBundles/aos/b/1/file", BundleOf("built in"));
    // The server would answer with the path, so "built in" proves that the package supplied the
    // file. b/2/file fails because the package lacks it, though the server has an answer.
    EXPECT_TRUE(Download("b/1/file", true));
    EXPECT_EQ(NameIn("b/1/file"), "built in");
    EXPECT_FALSE(Download("b/2/file", true));
    const FullDisk disk(10);
    EXPECT_FALSE(Download("b/1/file", true));
}

TEST_F(AssetBundleUtilTest, AFailureThatIsNotTheNetworksIsReported)
{
    Serve(Response("no bundle"));
    EXPECT_FALSE(Download("a/1/file") || AssetBundleUtil::HasAssetBundle("a/1/file"));
    Serve(BundleOf("a", 200'000));
    const FullDisk disk(100'000);
    EXPECT_FALSE(Download("a/1/file") || AssetBundleUtil::HasAssetBundle("a/1/file"));
}

TEST_F(AssetBundleUtilTest, AnAddressNeverLeadsOutOfItsFolder)
{
    Cache("../save", "the player's");
    Cache("episode1_1", "of the table");
    // Each address has a part that is empty or made of dots. RemoveFiles is tried too, as "" or
    // ".." could otherwise take the whole folder or its parent along.
    for (const char* url :
         {"", "..", "../save", "../1/file", "a/../../1/file", "/1/file", "./1/file", "a//file"})
    {
        AssetBundleUtil::RemoveFiles(url);
        EXPECT_FALSE(Download(url) || AssetBundleUtil::SaveFile(url, AsBytes("x"))) << url;
    }
    EXPECT_EQ(Cached("../save"), "the player's");
    EXPECT_THAT(Cached(), ElementsAre("episode1_1"));
}

TEST_F(AssetBundleUtilTest, ObjectsAreKeptUntilTheirBundleIsUnloaded)
{
    const auto save = [](const std::string& name)
    { AssetBundleUtil::SaveFile("a/1/f", AsBytes(BundleOf(name))); };
    save("first");
    bool isLoaded = false;
    util.LoadAllAssetsAsync<Text>([&] { isLoaded = true; }, "a/1/f");
    ASSERT_TRUE(RunUntil([&] { return isLoaded; }));
    save("second");
    Text found;
    // The bundle is in memory, so the callback comes before the call returns, and with the old
    // text, though the file holds the new one.
    util.GetObjectAsync<Text>([&](Text text) { found = text; }, "a/1/f", "name");
    ASSERT_TRUE(found);
    EXPECT_EQ(*found, "first");

    util.RemoveAssetBundle("a/1/f");
    EXPECT_EQ(NameIn("a/1/f"), "second");
    save("third");
    AssetBundleManager::Instance().UnloadAllAssetBundles();
    EXPECT_EQ(NameIn("a/1/f"), "third");

    // While this bundle is set it is asked instead of the one at the address, until EndOfNewbie.
    util._newbieAssetBundle = platform::Bundle::Of(platform::Zip::Unpack(BundleOf("newbie")));
    EXPECT_EQ(*util.TryNewbieGetObject<Text>("a/1/f", "name"), "newbie");
    util.EndOfNewbie();
    EXPECT_EQ(*util.TryNewbieGetObject<Text>("a/1/f", "name"), "third");
}
}
