// Stages and versus games.
#include "analytics/FacadeState.h"
#include "analytics/events/AppsFlyerHelper.h"
#include "analytics/events/Brisvel4Analytics.h"
#include "analytics/ports/StageResultPort.h"
#include "framework/core/text/QelExtensionMethod.h"
#include "platform/data/Format.h"
#include "server/model/ServerModel.h"

namespace game::AnalyticsHelper
{
using AppsFlyerHelper::EEventKey;
using AppsFlyerHelper::SendEventToServer;
using platform::Format;

namespace
{
constexpr auto STAGE_MODE = Brisvel4Analytics::EIngameMode::STAGE;
constexpr int LAST_FUNNEL_STAGE = 4;
constexpr int LAST_EARLY_STAGE = 25;
constexpr int MILESTONE_STAGE = 100;
}

void SendIngameStarted()
{
    const int stage = ServerModel::Instance().currentStage();
    if (stage == 1)
        SendEventToServer(EEventKey::Level_1_Start);
    // Stage 1 sends its attribution event and also the funnel step "level_1"; stages 2 to 4 send
    // only the funnel step, and later ones neither.
    if (stage >= 1 && stage <= LAST_FUNNEL_STAGE)
        InitFunnel(Format("level_{0}", stage));
    Brisvel4Analytics::SendIngameStarted();
}

void SendIngameFinished()
{
    Brisvel4Analytics::SendIngameFinished();
}

void SendIngameClear(int playedLevel, int tryingCount)
{
    // Left before anything is sent, so a top league stage gives no attribution event either.
    if (StageResultPort::Current().IsTopLeaguePlayed())
        return;
    // The model already stands on the next stage, so one is taken off: with currentStage at 26,
    // the stage just cleared is 25.
    const int cleared = ServerModel::Instance().currentStage() - 1;
    // Stages 1 to 25 and stage 100 have an event of their own. A current stage of 27 gives 26 and
    // sends none, while 101 gives 100 and does.
    if ((cleared >= 1 && cleared <= LAST_EARLY_STAGE) || cleared == MILESTONE_STAGE)
        SendEventToServer(Format("{0}_{1}", EEventKey::level_achieved, cleared));
    Brisvel4Analytics::SendIngameClear(STAGE_MODE, cleared);
}

void SendIngameFailure(int playedLevel)
{
    // Here the given level is reported, whereas SendIngameClear counts back from the model.
    if (!StageResultPort::Current().IsTopLeaguePlayed())
        Brisvel4Analytics::SendIngameFailure(STAGE_MODE, playedLevel);
}

void SendIngameCancelled(int playedLevel)
{
    if (!StageResultPort::Current().IsTopLeaguePlayed())
        Brisvel4Analytics::SendIngameCancelled(STAGE_MODE, playedLevel);
}

void RoyalFunnel(std::string_view value, std::string_view type)
{
    const bool hasType = !QelExtensionMethod::IsNullOrEmpty(type);
    // Both patterns get both arguments, but the shorter has no place for the type. This avoids a
    // trailing slash: "quick_start" alone gives "royal_funnel/quick_start".
    QueueStat(Format(hasType ? "royal_funnel/{0}/{1}" : "royal_funnel/{0}", value, type));
    // Other values end with the queued stat. An empty type is still sent here, as an empty
    // parameter.
    if (value == "quick_start")
        SendEventToServer(EEventKey::royal_play,
                          {{"af_description", "Try royal"}, {"af_param_1", std::string(type)}});
}
}
