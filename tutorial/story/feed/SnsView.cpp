#include "tutorial/story/feed/SnsView.h"

#include "assets/sound/SoundManager.h"
#include "framework/core/controllers/QelAppController.h"
#include "framework/core/files/UserConfig.h"
#include "framework/core/text/QelExtensionMethod.h"
#include "platform/data/Format.h"
#include "platform/data/Text.h"
#include "platform/motion/Skeleton.h"
#include "platform/scene/template/Fields.h"
#include "platform/ui/Label.h"
#include "platform/ui/Picture.h"
#include "server/model/ServerModel.h"
#include "server/statics/service/ESystem.h"
#include "server/statics/service/Systems.h"
#include "server/statics/story/Episode.h"
#include "shell/home/RestingClip.h"
#include "shell/lobby/Lobby.h"
#include "tutorial/story/feed/PopupSnsEpisode.h"

namespace game
{
using ServerStatics::Systems;

FIELDS(SnsView, IMG_Gauge, TXT_Gauge, ANI_SNS)

namespace
{
bool IsReviewDue()
{
    const int own = ServerModel::Instance().currentStage();
    const auto stages = Systems::GetOrDefault(ESystem::REVIEW_STAGE, "31, 51").arrayValue(',');
    const bool isAsked =
        std::ranges::any_of(stages, [own](const std::string& stage)
                            { return QelExtensionMethod::ToInt(platform::Trim(stage)) == own; });
    return isAsked && UserConfig::Instance().GetKey<int>("APP_REVIEW_STAGE") < own;
}

// True once on each device.
bool AreTalentsNews()
{
    constexpr std::string_view SHOWN = "SHOW_SKILL_UNLOCK_OPEN";
    if (UserConfig::Instance().GetKey<bool>(SHOWN) ||
        ServerModel::Instance().currentStage() < Systems::GetValue(ESystem::SKILL_UNLOCK_LEVEL, 101))
        return false;
    UserConfig::Instance().SetKey(SHOWN, true);
    return true;
}
}

void SnsView::OnCreated()
{
    QelAppController::Instance().Register(*this);
    ANI_SNS->Ends().Subscribe(*this, [this](const platform::SkeletonEnd&) { PlayIdle(); });
    PlayIdle();
}

void SnsView::PlayIdle()
{
    constexpr int USUALLY = 80;
    ANI_SNS->Play(DrawRestingClip(USUALLY), false);
}

void SnsView::OnReadyToEnterLobby()
{
    const int own = ServerModel::Instance().currentStage();
    const auto episode = ServerStatics::Episode::GetEpisodeByStage(own);
    if (!episode)
        return;
    const int count = episode->end_stage - episode->start_stage + 1;
    const int step = std::clamp(own - episode->start_stage + 1, 0, count);
    TXT_Gauge->text = platform::Format("{0}/{1}", step, count);
    IMG_Gauge->GetRect().SetAnchors({0, 0}, {static_cast<float>(step) / static_cast<float>(count), 1});
}

void SnsView::OnEnterLobby()
{
    std::vector<EEventPopup>& waiting = Lobby::Instance()->showEventPopupList;
    if (IsReviewDue())
        waiting.push_back(EEventPopup::APP_REVIEW);
    if (AreTalentsNews())
        waiting.push_back(EEventPopup::ROYAL_SKILL);
}

void SnsView::OnButtonEvent(platform::Button&)
{
    SoundManager::Instance().Play("sfx_button");
    PopupSnsEpisode::OpenPopup();
}
}
