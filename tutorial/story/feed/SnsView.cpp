/*
 * Shows on the home page how far the player is in his episode, keeps a resting figure moving, and
 * opens the feed at a tap. OnCreated starts the figure, and the gauge is filled when the lobby is
 * about to be entered.
 */
#include "tutorial/story/feed/SnsView.h"

#include "analytics/AnalyticsHelper.h"
#include "assets/sound/SoundManager.h"
#include "framework/core/controllers/QelAppController.h"
#include "platform/data/Format.h"
#include "platform/motion/Skeleton.h"
#include "platform/scene/template/Fields.h"
#include "platform/ui/Label.h"
#include "platform/ui/Picture.h"
#include "server/model/ServerModel.h"
#include "server/statics/story/Episode.h"
#include "shell/home/RestingClip.h"
#include "tutorial/story/feed/PopupSnsEpisode.h"

namespace game
{
FIELDS(SnsView, IMG_Gauge, TXT_Gauge, ANI_SNS)

void SnsView::OnCreated()
{
    QelAppController::Instance().Register(*this);
    ANI_SNS->Ends().Subscribe(*this, [this](const platform::SkeletonEnd&) { PlayIdle(); });
    PlayIdle();
}

void SnsView::PlayIdle()
{
    constexpr int USUALLY = 80;
    // Played once and not looped, since it is the clip's end that makes the subscription in
    // OnCreated draw the next.
    ANI_SNS->Play(DrawRestingClip(USUALLY), false);
}

void SnsView::OnReadyToEnterLobby()
{
    const int own = ServerModel::Instance().currentStage();
    const auto episode = ServerStatics::Episode::GetEpisodeByStage(own);
    if (!episode)
        return;
    const int count = episode->end_stage - episode->start_stage + 1;
    // Both end stages count: in an episode of stages 11 to 20, stage 13 is step 3 of 10, and the
    // gauge ends at 0.3.
    const int step = std::clamp(own - episode->start_stage + 1, 0, count);
    TXT_Gauge->text = platform::Format("{0}/{1}", step, count);
    IMG_Gauge->GetRect().SetAnchors({0, 0}, {static_cast<float>(step) / static_cast<float>(count), 1});
}

void SnsView::OnEnterLobby()
{
    constexpr int OPENS_AT = 3;
    if (ServerModel::Instance().currentStage() == OPENS_AT)
        AnalyticsHelper::InitFunnel("ep_unlock");
}

void SnsView::OnButtonEvent(platform::Button&)
{
    SoundManager::Instance().Play("sfx_button");
    PopupSnsEpisode::OpenPopup();
}
}
