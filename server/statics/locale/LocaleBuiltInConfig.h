#pragma once

#include <string>
#include <string_view>

namespace game
{
enum class ELocaleBuiltInStyle
{
    Resources,       // Read at once, by their resource path.
    StreamingAssets, // Fetched, by their address.
};

// Where the packaged texts lie.
struct LocaleBuiltInConfig
{
    ELocaleBuiltInStyle Style = ELocaleBuiltInStyle::Resources;
    // In the editor, a download also replaces the packaged file.
    bool AutoSave = false;
    // Both end with a slash.
    std::string LoadPath; // An address if they are streaming assets.
    std::string SavePath;

    // The path may be whole, or lie below the folder of that style.
    void SetConfig(ELocaleBuiltInStyle style, std::string_view path, bool autoSave);
};
}
