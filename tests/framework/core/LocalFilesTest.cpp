/*
 * Checks how data is kept on the device, from single files up to player settings. FileIOExtension
 * saves typed objects, with or without a pass phrase; FileMap holds values by type and key;
 * FileMapStore, UserConfig and LocalCacheHelper keep such maps in memory and on disk, while
 * LocalCache names its entries by app, deploy level and player. The fixture points the home at a
 * fresh folder first, since the paths are built from it. A second object made in the same test
 * plays the next run of the app and sees just what reached the disk.
 */
#include "framework/core/bytes/MD5.h"
#include "framework/core/files/FileIOExtension.h"
#include "framework/core/files/FileManager.h"
#include "framework/core/files/FileMap.h"
#include "framework/core/files/LocalCache.h"
#include "framework/core/files/LocalCacheHelper.h"
#include "framework/core/files/PassPhrases.h"
#include "framework/core/files/PathManager.h"
#include "framework/core/files/UserConfig.h"
#include "framework/core/settings/QelBuildSettings.h"
#include "platform/data/Files.h"
#include "platform/data/Paths.h"
#include "platform/device/DeviceInfo.h"
#include "platform/scene/World.h"
#include "tests/framework/FloorsAbove.h"
#include "tests/platform/StepUntil.h"

#include <filesystem>

#include <unistd.h>

using namespace game;
using FileIOExtension::EReturn;
namespace Files = platform::Files;

namespace
{
// Each test has a device of its own.
class LocalFilesTest : public testing::Test
{
protected:
    // Tells the settings who is playing: tests change its userId to switch players.
    FloorsAbove above;
    LocalFilesTest()
    {
        // The test's name and the process id together give a folder that neither another test nor
        // a parallel run uses.
        const auto* test = testing::UnitTest::GetInstance()->current_test_info();
        _home = testing::TempDir() + "core_" + std::to_string(getpid()) + "_" + test->name();
        // An earlier process with the same id may have left its folder here, and old files would
        // change what the tests find.
        std::filesystem::remove_all(_home);
        platform::Paths::SetHome(_home);
    }
    ~LocalFilesTest() override
    {
        platform::Paths::SetHome("");
        const auto isRemoved = [this]
        {
            std::error_code error;
            // The form with an error code reports a failure instead of throwing, since an
            // exception leaving a destructor would end the whole run. StepUntil then tries again.
            std::filesystem::remove_all(_home, error);
            return !error;
        };
        EXPECT_TRUE(StepUntil(isRemoved, [] {})) << "a save behind may still hold the folder for a moment";
    }

    std::string InData(const std::string& name) { return PathManager::localSavePath() + "/" + name; }
    // Has to match the name UserConfig uses itself, or the files that tests prepare or delete here
    // would not be the ones it reads.
    std::string UserConfigPath() { return InData(MD5::Encrypt("UserConfigSet") + ".dat"); }

private:
    std::string _home;
};

struct Friend
{
    std::string name;
    int level = 0;
    JSON_FIELDS(name, level)
};

TEST_F(LocalFilesTest, FileMapKeepsTypesApart)
{
    // The type is part of the address: one key holds an int, a text and a 64-bit number at the
    // same time, and setting or removing one leaves the others alone. A literal is stored as
    // std::string.
    FileMap map;
    map.Set("key", 5);
    map.Set("key", "text");
    map.Set("key", int64_t(6'000'000'000));
    EXPECT_EQ(map.Get<int>("key"), 5);
    EXPECT_EQ(map.Get<std::string>("key"), "text");
    EXPECT_EQ(map.Get<int64_t>("key"), 6'000'000'000);
    // No bool was set under this key, so the type's empty value comes back. A type without any
    // entry has no dictionary either.
    EXPECT_FALSE(map.Get<bool>("key"));
    EXPECT_FALSE(map.GetDictionary<double>());
    map.Set("half", 0.1);
    EXPECT_EQ(map.GetDictionary<double>()->at("half"), 0.1);
    map.Remove<int>("key");
    EXPECT_FALSE(map.Has<int>("key"));
    EXPECT_TRUE(map.Has<std::string>("key"));
}

TEST_F(LocalFilesTest, ObjectsComeBackOnlyAsWhatTheyWere)
{
    const std::string path = InData("folder/friends.dat");
    const std::map<std::string, Friend> friends{{"7", {"한나", 12}}, {"8", {"", 1}}};
    // Once in the open and once encrypted; the same rules must hold for both.
    for (const char* passPhrase : {"", "clay pots"})
    {
        EXPECT_EQ(FileIOExtension::SaveAsFile(friends, path, passPhrase), EReturn::SUCCESS);
        const auto loaded = FileIOExtension::LoadFromFile<std::map<std::string, Friend>>(path, passPhrase);
        ASSERT_TRUE(loaded);
        EXPECT_EQ(loaded->at("7").name, "한나");
        EXPECT_EQ(loaded->at("8").level, 1);
        EXPECT_FALSE(FileIOExtension::LoadFromFile<FileMap>(path, passPhrase)) << "another type";
        // A phrase that does not fit is refused in both rounds, even for the file that was saved
        // without one.
        EXPECT_FALSE((FileIOExtension::LoadFromFile<std::map<std::string, Friend>>(path, "other")));
    }
    // The last round left the encrypted file, which is made of whole 16-byte AES blocks.
    EXPECT_EQ(Files::Read(path)->size() % 16, 0u);
    EXPECT_FALSE((FileIOExtension::LoadFromFile<std::map<std::string, Friend>>(path))) << "locked";
}

TEST_F(LocalFilesTest, DamagedFilesReadAsNone)
{
    const std::string path = InData("text.dat");
    for (const char* passPhrase : {"", "clay pots"})
    {
        FileIOExtension::SaveAsFile(std::string(100, 'x'), path, passPhrase);
        const std::string whole = *Files::Read(path);
        // Cutting 16 bytes off an encrypted file leaves whole blocks, so a check of the block size
        // alone would let it through. The other lengths leave nothing, a stump, a single block and
        // a file one byte short.
        for (size_t length : {size_t(0), size_t(3), size_t(16), whole.size() - 16, whole.size() - 1})
        {
            Files::Write(path, whole.substr(0, length));
            EXPECT_FALSE(FileIOExtension::LoadFromFile<std::string>(path, passPhrase)) << length;
        }
        std::string changed = whole;
        // One flipped bit keeps the length right, so the load has to notice the changed content,
        // also in the file without a pass phrase.
        changed[50] ^= 1;
        Files::Write(path, changed);
        EXPECT_FALSE(FileIOExtension::LoadFromFile<std::string>(path, passPhrase));
    }
}

TEST_F(LocalFilesTest, SavingTellsWhatFailed)
{
    // A typed null pointer, so the call still knows what it would save. It must give up before
    // creating the folder.
    const FileMap* none = nullptr;
    EXPECT_EQ(FileIOExtension::SaveAsFile(none, InData("folder/none.dat")), EReturn::NO_OBJECT);
    EXPECT_FALSE(Files::Exists(InData("folder")));

    // A file stands where the path needs a folder. The save must report that and leave the old
    // content untouched.
    Files::Write(InData("file"), "old");
    EXPECT_EQ(FileIOExtension::SaveAsFile(FileMap(), InData("file/below.dat")), EReturn::WRITING_ERROR);
    EXPECT_EQ(Files::Read(InData("file")), "old");
    EXPECT_FALSE(FileIOExtension::RemoveFile(InData("missing")));
    EXPECT_TRUE(FileIOExtension::RemoveFile(InData("file")));
}

TEST_F(LocalFilesTest, FoldersAreNotDeletedAsFiles)
{
    // The folder has something in it, so a delete that went through would show. DeleteFile returns
    // nothing here, hence the look at the file afterwards.
    Files::Write(InData("folder/file"), "kept");
    FileIOExtension::DeleteFile(InData("folder"));
    EXPECT_FALSE(FileIOExtension::RemoveFile(InData("folder")));
    EXPECT_TRUE(Files::Exists(InData("folder/file")));
}

TEST_F(LocalFilesTest, AwaitableFormsShareTheFiles)
{
    platform::World world;
    const std::string path = InData("async.dat");
    auto saving = FileIOExtension::SaveAsFileAsync(std::string("later"), path, "key");
    // The awaitable only moves on while the world steps, so the loop drives it; Result is read
    // once it is done.
    while (!saving.IsDone())
        world.Step();
    EXPECT_EQ(saving.Result(), EReturn::SUCCESS);
    EXPECT_EQ(FileIOExtension::LoadFromFile<std::string>(path, "key"), "later");

    auto loading = FileIOExtension::LoadFromFileAsync<std::string>(path, "key");
    while (!loading.IsDone())
        world.Step();
    EXPECT_EQ(loading.Result(), "later");
}

TEST_F(LocalFilesTest, BackgroundSavesEndInAWholeFile)
{
    const std::string path = InData("behind.dat");
    // A million letters make it likely that this save is still running when the second one is
    // asked for. Either outcome of the second is accepted; what counts is that a whole file can be
    // read in the end.
    FileIOExtension::AsyncSaveAsFile(std::string(1'000'000, 'a'), path);
    FileIOExtension::AsyncSaveAsFile(std::string("refused, or written after the first"), path);
    std::optional<std::string> loaded;
    // May run in the middle of a save. A missing file counts as nothing yet, and the loop in
    // StepUntil tries again.
    const auto load = [&]
    { loaded = Files::Exists(path) ? FileIOExtension::LoadFromFile<std::string>(path) : std::nullopt; };
    EXPECT_TRUE(StepUntil([&] { return loaded.has_value(); }, load));
    const auto saveAgain = [&]
    {
        // A refused save is gone, so asking once could wait forever for a text that nobody writes.
        // Asking in every round gets it through when the earlier save is over.
        FileIOExtension::AsyncSaveAsFile(std::string("third"),
                                         path); // Refused until the one before has ended.
        load();
    };
    EXPECT_TRUE(StepUntil([&] { return loaded == "third"; }, saveAgain));
}

TEST_F(LocalFilesTest, PassPhrasesAreTheBuildsOrTheDevicesSecret)
{
    // Without an entry in the build settings the phrase is a secret of 32 characters. The first
    // request makes it and keeps it in device.secret, so later requests get the same one.
    const std::string secret = PassPhrases::Of("user_config");
    EXPECT_EQ(secret.size(), 32u);
    EXPECT_EQ(PassPhrases::Of("user_config"), secret);
    const auto access = std::filesystem::status(InData("device.secret")).permissions();
    // Only the owner may read or write the secret, because it opens the encrypted files.
    EXPECT_EQ(access, std::filesystem::perms::owner_read | std::filesystem::perms::owner_write);

    QelBuildSettings::Instance().passPhrases["user_config"] = "FROM_THE_BUILD";
    EXPECT_EQ(PassPhrases::Of("user_config"), "FROM_THE_BUILD");
    // An entry in the build counts for its own name alone; other names still share the device's
    // secret.
    EXPECT_EQ(PassPhrases::Of("local_cache"), secret);
}

TEST_F(LocalFilesTest, SettingsStartWithTheirDefaultsAndLast)
{
    // Has to be set before Init, which derives the LOW_MEMORY default from it.
    platform::DeviceInfo::Current().graphicsMemoryMb = 512;
    UserConfig config;
    config.SetKey(UserConfig::MUSIC, false);
    // MUSIC is on by default, so false here means that neither the value nor the default is
    // available yet.
    EXPECT_FALSE(config.GetKey(UserConfig::MUSIC)) << "nothing before Init";
    config.Init();
    EXPECT_TRUE(config.GetKey(UserConfig::MUSIC));
    EXPECT_TRUE(config.GetKey<bool>("LOW_MEMORY"));
    std::string text = "old";
    EXPECT_TRUE(config.TryGetValue(UserConfig::LANGUAGE, text));
    EXPECT_FALSE(config.TryGetValue(UserConfig::USER_ID, text));
    config.SetKey<int>("FAIL_COUNT", 3);
    config.SetKey(UserConfig::MUSIC, false);
    // The value 3 is not converted to true: under this key there is no bool, only an int.
    EXPECT_FALSE(config.GetKey<bool>("FAIL_COUNT")) << "stored as a number";

    // No save was called above, so finding the values here shows that SetKey writes to the disk by
    // itself.
    UserConfig nextRun;
    nextRun.Init();
    EXPECT_EQ(nextRun.GetKey<int>("FAIL_COUNT"), 3);
    EXPECT_FALSE(nextRun.GetKey(UserConfig::MUSIC));

    Files::Remove(UserConfigPath());
    // A second Init without a file must not throw away what is already in memory.
    nextRun.Init();
    EXPECT_EQ(nextRun.GetKey<int>("FAIL_COUNT"), 3) << "kept in memory";
}

TEST_F(LocalFilesTest, AnotherPlayerHasTheDefaultSettingsAndFactsOfHisOwn)
{
    UserConfig config;
    config.Init();
    const auto signIn = [&](const char* player)
    {
        // The id has to change before Reset, which loads the values of whoever is playing at that
        // moment.
        above.userId = player;
        config.Reset();
    };
    signIn("first");
    config.SetKey(UserConfig::EFFECTS, false);
    config.SetKey<int>("FAIL_COUNT", 3);
    LocalCacheHelper::SetKey("STAGE_CLEAR_INFO", "{}");

    signIn("second");
    // The first player switched effects off and counted 3 failures; the second must see the
    // defaults, and the stage facts are kept apart in the same way.
    EXPECT_TRUE(config.GetKey(UserConfig::EFFECTS));
    EXPECT_EQ(config.GetKey<int>("FAIL_COUNT"), 0);
    EXPECT_EQ(config.GetKey(UserConfig::USER_ID), "second");
    EXPECT_EQ(LocalCacheHelper::GetKey<std::string>("STAGE_CLEAR_INFO"), "");

    signIn("first");
    // Switching away did not delete anything, so the first player finds the old count again.
    EXPECT_EQ(config.GetKey<int>("FAIL_COUNT"), 3);
    EXPECT_EQ(LocalCacheHelper::GetKey<std::string>("STAGE_CLEAR_INFO"), "{}");
}

TEST_F(LocalFilesTest, FactsWithoutAPlayersIdAreThoseOfWhoPlayedLast)
{
    // A file whose values carry no mark of a player. The USER_ID stored with them tells whose they
    // are.
    FileMap earlier;
    earlier.Set("USER_ID", "first");
    earlier.Set("FAIL_COUNT", 3);
    FileIOExtension::SaveAsFile(earlier, UserConfigPath(), PassPhrases::Of("user_config"));
    UserConfig config;
    config.Init();
    // The order matters: "second" signs in first and must neither receive the 3 nor take it away
    // from "first", who comes after.
    for (const auto& [player, count] : {std::pair("second", 0), {"first", 3}})
    {
        above.userId = player;
        config.Reset();
        EXPECT_EQ(config.GetKey<int>("FAIL_COUNT"), count) << player;
    }
    config.SetKey<int>("FAIL_COUNT", 4);
    UserConfig nextRun;
    nextRun.Init();
    // The unmarked 3 was in the file first, but the newer value under the player's own id has to
    // win.
    EXPECT_EQ(nextRun.GetKey<int>("FAIL_COUNT"), 4);
}

TEST_F(LocalFilesTest, ASettingThatIsNewToAnOldFileHasItsDefaultUntilEachPlayerSetsIt)
{
    constexpr Setting<bool> VIBRATION{"VIBRATION", true};
    constexpr Setting<std::string> NICKNAME{"NICKNAME", "friend"};
    // Owner::DEVICE makes this value common to all players, while the two settings above belong to
    // one player each.
    constexpr Setting<int> BRIGHTNESS{"BRIGHTNESS", 80, Owner::DEVICE};
    FileMap earlier;
    earlier.Set("USER_ID", "first");
    // The stored key of UserConfig::MUSIC, as the first check below shows. EFFECTS is left out and
    // must fall back to its default.
    earlier.Set("BGM", false);
    FileIOExtension::SaveAsFile(earlier, UserConfigPath(), PassPhrases::Of("user_config"));
    UserConfig config;
    config.Init();
    above.userId = "first";
    EXPECT_FALSE(config.GetKey(UserConfig::MUSIC));
    EXPECT_TRUE(config.GetKey(UserConfig::EFFECTS)) << "missing in the file";
    EXPECT_TRUE(config.GetKey(VIBRATION));
    EXPECT_EQ(config.GetKey(NICKNAME), "friend");
    bool isOn = false;
    // Returns false because nobody has set it, yet fills the variable with the default.
    EXPECT_FALSE(config.TryGetValue(VIBRATION, isOn));
    EXPECT_TRUE(isOn);

    config.SetKey(VIBRATION, false);
    config.SetKey(BRIGHTNESS, 50);
    UserConfig nextRun;
    nextRun.Init();
    // Only "first" switched vibration off, so "second" still gets true. The brightness of 50
    // belongs to the device and is the same for both.
    for (const auto& [player, vibrates] : {std::pair("second", true), {"first", false}})
    {
        above.userId = player;
        nextRun.Reset();
        EXPECT_EQ(nextRun.GetKey(VIBRATION), vibrates) << player;
        EXPECT_EQ(nextRun.GetKey(BRIGHTNESS), 50) << player;
    }
    nextRun.RemoveKey(VIBRATION);
    // With the player's false removed, the default true shows again.
    EXPECT_TRUE(nextRun.GetKey(VIBRATION));
}

TEST_F(LocalFilesTest, SettingsUnderAnotherLockStartAnew)
{
    UserConfig config;
    config.Init();
    config.SetKey(UserConfig::EFFECTS, false);
    // The file was locked with the device's secret and cannot be opened with this phrase. The next
    // run must then start with defaults instead of failing.
    QelBuildSettings::Instance().passPhrases["user_config"] = "NEW_LOCK";
    UserConfig nextRun;
    nextRun.Init();
    EXPECT_TRUE(nextRun.GetKey(UserConfig::EFFECTS));
}

TEST_F(LocalFilesTest, SettingsWorkInMemoryWhereTheSecretCannotBeRead)
{
    UserConfig config;
    config.Init();
    config.SetKey<int>("FAIL_COUNT", 3);
    // Kept to be put back later, since the settings file opens with this secret alone.
    const std::string secret = *Files::Read(InData("device.secret"));
    Files::Remove(InData("device.secret"));
    // A folder in the secret's place can be neither read nor overwritten as a file, so no pass
    // phrase can be had.
    Files::MakeFolder(InData("device.secret"));
    UserConfig broken;
    broken.Init();
    broken.SetKey<int>("FAIL_COUNT", 4);
    EXPECT_EQ(broken.GetKey<int>("FAIL_COUNT"), 4);

    Files::Remove(InData("device.secret"));
    // With the same secret back, the settings saved before the trouble can be unlocked again. The
    // 4 set meanwhile must not have reached them.
    Files::Write(InData("device.secret"), secret);
    config.Init();
    EXPECT_EQ(config.GetKey<int>("FAIL_COUNT"), 3) << "the file was left as it was";
}

TEST_F(LocalFilesTest, FirstSetKeepsWhatTheFileHolds)
{
    FileMap earlier;
    earlier.Set("STAGE_CLEAR_INFO", "{\"stage\":\"3\"}");
    // The number is the hash of "StageClearData", which CommonTest.cpp pins.
    const std::string path = InData("S-1730615047.dat");
    FileIOExtension::SaveAsFile(earlier, path, PassPhrases::Of("local_cache"));

    LocalCacheHelper::Store() = FileMapStore("S-1730615047.dat", "local_cache"); // The state after a start.
    // Nothing has been loaded at this point. If the set did not read the file first, saving would
    // replace its contents with this one key.
    LocalCacheHelper::SetKey("TOP_LEAGUE_MAP_INFO", "{}");
    EXPECT_TRUE(LocalCacheHelper::LoadDataFromFile());
    EXPECT_EQ(LocalCacheHelper::GetKey<std::string>("STAGE_CLEAR_INFO"), "{\"stage\":\"3\"}");
    LocalCacheHelper::RemoveKey<std::string>("STAGE_CLEAR_INFO");
    std::string text;
    EXPECT_FALSE(LocalCacheHelper::TryGetValue("STAGE_CLEAR_INFO", text));
}

TEST_F(LocalFilesTest, WhatTheDiskDoesNotTakeStaysInMemoryAndIsSavedAtTheNextChance)
{
    // Uses a store of its own, so it sees the disk and not what the tested store holds in memory.
    const auto readAnew = []
    {
        FileMapStore nextRun("store.dat", "local_cache");
        nextRun.Load();
        return nextRun.Map().Get<int>("STAGE");
    };
    FileMapStore store("store.dat", "local_cache");
    store.Load();
    store.Map().Set("STAGE", 7);
    store.Save();
    const std::string path = InData("store.dat");
    const std::string old = *Files::Read(path);
    // First a changed value, then a removal: 0 stands for no entry, which Get reports as 0. Both
    // have to survive a failed save.
    for (const int stage : {8, 0})
    {
        // A removal leaves nothing in the map to save, so the store has to remember that it is
        // still owed to the disk.
        stage ? store.Map().Set("STAGE", stage) : store.Map().Remove<int>("STAGE");
        Files::Remove(path);
        Files::MakeFolder(path); // No file can take its place.
        store.Save();
        EXPECT_TRUE(store.Load());
        Files::Remove(path);
        // Brings back the file with 7, older than the memory. The next check confirms that the
        // change has not reached the disk.
        Files::Write(path, old);
        EXPECT_EQ(readAnew(), 7);

        // Now the disk is free. Load must not take over the old 7; it keeps the value in memory
        // and writes it out.
        EXPECT_TRUE(store.Load());
        EXPECT_EQ(store.Map().Get<int>("STAGE"), stage);
        EXPECT_EQ(readAnew(), stage);
    }
}

TEST_F(LocalFilesTest, CacheNamesCarryAppAndDeployLevel)
{
    LocalCache cache;
    EXPECT_FALSE(cache.App.Has("key"));
    cache.Init("app", EPlatformType::Editor, EDeploy::DEV);
    EXPECT_EQ(cache.App.GetFullKey("locale_cur_code"), "locale_cur_code_app_DEV");
    EXPECT_EQ(cache.App.GetFullPath("qel_act_mgnol"), InData("qel_act_mgnol_app_DEV"));
    // The part for the player needs both Init and an id that is not empty, because the id is the
    // last piece of its names.
    EXPECT_FALSE(cache.User.IsInited()) << "no player yet";
    cache.User.SetUserId("");
    EXPECT_FALSE(cache.User.IsInited());
    cache.User.SetUserId("u1");
    EXPECT_EQ(cache.User.GetFullKey("key"), "key_app_DEV_u1");

    cache.Init("app", EPlatformType::Android, EDeploy::SERVICE);
    // In the editor the names stay readable. On Android at the SERVICE level the same combination,
    // "key_app_SERVICE", is hashed.
    EXPECT_EQ(cache.App.GetFullKey("key"), MD5::Encrypt("key_app_SERVICE"));
    cache.Release();
    EXPECT_FALSE(cache.App.IsInited());
}

TEST_F(LocalFilesTest, CachedValuesComeBackOrTheDefault)
{
    LocalCacheApp app("App");
    // Nothing is held back for later: the value is refused, and the Init that follows does not
    // bring it in.
    app.Set("flag", true);
    app.Init("test", EPlatformType::Editor, EDeploy::DEV);
    EXPECT_FALSE(app.Has("flag")) << "refused before Init";

    const platform::DateTime date(2024, 3, 5, 10, 11, 12, 900);
    app.Set("flag", true);
    app.Set("text", "hello");
    app.Set("date", date);
    EXPECT_TRUE(app.Get("flag", false));
    EXPECT_EQ(app.Get("text", ""), "hello");
    // The 900 milliseconds are lost, since the date is stored to the second.
    EXPECT_EQ(app.Get("date", platform::DateTime()), platform::DateTime(2024, 3, 5, 10, 11, 12));
    // "hello" cannot be read as a date, so the caller's default comes back instead of an error.
    EXPECT_EQ(app.Get("text", date), date) << "no date";
    EXPECT_EQ(app.Get("missing", 7), 7);
}

TEST_F(LocalFilesTest, CachedJsonFiles)
{
    LocalCacheApp app("App");
    app.Init("test", EPlatformType::Editor, EDeploy::DEV);
    // KEEP holds on to the empty text, so the comparison below can show that it survives the round
    // trip.
    const auto json =
        platform::JsonNode::Parse(R"({"id": "한", "empty": ""})", platform::JsonNode::EmptyTexts::KEEP);
    for (bool encode : {false, true})
    {
        EXPECT_TRUE(app.SaveJson("login", json, encode));
        EXPECT_EQ(app.LoadJson("login", encode)->ToText(), json.ToText());
    }

    struct
    {
        const char* content;
        bool decode;
        // All four contents are refused, but the file is deleted only if it cannot be decoded or
        // parsed. A list and an empty file stay.
        bool stays;
    } const cases[] = {
        {"[1]", false, true}, {"", false, true}, {"{\"a\":", false, false}, {"no base64!", true, false}};
    for (const auto& [content, decode, stays] : cases)
    {
        Files::Write(app.GetFullPath("login"), content);
        EXPECT_FALSE(app.LoadJson("login", decode)) << content;
        EXPECT_EQ(Files::Exists(app.GetFullPath("login")), stays) << content;
    }
    Files::Remove(app.GetFullPath("login"));
    // Writing below the name turns it into a folder, which must read as no data.
    Files::Write(app.GetFullPath("login") + "/file", "");
    EXPECT_FALSE(app.LoadJson("login", false)) << "a folder";
    EXPECT_FALSE(app.SaveJson("", json, false));
    EXPECT_FALSE(app.RemoveFile(""));
}

TEST_F(LocalFilesTest, FileManagerReadsTextsByTheirMark)
{
    const std::string path = InData("a/b.txt");
    // The first bytes tell the encoding: EF BB BF for UTF-8, FF FE and FE FF for UTF-16 with the
    // low or the high byte first. The length of 6 is given because the bytes contain zeros, where
    // a plain literal would end. The literal is split after \xFE, or the "a" would count as
    // another hex digit.
    const std::pair<std::string, const char*> cases[] = {{"\xEF\xBB\xBFplain", "plain"},
                                                         {std::string("\xFF\xFE"
                                                                      "a\0\0\xAC",
                                                                      6),
                                                          "a가"},
                                                         {std::string("\xFE\xFF\0a\xAC\0", 6), "a가"}};
    for (const auto& [bytes, text] : cases)
    {
        // Also creates the folder "a", and writes the marks as plain bytes.
        FileManager::FileWriteAllText(path, bytes);
        EXPECT_EQ(FileManager::FileReadAllText(path), text);
    }
    EXPECT_EQ(FileManager::DirectoryGetFiles(InData("a")), std::vector{path});
    EXPECT_TRUE(FileManager::DirectoryGetFiles(InData("")).empty()) << "folders don't count";
    // A folder with something in it goes only if the second argument asks for its contents too.
    EXPECT_THROW(FileManager::DirectoryDelete(InData("a")), platform::FileError);
    FileManager::DirectoryDelete(InData("a"), true);
    EXPECT_FALSE(FileManager::DirectoryExists(InData("a")));
    EXPECT_THROW(FileManager::FileReadAllBytes(path), platform::FileError);
}
}
