// What plays when the player comes back from a match.
#include "assets/sound/SoundManager.h"
#include "framework/core/text/QELCommon.h"
#include "framework/core/waits/AwaitedCallbacks.h"
#include "framework/ui/effects/Effector.h"
#include "framework/ui/popups/PopupManager.h"
#include "framework/ui/rewards/RewardEffector.h"
#include "platform/scene/template/Template.h"
#include "platform/ui/Button.h"
#include "platform/ui/Label.h"
#include "platform/ui/Picture.h"
#include "server/model/ServerModel.h"
#include "server/records/rankings/RoyalRankingInfo.h"
#include "shell/lobby/Lobby.h"
#include "versus/league/PageRoyalRank.h"
#include "versus/league/RoyalChestView.h"
#include "versus/league/boosts/RoyalBoostController.h"
#include "versus/league/grades/PopupRoyalGradeUp.h"
#include "versus/match/PlayersOwn.h"
#include "versus/page/PageBlitz.h"
#include "versus/ports/LessonPort.h"

namespace game
{
using platform::Routine;

Routine PageBlitz::Co_InLobbyAnimaions()
{
    const Lobby& lobby = *Lobby::Instance();
    if (!lobby.IsInitialize())
        co_await platform::NextFrame();
    if (lobby.CurrentPageType() != EPageType::BLITZ)
        co_return;
    ShowBoost(RoyalBoostController::GetController().CurrentBoost);
    co_await Co_ShowGradeEffect();
    SetGradeUI();
    co_await Co_ChestUpdateView();
    if (!IsActive()) // he has turned the page, and what follows belongs to this one
        co_return;
    co_await Co_ShowRoyalGradeChangePopup();
    CheckPageBlitzTutorial();
}

// The points that he has won fly from the button that began the match into his badge.
Routine PageBlitz::Co_ShowGradeEffect()
{
    const int score = PlayersOwnLeagueScore();
    if (prevScore >= score)
    {
        prevScore = score;
        co_return;
    }
    rewardCnt = score - prevScore;
    TXT_Grade->text = std::to_string(prevScore);
    AwaitedCallbacks landed;
    RewardEffector& flight = FlyPoints(landed.Expect());
    co_await Co_WaitWhileSeen(landed);

    flight.GetObject().Destroy();
    rewardCnt = 0;
    prevScore = score; // also if some of them never came
    TXT_Grade->text = std::to_string(score);
    _animatorBadge->PlayAnimation("RoyalTopContainer_idle");
}

RewardEffector& PageBlitz::FlyPoints(std::function<void()> landed)
{
    const int grade = std::max(1, PlayersOwnLeagueGrade() - IsBlitzGradeChanged);
    auto& flight = platform::Instantiate<RewardEffector>("Prefab/Effects/RewardEffector", &GetObject());
    flight.SetLayerName("UI");
    flight.SetOrder(1, "UI"); // above the pages
    flight.GetObject().SetWorldPosition(BTN_QuickMatch->GetObject().WorldPosition());
    auto& badge = platform::Instantiate<Effector>("Prefab/Common/UI_coin/UI_Badge", &flight.GetObject(),
                                                  {.active = false});
    badge.GetObject().Find("image")->Get<platform::Picture>()->sprite =
        PageRoyalRank::GetRoyalIcon("grade_" + std::to_string(grade));

    flight.onEachFinished = [page = platform::Ref(this), isFirst = true](int share) mutable
    {
        if (page)
            page->CountPoints(share, std::exchange(isFirst, false));
    };
    flight.onFinished = std::move(landed);
    const platform::Vec3 goal = IMG_Badge->GetObject().WorldPosition();
    flight.Play(badge, rewardCnt, {goal.x, goal.y}, "UI_Badge_create", "UI_Badge_idle", true);
    SoundManager::Instance().Play("sfx_scatter_fp");
    return flight;
}

// What moves on a page stops for good when the player turns to another one. Who waited on for its end would
// never let him into a game again.
Routine PageBlitz::Co_WaitWhileSeen(AwaitedCallbacks shown) const
{
    co_await platform::Until([&] { return shown.HaveSucceeded() || !IsActive(); });
}

void PageBlitz::CountPoints(int share, bool isFirst)
{
    SoundManager::Instance().Play("sfx_get_fp");
    if (isFirst)
        _animatorBadge->PlayAnimation("RoyalTopContainer");
    rewardCnt -= share;
    TXT_Grade->text = std::to_string(prevScore += share);
}

Routine PageBlitz::Co_ChestUpdateView()
{
    if (!ChestView)
        co_return;
    AwaitedCallbacks counted;
    ChestView->UpdateChestCnt([done = counted.Expect()] { done(true); });
    co_await Co_WaitWhileSeen(counted);
    AwaitedCallbacks fetched;
    ChestView->RequestRoyalChestData(fetched.Expect());
    co_await fetched.Wait();
    if (fetched.HaveSucceeded())
        ChestView->UpdateView();
}

bool PageBlitz::WillShowNewGrade() const
{
    return IsBlitzGradeChanged && ServerModel::Instance().royal_ranking_info();
}

Routine PageBlitz::Co_ShowRoyalGradeChangePopup()
{
    co_await platform::NextFrame();
    if (!WillShowNewGrade())
        co_return;
    // Only then, for the way out of the match looks whether another one has to wait for it.
    const auto closed = [page = platform::Ref(this)](const HashtablePtr&)
    {
        if (page)
            page->IsBlitzGradeChanged = false;
    };
    // What he has taken out of a chest meanwhile isn't covered by it.
    PopupManager::Instance().Reserve<PopupRoyalGradeUp>(
        {}, closed,
        QELCommon::Hash(PopupRoyalGradeUp::KEY_GRADE, ServerModel::Instance().royal_ranking_info()->grade()));
}

// Some lessons are followed by a look at the page itself.
void PageBlitz::CheckPageBlitzTutorial()
{
    LessonPort& lessons = LessonPort::Current();
    if (const int id = lessons.GetClearRoyalTutoID(); id > 0 && lessons.IsClearTutorial(id))
        lessons.StartFollowUp(id);
    ShowWays();
}
}
