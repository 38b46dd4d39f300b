/*
 * Writes play results as lines of tab-separated values to a text file. Initialize sets the path,
 * empties the file and writes a dated head line; after that WritePlayLog appends to it, called
 * directly or through PlayLogPort.
 */
#include "devtools/maptool/IGLogManager.h"

#include "framework/core/settings/EScene.h"
#include "platform/data/Format.h"
#include "platform/scene/Global.h"
#include "platform/time/PhoneTime.h"
#include "puzzle/ports/PlayLogPort.h"

#include <fstream>

namespace game
{
namespace
{
void WriteLine(const std::string& path, const std::string& line, std::ios::openmode mode)
{
    std::ofstream file;
    // By default a stream only sets flags when it fails; with this, a failed open or write throws.
    file.exceptions(std::ios::failbit | std::ios::badbit);
    file.open(path, mode);
    // The flush brings a write error out here, since the stream's destructor wouldn't throw it.
    file << line << '\n' << std::flush;
}

class MapToolLog final : public PlayLogPort
{
    void WritePlayLog(const std::array<std::string, 6>& texts) override
    {
        IGLogManager::Instance().WritePlayLog(texts);
    }
};
}
ANSWERS(PlayLogPort, MapToolLog)

IGLogManager& IGLogManager::Instance()
{
    static platform::Global<platform::Ref<IGLogManager>> instance;
    if (!*instance)
    {
        platform::Object& object = platform::Object::Create("[SINGLETON] IGLogManager");
        object.KeepOnSceneLoad();
        *instance = &object.Add<IGLogManager>();
    }
    return **instance;
}

void IGLogManager::Initialize(std::span<const std::string> arrHeader)
{
    const std::string line(29, '-');
    _logSavePath = FILE;
    // Forgets the last line, so that a header equal to it is still written to the new file.
    _oldArrData.clear();
    WriteLine(_logSavePath,
              platform::Format("{0} {1} {0}", line, platform::PhoneTime::Now().Calendar().ToText()),
              std::ios::trunc);
    if (!arrHeader.empty())
        WritePlayLog(arrHeader);
}

void IGLogManager::WritePlayLog(std::span<const std::string> arrData)
{
    if (!EScene::IsIGMTScene() || _logSavePath.empty() || std::ranges::equal(arrData, _oldArrData))
        return;
    std::string line;
    // Each value is followed by a tab, the last one too: "a" and "b" give "a\tb\t".
    for (const std::string& value : arrData)
        line += value + '\t';
    WriteLine(_logSavePath, line, std::ios::app);
    // Remembered only after the write, so data whose write threw isn't taken for a repeat next
    // time.
    _oldArrData.assign(arrData.begin(), arrData.end());
}
}
