#pragma once

#include "server/api/calls/Arguments.h"
#include "server/statics/table/StaticRow.h"

namespace game::ServerStatics
{
// A line under an episode's post in the feed.
struct EpisodeComment : StaticRow<EpisodeComment>
{
    KEY_COLUMN(int, id);
    COLUMN(int, type); // An ECommentType.
    COLUMN(int, episode_num);
    COLUMN(int, writer);            // An EProfileWriter.
    COLUMN(std::string, main_text); // A locale key.
    COLUMN(int, enable);            // Shown only if 1.
    COLUMN(int, stage);             // The stage that rewards a reply to it.

    enum class ECommentType
    {
        TITLE = 1,
        COMMENT,
    };
    enum class EProfileWriter
    {
        NONE,
        FOX,
        CHICK,
        WHALE,
        RABBIT,
        CRAB,
        FROG,
        OCTOPUS,
        NOTI = 999,
        LOCK,
    };

    static RowList<EpisodeComment> GetEnabledAllEPiCommnet();
    static std::string GetProfileName(int writer); // Gives "-" for a writer who is none of the seven.
    // Asks which rewards he has had.
    static void LoadClaimed(const request::Callback& heard = {});
    // The first comment up to that stage whose reward is still to be had, else -1.
    static int GetRewardIdByStage(int stage);
};
}
