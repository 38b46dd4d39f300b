/*
 * Writes log lines to a text file in the player's data directory. Initialize empties it and writes
 * the heading through the same Write as later messages, and one lock keeps threads from mixing
 * their lines.
 */
#include "devtools/QELFileLog.h"

#include "platform/data/Files.h"
#include "platform/data/Paths.h"
#include "platform/time/PhoneTime.h"

#include <fstream>
#include <mutex>

namespace game
{
namespace
{
constexpr std::string_view PRODUCT_NAME = "Game";

std::mutex fileLock;
}

std::string QELFileLog::GetLogFilePath(std::string_view name)
{
    return platform::Format("{0}/{1}.log", platform::Paths::PersistentData(), name);
}

std::string QELFileLog::FilePath()
{
    return GetLogFilePath(PRODUCT_NAME);
}

void QELFileLog::Initialize()
{
    {
        // The lock must be released before Log, which takes it again in Write: this mutex can't be
        // locked twice by one thread.
        const std::lock_guard lock(fileLock);
        platform::Files::Write(FilePath(), "");
    }
    Log("\n> {0}\n{1}\n\n", PRODUCT_NAME, platform::PhoneTime::Now().Calendar().ToText());
}

// The file is opened for each line, so that all of them are there after a crash.
void QELFileLog::Write(std::string_view kind, std::string_view message)
{
    const std::lock_guard lock(fileLock);
    std::ofstream(FilePath(), std::ios::app) << kind << " : " << message << '\n';
}
}
