#include "tools/tables/Episodes.h"

#include "platform/bundle/Zip.h"
#include "platform/data/Files.h"
#include "server/statics/story/Episode.h"

#include <filesystem>
#include <set>

namespace tables
{
namespace fs = std::filesystem;
using game::ServerStatics::Episode;
using platform::JsonNode;

namespace
{
// The bare names by which the game asks for what lies in that bundle.
std::set<std::string> AssetsOf(const std::string& bundle, const JsonNode& urls, const fs::path& bundles)
{
    std::set<std::string> names;
    for (const JsonNode& row : urls.Items())
    {
        if (row["file_name"].Text() != bundle)
            continue;
        const auto contents =
            platform::Zip::Unpack(platform::Files::ReadExisting(bundles / row["path"].Text()));
        for (const auto& [path, bytes] : contents.value())
        {
            names.insert(fs::path(path).stem());
            const JsonNode atlas = path.ends_with(".json") ? JsonNode::Parse(bytes) : JsonNode();
            for (const JsonNode& sprite : atlas["sprites"].Items())
                names.insert(sprite["name"].Text());
        }
    }
    return names;
}
}

void CheckEpisodes(const TableBook& book, const std::string& bundles)
{
    const JsonNode statics = book.ToStatics();
    for (const JsonNode& episode : statics["episode"]["data"].Items())
    {
        if (episode["enable"].Int() == 0)
            continue;
        const std::string bundle =
            "episode" + std::to_string(Episode::GetEpisodeBundleIndex(episode["id"].Int()));
        const std::set<std::string> assets = AssetsOf(bundle, statics["assetbundle_url"]["data"], bundles);
        const std::string& art = episode["episode_img"].Text();
        std::string missing;
        for (const std::string& name :
             {art, art + "_background", art + "_character_SkeletonData", episode["ingame_img"].Text()})
            missing += assets.contains(name) ? "" : " " + name;
        if (!missing.empty())
            throw SheetError(book.PlaceOf("episode", episode["id"].Text()) + ": this episode is open, but " +
                             bundle + " lacks" + missing +
                             "; resources/stages/README.md tells what it needs");
    }
}
}
