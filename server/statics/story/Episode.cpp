/*
 * Finds the episode that a stage belongs to and decides whether this client may show it.
 * GetStaticEpisodeByStage gives the plain row, and GetEpisodeByStage puts the enabled episode with
 * the highest id in its place if that row can't be shown. The popup checks work on the plain row
 * of the current stage instead, since a substitute would hide that the stage is missing or needs a
 * newer client.
 */
#include "server/statics/story/Episode.h"

#include "framework/core/log/SDebug.h"
#include "framework/core/text/QELCommon.h"
#include "framework/core/text/StringHelper.h"
#include "server/model/ServerModel.h"
#include "server/statics/Statics.h"
#include "server/statics/ports/RunningEventsPort.h"
#include "server/statics/ports/UpdatePopupPort.h"

namespace game::ServerStatics
{
namespace
{
bool IsClientTooOld(const Episode& episode)
{
    return QELCommon::CheckVersion(QELCommon::CLIENT_VERSION(), episode.version) < 0;
}

// Here `enable` must be exactly 1, while IsEnableEpisode takes anything but 0: a row with 2 never
// leads to the offer of an update.
bool IsWaitingForUpdate(const RowPtr<Episode>& episode)
{
    return episode && episode->enable == 1 && IsClientTooOld(*episode);
}

RowPtr<Episode> CurrentEpisode()
{
    return Episode::GetStaticEpisodeByStage(ServerModel::Instance().currentStage());
}
}

RowPtr<Episode> Episode::GetStaticEpisodeByStage(int stage)
{
    // Stages below 1 are treated as stage 1, so 0 finds the first stage's episode.
    stage = std::max(stage, 1);
    return Statics::Instance().episode.First([&](const Episode& row)
                                             { return row.start_stage <= stage && stage <= row.end_stage; });
}

bool Episode::IsEnableEpisode(const Episode& episode)
{
    return episode.enable != 0 && !IsClientTooOld(episode);
}

bool Episode::IsEnableEpisode(int stage)
{
    const auto episode = GetStaticEpisodeByStage(stage);
    return episode && IsEnableEpisode(*episode);
}

RowList<Episode> Episode::GetEnabledAllEPisode()
{
    return Statics::Instance().episode.Where([](const Episode& row) { return IsEnableEpisode(row); });
}

RowPtr<Episode> Episode::GetMaxEpisodeIdByTopClientVersion()
{
    // std::ranges::max must not get an empty range, so row 0 is looked up when nothing is enabled.
    // Callers still have to expect null.
    const RowList<Episode> enabled = GetEnabledAllEPisode();
    return enabled.empty() ? Statics::Instance().episode.Find(0)
                           : std::ranges::max(enabled, {}, &Episode::id);
}

RowPtr<Episode> Episode::GetEpisodeByStage(int stage)
{
    const auto episode = GetStaticEpisodeByStage(stage);
    return episode && IsEnableEpisode(*episode) ? episode : GetMaxEpisodeIdByTopClientVersion();
}

int Episode::GetEpisodeIDByStage(int stage)
{
    const auto episode = GetEpisodeByStage(stage);
    return episode ? episode->episode_num : 0;
}

std::string Episode::GetPlaceName() const
{
    // "ep_meadow" gives "meadow"; a name without an underscore gives an empty text.
    const auto words = StringHelper::Split(episode_img, '_');
    return words.size() > 1 ? std::string(words[1]) : "";
}

bool Episode::CheckComingSoon()
{
    // Any row will do here, even one that is disabled or too new for the client.
    if (CurrentEpisode())
        return false;
    SDebug::Log("The table episode has no row for stage " +
                std::to_string(ServerModel::Instance().currentStage()));
    UpdatePopupPort::Current().ShowComingSoon();
    return true;
}

// The top league keeps those busy who have run out of stages.
bool Episode::NeedsUpdate()
{
    const auto episode = CurrentEpisode();
    const bool isOpen = episode && IsEnableEpisode(*episode);
    // A client that is too old needs the update whatever the league does; a missing or disabled
    // episode counts only when IsEndTopLeague holds.
    return IsWaitingForUpdate(episode) || (!isOpen && RunningEventsPort::Current().IsEndTopLeague());
}

bool Episode::CheckUpdate()
{
    if (!NeedsUpdate())
        return false;
    // NeedsUpdate is true for two reasons, and a newer client helps with only one of them, so the
    // reason is tested again to choose the popup.
    if (IsWaitingForUpdate(CurrentEpisode()))
        UpdatePopupPort::OfferUpdate();
    else
        UpdatePopupPort::Current().ShowComingSoon();
    return true;
}
}
