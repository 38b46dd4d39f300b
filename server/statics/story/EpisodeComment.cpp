/*
 * Provides the comments under the episodes' posts, their writers' names and the next reward for a
 * reply. LoadClaimed asks the server for the last reply reward, and GetRewardIdByStage reads that
 * record from ServerModel.
 */
#include "server/statics/story/EpisodeComment.h"

#include "framework/core/text/ProjectExtensions.h"
#include "framework/core/text/QelExtensionMethod.h"
#include "server/api/Server.h"
#include "server/model/Asking.h"
#include "server/model/ServerModel.h"
#include "server/records/stages/LastReplyReward.h"
#include "server/statics/Statics.h"

namespace game::ServerStatics
{
RowList<EpisodeComment> EpisodeComment::GetEnabledAllEPiCommnet()
{
    return Statics::Instance().episode_comment.Where([](const EpisodeComment& row)
                                                     { return row.enable == 1; });
}

std::string EpisodeComment::GetProfileName(int writer)
{
    const auto who = static_cast<EProfileWriter>(writer);
    // NONE lies below this range, NOTI and LOCK above it, so they get no name from the locale
    // either.
    if (who < EProfileWriter::FOX || who > EProfileWriter::OCTOPUS)
        return "-";
    return ProjectExtensions::Locale("STORY_CHARACTER_" + std::to_string(writer));
}

void EpisodeComment::LoadClaimed(const request::Callback& heard)
{
    Ask(
        {{EServerModelUpdateEventKey::last_reply_reward}},
        [](const auto& answered) { Server::Instance().murlefeed_history(answered); }, heard);
}

// Until the server has told which ones the player has had, there is none.
int EpisodeComment::GetRewardIdByStage(int stage)
{
    const auto last = ServerModel::Instance().last_reply_reward();
    if (!last)
        return -1;
    // The last id stands for all before it: after 12, rows with ids up to 12 are passed over. Of
    // the rest, the first match in table order wins.
    const int claimed = QelExtensionMethod::ToInt(last->id());
    for (const auto& row : GetEnabledAllEPiCommnet())
        if (row->id > claimed && row->type == static_cast<int>(ECommentType::COMMENT) && row->stage <= stage)
            return row->id;
    return -1;
}
}
