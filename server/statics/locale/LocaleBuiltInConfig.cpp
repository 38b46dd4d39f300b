/*
 * Works out the folders from which packaged texts are loaded and to which they are saved.
 * Resources get a load path relative to their folder, while streaming assets get one that includes
 * the root.
 */
#include "server/statics/locale/LocaleBuiltInConfig.h"

#include "framework/core/text/QELCommon.h"
#include "platform/data/Paths.h"
#include "server/statics/locale/LocaleLog.h"

namespace game
{
namespace
{
std::string FolderBelow(std::string_view root, std::string_view path)
{
    // Cuts everything up to the end of the root, then one leading slash: root "/app/res" and path
    // "/app/res/locale" give "locale/", as does plain "locale".
    if (const size_t place = path.find(root); place != path.npos)
        path.remove_prefix(place + root.size());
    if (path.starts_with('/') || path.starts_with('\\'))
        path.remove_prefix(1);
    return std::string(path) + (path.ends_with('/') || path.ends_with('\\') ? "" : "/");
}
}

void LocaleBuiltInConfig::SetConfig(ELocaleBuiltInStyle style, std::string_view path, bool autoSave)
{
    Style = style;
    AutoSave = autoSave;
    const bool isResource = style == ELocaleBuiltInStyle::Resources;
    const std::string files = platform::Paths::Resources();
    const std::string root = isResource ? files : QELCommon::streamingAssetPath();
    const std::string folder = FolderBelow(root, path);
    SavePath = files + "/" + folder;
    LoadPath = isResource ? folder : root + "/" + folder;

    LocaleLog::RegisterColor();
    LocaleLog::Verbose("SetConfig", "LoadPath: " + LoadPath, "LocaleBuiltInConfig");
}
}
