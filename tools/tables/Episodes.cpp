/*
 * Walks the episodes in the order of their table and refuses the first that breaks the run of
 * stages or, if open, lacks its last stage or its pictures. CheckEpisodes carries the previous
 * episode along for FaultOfStages, then lets MissingArt compare the names an open episode needs
 * with those that AssetsOf gathers from its bundle.
 */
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
        // More than one row may name the bundle, and their contents add up. If none does, the set
        // stays empty and all art counts as missing.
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

// Empty if nothing is missing.
std::string MissingArt(const Episode& episode, const std::set<std::string>& assets)
{
    const std::string& art = episode.episode_img;
    std::string missing;
    for (const std::string& name :
         {art, art + "_background", art + "_character_SkeletonData", episode.ingame_img})
        missing += assets.contains(name) ? "" : " " + name;
    return missing;
}

// A player goes from one episode into the next, so there may be no gap between them.
std::string FaultOfStages(const Episode& episode, const Episode& before, const TableBook& book)
{
    const bool isOpen = episode.enable != 0;
    // If the one before ends at 20, this one has to begin at 21 and may end there too.
    if (episode.start_stage != before.end_stage + 1 || episode.end_stage < episode.start_stage)
        return "an episode begins with the stage after the one before, here " +
               std::to_string(before.end_stage + 1) + ", and ends behind that";
    // Once one episode is closed, none after it may be open.
    if (isOpen && before.enable == 0)
        return "this episode is open, but the one before isn't";
    if (isOpen && !book.Has("stage", std::to_string(episode.end_stage)))
        return "this episode is open, but its last stage is missing in resources/stages";
    return {};
}
}

void CheckEpisodes(const TableBook& book, const std::string& bundles)
{
    Episode before;
    before.enable = 1;
    for (const JsonNode& row : book.RowsOf("episode").Items())
    {
        Episode episode;
        episode.DecodeFromJson(row);
        const std::string place = book.PlaceOf("episode", row) + ": ";
        if (const std::string fault = FaultOfStages(episode, before, book); !fault.empty())
            throw SheetError(place + fault);
        // This comes before closed episodes are skipped, since they count in the run of stages
        // too.
        before = episode;
        if (episode.enable == 0)
            continue;
        const std::string bundle = "episode" + std::to_string(Episode::GetEpisodeBundleIndex(episode.id));
        const std::string missing =
            MissingArt(episode, AssetsOf(bundle, book.RowsOf("assetbundle_url"), bundles));
        if (!missing.empty())
            throw SheetError(place + "this episode is open, but " + bundle + " lacks" + missing +
                             "; resources/stages/README.md tells what it needs");
    }
}
}
