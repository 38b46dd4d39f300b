/*
 * Shows how far the player's stars fill the chest, plays the arrival of new ones and opens the
 * chest on a tap. The last progress read is kept, and on arrival the difference from the model
 * flies in and is counted up star by star. Every path ends in InitView, which stops the routines
 * and redraws from the model, so an animation can be cut short at any point. The animating flag
 * and the stars in flight tie the steps together.
 */
#include "lobby/rewards/ChestStarView.h"

#include "assets/sound/SoundManager.h"
#include "framework/core/controllers/QelAppController.h"
#include "framework/core/text/ProjectExtensions.h"
#include "framework/core/text/QELCommon.h"
#include "framework/core/text/QelExtensionMethod.h"
#include "framework/ui/popups/PopupManager.h"
#include "lobby/rewards/PopupStarArriveInfo.h"
#include "lobby/scene/LobbyScene.h"
#include "platform/motion/Skeleton.h"
#include "platform/motion/Tween.h"
#include "platform/scene/template/Fields.h"
#include "platform/ui/Label.h"
#include "platform/ui/Picture.h"
#include "server/api/Server.h"
#include "server/model/ServerModel.h"
#include "server/records/rewards/UserStarBox.h"
#include "server/records/stages/StageInfo.h"
#include "server/statics/service/ESystem.h"
#include "server/statics/service/Systems.h"
#include "shell/bars/BottomUI.h"
#include "shell/calls/CoverCall.h"
#include "shell/home/RestingClip.h"
#include "shell/rewards/PopupStarArriveReward.h"

namespace game
{
using namespace platform;

FIELDS(ChestStarView, BTN_Chest, IMG_Alert, TXT_RewardCount, IMG_Gauge_S, IMG_Gauge, IMG_Gauge_E, TXT_Gauge,
       ANI_StarBox, OnClickChest)

namespace
{
constexpr float BADGE_SCALE = 0.85f;
constexpr float BADGE_SECONDS = 0.2f;
constexpr float BETWEEN_STARS = 0.2f;
constexpr int64_t LONGEST_REWARD_CLIP = 3;
constexpr int USUALLY = 80; // The share of its usual resting clip, in percent.
}

void ChestStarView::OnFirstFrame()
{
    QelAppController::Instance().Register(*this);
    // Held to at least 1 because the gauge divides by it. Without a setting the field's own
    // default stays.
    maxStar = std::max(1, ServerStatics::Systems::GetValue(ESystem::STAR_CHEST_NUM, maxStar));
    // Resting clips are played once, and each end draws the next one. Clips of other names don't
    // chain on from here: "complete" loops, and the star routine follows up its own clips.
    ANI_StarBox->Ends().Subscribe(*this,
                                  [this](const SkeletonEnd& end)
                                  {
                                      if (end.clip.starts_with("idle"))
                                          ANI_StarBox->Play(DrawRestingClip(USUALLY), false);
                                  });
    InitView();
}

// The routine that fills the gauge ends here.
void ChestStarView::OnDisabled()
{
    // Without this the flag would stay set, and OnLobbyAnimation would wait for a routine that no
    // longer runs.
    if (_isAnimating)
        InitView();
}

// ---- What it shows

std::optional<ChestStarView::Progress> ChestStarView::ReadProgress()
{
    const auto chest = ServerModel::Instance().user_star_box();
    const auto stages = ServerModel::Instance().stage_info();
    if (!chest->DirtyFlag() || !stages->DirtyFlag()) // The server has not sent them yet.
        return std::nullopt;
    return Progress{.stars = stages->totalStarCount(),
                    .turn = QelExtensionMethod::ToInt(chest->reward_turn_cnt())};
}

void ChestStarView::InitView()
{
    // Stops the counting first, or a routine halfway through would go on adding stars to the fresh
    // value. Zeroing the stars in flight makes a late landing do nothing.
    StopRoutines();
    _isAnimating = false;
    _diffStar = 0;
    _progress = ReadProgress();
    // A tween still running would overwrite the scale set next.
    Tween::Kill(*IMG_Alert);
    IMG_Alert->SetScale(BADGE_SCALE);
    // Earlier chests are taken off the total. With 65 stars, 20 to a chest and turn 3, 65 - 40
    // leaves 25: one chest ready and 5/20 in the gauge. Without progress it shows 0.
    SetEnabled(_progress ? _progress->stars - maxStar * (_progress->turn - 1) : 0);
    SetAniState();
}

bool ChestStarView::IsRewardEnable() const
{
    // Turn 3 at 20 stars a chest needs 60 in all. Before the server has sent the progress, nothing
    // is ready.
    return _progress && _progress->stars >= _progress->turn * maxStar;
}

std::string_view ChestStarView::GetAniState() const
{
    return ANI_StarBox->Playing();
}

void ChestStarView::SetEnabled(int64_t inRemain)
{
    // A turn that is ahead of the stars would give a negative rest, which shows as 0.
    _starCnt = std::max<int64_t>(inRemain, 0);
    IMG_Alert->SetActive(_starCnt >= maxStar);
    TXT_RewardCount->text = std::to_string(_starCnt / maxStar);

    const int64_t value = _starCnt % maxStar;
    const float fill = static_cast<float>(value) / static_cast<float>(maxStar);
    TXT_Gauge->text = Format("{0}/{1}", value, maxStar);
    IMG_Gauge->SetFillAmount(fill);
    IMG_Gauge_S->SetActive(fill > 0);
    IMG_Gauge_E->SetActive(fill >= 1);
}

void ChestStarView::SetAniState()
{
    if (IsRewardEnable())
        ANI_StarBox->Play("complete", true);
    else
        ANI_StarBox->Play(DrawRestingClip(USUALLY), false);
}

// ---- Stars that arrive

Routine ChestStarView::OnLobbyAnimation()
{
    // The new progress is stored at once, while the gauge still shows the old count. If nothing
    // had been read before, there is no difference to fly in, and the view is simply redrawn.
    const std::optional<Progress> before = std::exchange(_progress, ReadProgress());
    _diffStar = before && _progress ? _progress->stars - before->stars : 0;
    if (_diffStar < 1)
    {
        InitView();
        co_return;
    }

    _isAnimating = true;
    // The stars are handed over by exchange, so they are counted once, whether they land or
    // SkipAnim takes them first.
    const auto arrived = [this]
    {
        if (_diffStar < 1)
            return;
        SoundManager::Instance().Play("sfx_get_star_icon");
        AddStar(std::exchange(_diffStar, 0));
    };
    LobbyScene::Instance()->BottomUI->ShowRewaredBazierEffect(GetTransform().WorldPosition(), false,
                                                              platform::WhileAlive(this, arrived));
    // Waits until InitView clears the flag, at the end of the counting or when something cuts it
    // short.
    while (_isAnimating)
        co_await NextFrame();
}

void ChestStarView::SkipAnim()
{
    LobbyScene::Instance()->BottomUI->DestroyStar();
    if (_diffStar > 0)
        AddStar(std::exchange(_diffStar, 0));
}

void ChestStarView::AddStar(int64_t inValue)
{
    _isAnimating = true;
    StartRoutine(CO_AddStarToGuage(inValue));
}

Routine ChestStarView::CO_AddStarToGuage(int64_t count)
{
    // Shrinks the badge to nothing, at once if it isn't showing. SetEnabled may switch it on while
    // the stars are counted, but at scale 0 it stays unseen until the chest is announced below.
    Tween::Scale(*IMG_Alert, 0, IMG_Alert->IsActiveSelf() ? BADGE_SECONDS : 0).SetEase(Ease::LINEAR);
    // Two stars play "reward2"; five play "reward3", the last such clip.
    ANI_StarBox->Play(Format("reward{0}", std::min(count, LONGEST_REWARD_CLIP)), false);
    for (int64_t star = 0; star < count; ++star)
    {
        SetEnabled(_starCnt + 1);
        co_await Seconds(BETWEEN_STARS);
    }
    // The clip may outlast the counting, which takes 0.2 seconds a star, so 0.4 for two.
    while (!ANI_StarBox->IsOver())
        co_await NextFrame();

    // Goes by the progress stored on arrival and not by the count just shown.
    if (IsRewardEnable())
    {
        Tween::Scale(*IMG_Alert, BADGE_SCALE, BADGE_SECONDS).SetEase(Ease::LINEAR);
        SoundManager::Instance().Play("sfx_starbox_change_2");
        ANI_StarBox->Play("change", false);
        co_await Seconds(ANI_StarBox->Length());
    }
    InitView();
}

// ---- A tap

void ChestStarView::OnClickChest()
{
    SoundManager::Instance().Play("sfx_button");
    // A tap ends the animation first, so that the popup gets the final count and not one from
    // halfway.
    if (_isAnimating)
        InitView();
    // Short of a full chest, 12 stars of 20 give a text with the 8 still missing.
    if (IsRewardEnable())
        OpenChest();
    else
        PopupStarArriveInfo::OpenStarBoxInfo(
            {}, ProjectExtensions::Locale("POPUP_STAR_CHEST_DESC", maxStar - _starCnt),
            static_cast<int>(_starCnt), maxStar);
}

void ChestStarView::OpenChest()
{
    // The popup may outlive this view, hence the guard. The gauge is redrawn only when the popup
    // closes, and a failed call leaves it as it is.
    const auto closed = platform::WhileAlive(this, [this](const HashtablePtr&) { InitView(); });
    const auto ended = [closed](bool success)
    {
        if (!success)
            return;
        PopupManager::Instance().Show<PopupStarArriveReward>(
            {}, closed, QELCommon::Hash(PopupStarArriveReward::KEY_REWARD_TYPE, ERewardBoxType::STAR), false);
    };
    Server::Instance().starbox_reward(CoverCall(*this, ended));
}
}
