/*
 * Checks on the real disk how files are written, found and removed, and how preferences are kept
 * in one of them. A save must either replace the old file wholly or leave it as it was, with no
 * remains beside it. Several tests therefore list the folder after the write. The tests of
 * preferences open the same path repeatedly, as successive runs of the program would.
 */
#include "platform/data/Files.h"
#include "platform/data/Paths.h"
#include "platform/data/Preferences.h"

#include <cstdlib>
#include <filesystem>
#include <fstream>

#include <sys/stat.h>

using namespace platform;
using namespace std::string_literals;

namespace
{
class FilesTest : public testing::Test
{
protected:
    FilesTest() { Paths::SetHome(folder); }
    ~FilesTest() override
    {
        Paths::SetHome("");
        Files::Remove(folder);
    }

    // The process's number keeps apart test programs that run at the same time. The member is
    // ready before the constructor's body passes it on as the home.
    std::string folder = testing::TempDir() + "files_test_" + std::to_string(getpid());
};

// Keeps the nine bits for reading, writing and executing. A path that can't be looked up gives 0,
// which matches no mode expected here.
mode_t ModeOf(const std::string& path)
{
    struct stat status{};
    stat(path.c_str(), &status);
    return status.st_mode & 0777;
}
}

TEST_F(FilesTest, WritesWholeFilesAndLeavesNothingBeside)
{
    const std::string path = folder + "/new/folder/file";
    EXPECT_EQ(Files::Read(path), std::nullopt);
    EXPECT_THROW(Files::ReadExisting(path), FileError);
    Files::Write(path, "first and longer");
    // Shorter than before, so a rest of the old text would show, and with a zero byte, at which
    // the contents must not end.
    Files::Write(path, "a\0b"s, Files::Access::OWNER);
    EXPECT_EQ(Files::Read(path), "a\0b"s);
    EXPECT_EQ(ModeOf(path), 0600u);
    Files::Write(path, "", Files::Access::EVERYONE, Files::Flush::LATER);
    EXPECT_EQ(Files::Read(path), "");
    EXPECT_EQ(ModeOf(path), 0644u);
    // Any temporary file left by the three writes would be listed here.
    EXPECT_EQ(Files::List(folder + "/new/folder"), std::vector{"file"s});

    EXPECT_TRUE(Files::Remove(folder + "/new"));
    EXPECT_FALSE(Files::Remove(folder + "/new"));
    EXPECT_TRUE(Files::List(folder + "/new").empty());
}

TEST_F(FilesTest, FailuresNameTheFileAndKeepTheOldOne)
{
    Files::Write(folder + "/taken/inner", "x");
    // A folder can't be replaced by a file, nor can a file serve as a folder in the next line.
    // Reading a folder throws as well, while a missing file merely gives none.
    EXPECT_THROW(Files::Write(folder + "/taken", "y"), FileError);
    EXPECT_THROW(Files::Write(folder + "/taken/inner/below", "y"), FileError);
    EXPECT_THROW(Files::Read(folder + "/taken"), FileError);
    EXPECT_EQ(Files::List(folder), std::vector{"taken"s});
    EXPECT_EQ(Files::Read(folder + "/taken/inner"), "x");
}

TEST_F(FilesTest, ResourcesAreFoundInAnyLetterCase)
{
    // The variable holds for the whole process, so it is put back at the end for the tests that
    // read the real resources.
    const std::string before = Paths::Resources();
    setenv("RESOURCES", (folder + "/packed").c_str(), 1);
    Files::Write(folder + "/packed/Prefab/UI/Popup.xml", "popup");
    Files::Write(folder + "/secret", "secret");
    EXPECT_EQ(Paths::ReadResource("Prefab/UI/Popup.xml"), "popup");
    EXPECT_EQ(Paths::ReadResource("prefab/ui/POPUP.xml"), "popup");
    // The secret does exist beside the resources, so it is refused for lying outside of them. The
    // others are a folder, a name without its ending, a path below a file, and no name.
    for (const char* path : {"Prefab/UI", "Prefab/UI/Popup", "Prefab/UI/Popup.xml/x", "../secret", ""})
        EXPECT_EQ(Paths::FindResource(path), std::nullopt) << path;
    EXPECT_THROW(Paths::ReadResource("nothing"), FileError);
    setenv("RESOURCES", "packed", 1); // A path from the folder where the program was started.
    EXPECT_EQ(Paths::Resources(), std::filesystem::current_path().native() + "/packed");
    setenv("RESOURCES", before.c_str(), 1);
}

TEST_F(FilesTest, ClearsAwayWhatKilledSavesLeft)
{
    const std::string saves = folder + "/killed/";
    Files::MakeFolder(saves);
    for (const char* name : {"old.saving-a1B2c3", "running.saving-a1B2c3", "kept.backup"})
        std::ofstream(saves + name) << "half";
    // Two files are made an hour old, and the third keeps the present time, like that of a save
    // still under way.
    const auto anHourAgo = std::filesystem::file_time_type::clock::now() - std::chrono::hours(1);
    for (const char* name : {"old.saving-a1B2c3", "kept.backup"})
        std::filesystem::last_write_time(saves + name, anHourAgo);
    // Writing into the folder is what clears it. A file goes if it has both the name of an
    // unfinished save and the age: the backup lacks the first, the running save the second.
    Files::Write(saves + "new", "whole");
    EXPECT_EQ(Files::List(saves), (std::vector{"kept.backup"s, "new"s, "running.saving-a1B2c3"s}));
}

TEST_F(FilesTest, PreferencesOutliveTheProgram)
{
    const std::string path = Paths::PersistentData() + "/preferences.json";
    {
        Preferences preferences(path);
        EXPECT_EQ(preferences.Int("level", 3), 3);
        preferences.Set("level", 5);
        preferences.Set("volume", 0.7f);
        preferences.Set("name", "몽 \"이\"");
        preferences.Set("nothing", "");
        preferences.Set("gone", 1);
        preferences.Delete("gone");
        preferences.Save();
        preferences.Set("level", 6); // not saved
    }
    // The first object is gone by now, so these values come from the file. The level is 5, which
    // shows that the end of an object doesn't save either.
    Preferences preferences(path);
    EXPECT_EQ(preferences.Int("level"), 5);
    EXPECT_EQ(preferences.Float("volume"), 0.7f);
    EXPECT_EQ(preferences.Text("name"), "몽 \"이\"");
    EXPECT_TRUE(preferences.Has("nothing"));
    EXPECT_FALSE(preferences.Has("gone"));

    preferences.DeleteAll();
    preferences.Save();
    EXPECT_FALSE(Preferences(path).Has("level"));

    Files::Write(path, "{ broken");
    EXPECT_EQ(Preferences(path).Text("name", "none"), "none");
    // The unreadable file is put aside and not lost when the preferences start with nothing.
    EXPECT_EQ(Files::Read(path + ".old"), "{ broken");
}

TEST_F(FilesTest, PreferencesThatCannotBeOpenedStartAnew)
{
    const std::string path = Paths::PersistentData() + "/preferences.json";
    // Puts a folder where the file belongs, with something in it that must survive being moved
    // aside.
    Files::Write(path + "/somebody's", "own");
    {
        Preferences preferences(path);
        EXPECT_EQ(preferences.Int("level", 3), 3);
        preferences.Set("level", 5);
        preferences.Save();
    }
    EXPECT_EQ(Preferences(path).Int("level"), 5);
    EXPECT_EQ(Files::Read(path + ".old/somebody's"), "own");
}

TEST_F(FilesTest, PreferencesWaitForADiskThatTakesThem)
{
    const std::string path = Paths::PersistentData() + "/preferences.json";
    Preferences preferences(path);
    preferences.Set("level", 5);
    // The folder appears only after the preferences were opened, so it is the save that fails on
    // it.
    Files::MakeFolder(path);
    preferences.Save();
    Files::Remove(path);
    // Nothing was set since the failed save, yet this one must write: the failure may neither
    // throw nor count the values as saved.
    preferences.Save();
    EXPECT_EQ(Preferences(path).Int("level"), 5);
}
