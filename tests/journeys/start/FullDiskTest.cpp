/*
 * Simulates a full disk by putting its own write in place of the system's for the whole program.
 * While a Room exists, writes to files below its folder are counted down, and once they are used
 * up they fail with ENOSPC; other files are not affected. The tests start or use the app within
 * such a Room, then let it go and check that nothing was lost for good.
 */
#include "framework/core/files/UserConfig.h"
#include "platform/data/Files.h"
#include "tests/player/Journey.h"

#include <dlfcn.h>
#include <unistd.h>

#include <atomic>
#include <filesystem>

namespace
{
// The phone's disk takes so many more writes, and then it is full.
class Room
{
public:
    Room(std::string folder, int writes)
    {
        // The folder comes first: IsLeftFor, which other threads may call, looks at it only once
        // _writes is no longer NO_END.
        _folder = std::move(folder);
        _writes = writes;
    }
    // Lifts the limit at the end of the scope, even when an exception leaves it.
    ~Room() { _writes = NO_END; }

    static bool IsLeftFor(int file)
    {
        if (_writes == NO_END)
            return true;
        std::error_code error;
        const std::string path =
            std::filesystem::read_symlink("/proc/self/fd/" + std::to_string(file), error);
        // Files elsewhere do not use up the count. fetch_sub gives the value before the
        // subtraction, so with 9 the ninth write still sees 1 and passes, and the tenth sees 0 and
        // fails.
        return !path.starts_with(_folder) || _writes.fetch_sub(1) > 0;
    }

private:
    static constexpr int NO_END = INT_MAX;
    static inline std::string _folder;
    static inline std::atomic<int> _writes = NO_END;
};
}

// All of the program calls this in place of the system's.
extern "C" ssize_t write(int file, const void* bytes, size_t size)
{
    // RTLD_NEXT finds the system's write behind this one. Calling it by its plain name would only
    // come back here.
    static const auto original = reinterpret_cast<decltype(write)*>(dlsym(RTLD_NEXT, "write"));
    if (Room::IsLeftFor(file))
        return original(file, bytes, size);
    errno = ENOSPC;
    return -1;
}

namespace
{
TEST_F(Journey, AFirstStartOnAFullDiskEndsInAWordAboutSpaceAndGoesOnWhenThereIsSome)
{
    server.StartPlayersWith([](standin::Player& books) { books.SkipTo(3); });
    for (int writes = 0; writes <= 36; writes += 9) // with 36 only the download is too much
    {
        SCOPED_TRACE(writes);
        phone.Kill();
        // Without the home folder each round is a first start again.
        platform::Files::Remove(phone.Home());
        phone.Start();
        {
            const Room room(phone.Home(), writes);
            player.Tap("BTN_AgreeAll").Tap("BTN_SNSLoginAsGuest").Tap("ButtonCenter");
            player.Tap("_btnStartDownload").WaitForPopup("PopupSimple");
            EXPECT_THAT(player.Reads("TXT_contents"), testing::HasSubstr("free space"));
        }
        player.FindWayHome();
        phone.TakeComplaints();

        EXPECT_EQ(player.Restart().Reads("BTN_Stage"), "STAGE 3");
        phone.Quit();
        EXPECT_THAT(phone.TakeComplaints(), testing::IsEmpty());
    }
}

TEST_F(Journey, WhatAFullDiskRefusesIsSavedWhenHeLeavesTheApp)
{
    player.StartAsGuestAt(3).Tap("BTN_Setting");
    {
        const Room room(phone.Home(), 0);
        player.Tap("BTN_Music").Wait(1);
    }
    phone.TakeComplaints();
    player.LeaveFor(1);
    // Killed and not quit, so the setting can only have been saved when he left the app.
    phone.Kill();
    phone.Start();
    player.ReachHome();
    EXPECT_FALSE(game::UserConfig::Instance().GetKey(game::UserConfig::MUSIC));
}
}
