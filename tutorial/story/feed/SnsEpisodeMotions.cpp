// What a post plays when the feed is opened for it. Each motion ends with the post's cell, and then lets go
// of the screen.
#include "assets/sound/SoundManager.h"
#include "platform/motion/Animator.h"
#include "platform/motion/Tween.h"
#include "platform/ui/Picture.h"
#include "server/model/ServerModel.h"
#include "server/statics/story/Episode.h"
#include "server/statics/story/EpisodeComment.h"
#include "tutorial/story/feed/PopupSnsEpisode.h"
#include "tutorial/story/feed/SnsAlarmAnim.h"
#include "tutorial/story/feed/SnsComment.h"
#include "tutorial/story/feed/SnsEpisodeItem.h"

namespace game
{
using platform::NextFrame;
using platform::Routine;
using platform::Tween;

// The new episode's picture comes out from under its cover, and its scene follows. One that he has finished
// has no cover any more.
Routine SnsEpisodeItem::Co_Unlock()
{
    constexpr float TO_LOOK_AT_IT = 2;
    const bool isNew = ServerModel::Instance().currentStage() < _epiData->end_stage;
    ScreenCover cover(ScreenCover::UNSEEN);
    ShowProgress();
    ShowPicture(isNew ? Look::LOCKED : Look::OPEN);
    while (SnsAlarmAnim::IsPlaying())
        co_await NextFrame();

    Dim(true);
    if (isNew)
    {
        SoundManager::Instance().Play("sfx_cutscene_unlock");
        ANI_Lock->Play("PopupSnsEpisode_ThumContainer_open");
        co_await ANI_Lock->Finished();
        ShowPicture(Look::OPEN);
    }
    co_await platform::Seconds(TO_LOOK_AT_IT);

    Dim(false);
    cover.Lift();
    _popup->isOpenMotion = false;
    _popup->EnableCutscene();
}

// The new comment appears, the gauge grows as far as the player has come, and the comment's gift is his.
Routine SnsEpisodeItem::Co_Reward()
{
    ScreenCover cover(ScreenCover::UNSEEN);
    const int from = StageBeforeNews();
    ShowCompleted(false);
    ShowPicture(Look::OPEN);
    ShowGauge(from);
    if (_newest)
        _newest->SetVisible(false);
    while (SnsAlarmAnim::IsPlaying())
        co_await NextFrame();

    if (_newest)
    {
        _newest->SetVisible(true);
        auto& appears = *_newest->GetComponent<platform::Animator>();
        appears.Play("PopupSnsEpisode_Comment_start");
        co_await appears.Finished();
    }
    co_await Co_FillGauge(from);
    _itemState = _newest ? ESnsItemState::HAS_COMMENT : ESnsItemState::EMEPTY_COMMENT;
    if (ServerModel::Instance().currentStage() >= _epiData->end_stage)
        co_await Co_Complete();
    cover.Lift();
    _popup->ClaimReward();
}

// The stage of the comment before the one that the player has just reached.
int SnsEpisodeItem::StageBeforeNews() const
{
    int before = _epiData->start_stage;
    for (const auto& comment : _epiCommentList)
    {
        if (comment->stage >= ServerModel::Instance().currentStage())
            break;
        before = comment->stage;
    }
    return before;
}

Routine SnsEpisodeItem::Co_FillGauge(int from)
{
    constexpr float STAGES_A_SECOND = 10;
    const int to = ServerModel::Instance().currentStage();
    const auto stepOf = [this](int stage) { return static_cast<float>(stage - _epiData->start_stage + 1); };
    ANI_Bottom->Play("PopupSnsEpisode_Bottom_start");
    SoundManager::Instance().Play("sfx_comment_gauge");
    co_await Tween::Number(stepOf(from), stepOf(to), static_cast<float>(to - from) / STAGES_A_SECOND,
                           [this](float step) { SetFill(step); })
        .SetEase(platform::Ease::LINEAR)
        .SetOwner(GetObject());
    ShowGauge(to);
    ANI_Bottom->Play("PopupSnsEpisode_Bottom_idle");
}

Routine SnsEpisodeItem::Co_Complete()
{
    ShowCompleted(true);
    _itemState = ESnsItemState::REWARD_COMPLETED;
    SoundManager::Instance().Play("sfx_comment_complete");
    ANI_Bottom->Play("PopupSnsEpisode_Bottom_Complete");
    co_await ANI_Bottom->Finished();
    ANI_Bottom->Play("PopupSnsEpisode_Bottom_Complete_idle");
}

void SnsEpisodeItem::Dim(bool isDark)
{
    GetObject().SetAsLastSibling(); // The post's dim lies over the other posts.
    Tween::Fade(IMG_BG->GetObject(), isDark ? 0.6f : 0.f, 1);
    _popup->FadeBg(isDark);
}
}
