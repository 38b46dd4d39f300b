/*
 * Spoils the files that the game keeps in its home folder and expects the next start to get
 * through all the same. FilesOfTheGame lists them, and each damage is done to all of them while
 * the app is not running. The first start afterwards may complain but has to bring the same player
 * home, and the one after that has to find nothing left to complain about.
 */
#include "platform/data/Files.h"
#include "tests/player/Journey.h"

#include <filesystem>

namespace
{
using Damage = void (*)(std::string& bytes);

void Empty(std::string& bytes)
{
    bytes.clear();
}

void CutOff(std::string& bytes)
{
    bytes.resize(bytes.size() / 2);
}

void Garble(std::string& bytes)
{
    // The first half stays as it was and the size does not change. Of 100 bytes, for example,
    // those at 50, 57 and so on up to 99 are altered, eight in all.
    for (size_t i = bytes.size() / 2; i < bytes.size(); i += 7)
        bytes[i] ^= 0x11;
}

// Tables, texts, model, login, settings, word lists and bundles; not what belongs to the phone itself.
std::vector<std::string> FilesOfTheGame(const std::string& home)
{
    std::vector<std::string> files;
    for (const auto& entry : std::filesystem::recursive_directory_iterator(home + "/data"))
    {
        // Only the folder directly above a file counts here, not those further up.
        const std::filesystem::path folder = entry.path().parent_path().filename();
        if (entry.is_regular_file() && folder != "phone" && folder != "reports" &&
            entry.path().filename() != "device_id")
            files.push_back(entry.path());
    }
    return files;
}

TEST_F(Journey, AStartWithDamagedFilesGoesThroughAndTheNextFindsThemMended)
{
    player.StartAsGuestAt(3).Restart();
    const int64_t id = Books().id;
    for (const char* line : {"S-1730615047.dat", "QelEncrypt"}) // that file stays until a stage is cleared
        phone.Expect(line);
    for (const Damage damage : {Empty, CutOff, Garble})
    {
        phone.Quit();
        const std::vector<std::string> files = FilesOfTheGame(phone.Home());
        // Makes sure that the list holds the game's tables, as a loop over too few files would
        // pass without testing much.
        ASSERT_THAT(files, testing::Contains(testing::HasSubstr("/STS/")));
        for (const std::string& file : files)
        {
            std::string bytes = platform::Files::Read(file).value();
            damage(bytes);
            platform::Files::Write(file, bytes);
        }

        // The login is among the damaged files, so he signs in again, and the server must know him
        // as the same player.
        player.SignInAsGuest().ReachHome();
        EXPECT_EQ(player.Reads("BTN_Stage"), "STAGE 3");
        EXPECT_EQ(Books().id, id);
        phone.Quit();
        // Taking the complaints also clears them, so the check after the restart sees only new
        // ones.
        EXPECT_THAT(phone.TakeComplaints(), testing::Not(testing::IsEmpty()));

        player.Restart();
        EXPECT_THAT(phone.TakeComplaints(), testing::IsEmpty());
    }
}

// Somebody else's, perhaps, or a folder of that name.
TEST_F(Journey, AStartWithFilesThatCannotBeOpenedGoesThrough)
{
    player.StartAsGuestAt(3).Restart();
    phone.Quit();
    for (const std::string& file : FilesOfTheGame(phone.Home()))
    {
        // A folder in the file's place makes both reading and writing fail, unlike a file that is
        // merely missing.
        platform::Files::Remove(file);
        platform::Files::MakeFolder(file);
    }
    phone.Start();
    player.FindWayHome();
    phone.Quit();
    EXPECT_THAT(phone.TakeComplaints(), testing::Contains(testing::HasSubstr("preferences.json")));
}
}
