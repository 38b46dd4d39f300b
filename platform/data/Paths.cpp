/*
 * Works out where the player's data and cache lie, and finds the delivered files below the
 * resource folder. Both user folders depend on `home`: once SetHome has filled it, the environment
 * no longer counts for them. ReadResource relies on FindResource, which walks down from
 * Resources() one part of the path at a time.
 */
#include "platform/data/Paths.h"

#include "platform/data/Files.h"
#include "platform/data/Text.h"

#include <cstdlib>
#include <filesystem>

namespace platform::Paths
{
namespace
{
constexpr std::string_view GAME_FOLDER = "/match-game";

std::string home;

std::string Environment(const char* name)
{
    const char* value = std::getenv(name);
    return value ? value : "";
}

std::string UserFolder(const char* variable, std::string_view belowHome)
{
    // An unset variable and an empty one count alike. Without XDG_DATA_HOME and with
    // HOME=/home/player, the data folder is /home/player/.local/share/match-game.
    std::string folder = Environment(variable);
    if (folder.empty())
        folder = Environment("HOME").append(belowHome);
    return folder.append(GAME_FOLDER);
}
}

std::string PersistentData()
{
    return home.empty() ? UserFolder("XDG_DATA_HOME", "/.local/share") : home + "/data";
}

std::string TemporaryCache()
{
    return home.empty() ? UserFolder("XDG_CACHE_HOME", "/.cache") : home + "/cache";
}

void SetHome(std::string folder)
{
    home = std::move(folder);
    // An absolute path keeps its meaning when the working directory changes later. An empty name
    // stays empty and brings the environment's folders back.
    if (!home.empty())
        home = std::filesystem::absolute(home);
}

std::string Resources()
{
    static const std::string BESIDE_PROGRAM =
        std::filesystem::read_symlink("/proc/self/exe").parent_path() / "resources";
    const std::string folder = Environment("RESOURCES");
    return folder.empty() ? BESIDE_PROGRAM : std::filesystem::absolute(folder).native();
}

std::optional<std::string> FindResource(std::string_view path)
{
    std::string found = Resources();
    for (const auto& part : std::filesystem::path(path).relative_path())
    {
        const std::string& name = part.native();
        // No part may lead upwards, so a path can't climb out of the resource folder. A leading
        // slash is already gone through relative_path().
        if (name == "..")
            return std::nullopt;
        std::string next = found + "/" + name;
        if (!Files::Exists(next))
        {
            // The folder is listed only when the exact spelling is missing, so an exact name wins
            // over one that differs in letter case.
            const auto names = Files::List(found);
            const auto match =
                std::ranges::find_if(names, [&](const auto& other) { return EqualsNoCase(other, name); });
            if (match == names.end())
                return std::nullopt;
            next = found + "/" + *match;
        }
        found = std::move(next);
    }
    return std::filesystem::is_regular_file(found) ? std::optional(found) : std::nullopt;
}

std::string ReadResource(std::string_view path)
{
    const std::optional<std::string> found = FindResource(path);
    if (!found)
        throw FileError("No resource " + std::string(path) + " in " + Resources());
    return Files::ReadExisting(*found);
}
}
