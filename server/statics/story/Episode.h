#pragma once

#include "platform/draw/pictures/Sprite.h"
#include "server/statics/table/StaticRow.h"

namespace platform
{
class SkeletonData;
}

namespace game::ServerStatics
{
// A stretch of stages with its own pictures and its post in the feed.
struct Episode : StaticRow<Episode>
{
    KEY_COLUMN(int, id);
    COLUMN(int, start_stage);
    COLUMN(int, end_stage);
    COLUMN(int, episode_num);
    COLUMN(std::string, episode_name);
    COLUMN(std::string, episode_img); // The folder of its art, with which the names there begin.
    COLUMN(std::string, ingame_img);
    COLUMN(std::string, content); // The key of its post's text.
    COLUMN(std::string, tag);
    COLUMN(int, enable);
    COLUMN(std::string, version); // The oldest client that can show it.

    static RowPtr<Episode> GetStaticEpisodeByStage(int stage); // Also finds an episode that isn't enabled.
    static bool IsEnableEpisode(const Episode& episode);
    static bool IsEnableEpisode(int stage);
    static RowList<Episode> GetEnabledAllEPisode();
    static RowPtr<Episode> GetMaxEpisodeIdByTopClientVersion();
    // The last enabled episode stands in for one that is missing or not enabled.
    static RowPtr<Episode> GetEpisodeByStage(int stage);
    static int GetEpisodeIDByStage(int stage); // Its `episode_num`; 0 if there is no episode.

    std::string GetPlaceName() const; // The story's pictures are named after it, as "meadow".

    // ---- Art, of the stage's episode where no row is given. None for what isn't on the device.
    static constexpr int GetEpisodeBundleIndex(int episodeId)
    {
        constexpr int EPISODES_IN_A_BUNDLE = 10;
        return episodeId / EPISODES_IN_A_BUNDLE + (episodeId % EPISODES_IN_A_BUNDLE != 0);
    }
    static platform::Texture GetEpisodeBgImage(RowPtr<Episode> episode, int stage);
    static platform::Texture GetEpisodeCharacterImage(RowPtr<Episode> episode, int stage);
    static std::shared_ptr<const platform::SkeletonData> GetEpisodeCharacterSk(RowPtr<Episode> episode,
                                                                               int stage);
    static platform::Sprite GetEpisodeIngameImage(int stage);
    static std::string GetEpisodeBundlePath(const Episode& episode);

    // ---- Whether a popup has told the player that the current stage can't be played yet
    static bool CheckComingSoon();
    static bool CheckUpdate();
    static bool NeedsUpdate(); // True if CheckUpdate would tell the player.
};
}
