// What a match has brought the player in the league. It is shown when he looks at the page, and he may turn
// away at any time: then it comes again.
#include "assets/sound/SoundManager.h"
#include "framework/core/text/QELCommon.h"
#include "framework/core/waits/AwaitedCallbacks.h"
#include "framework/ui/effects/Effector.h"
#include "framework/ui/popups/ScreenCover.h"
#include "framework/ui/rewards/RewardEffector.h"
#include "platform/scene/template/Template.h"
#include "platform/ui/Button.h"
#include "platform/ui/Label.h"
#include "platform/ui/Picture.h"
#include "server/model/ServerModel.h"
#include "server/records/rankings/RoyalRankingInfo.h"
#include "server/statics/Statics.h"
#include "server/statics/versus/RoyalGrade.h"
#include "shell/due/Due.h"
#include "versus/league/RoyalChestView.h"
#include "versus/league/grades/PopupRoyalGradeUp.h"
#include "versus/match/Aftermath.h"
#include "versus/match/PlayersOwn.h"
#include "versus/page/PageBlitz.h"

namespace game
{
using platform::Routine;

namespace
{
constexpr int LOWEST_GRADE = 1;

class NewPoints final : public Due
{
    bool IsDue() const override { return Aftermath::Instance().HasNewPoints(); }
    Routine Co_Show() override { return PageBlitz::Instance()->Co_ShowGradeEffect(); }
};

class MatchForChest final : public Due
{
    // Who wants another match at once doesn't wait for it.
    bool IsDue() const override
    {
        return Aftermath::Instance().isMatchForChest && !Aftermath::Instance().IsQucikStart;
    }
    Routine Co_Show() override { return PageBlitz::Instance()->Co_ChestUpdateView(); }
};

class NewGrade final : public Due
{
    bool IsDue() const override
    {
        return Aftermath::Instance().IsBlitzGradeChanged && ServerModel::Instance().royal_ranking_info();
    }
    // Who closes it by the back key stays on the page.
    Routine Co_Show() override
    {
        const auto seen = [](const HashtablePtr& result)
        {
            Aftermath::Instance().IsBlitzGradeChanged = false;
            if (!result->IsTrue(PopupRoyalGradeUp::KEY_CONFIRMED))
                Aftermath::Instance().IsQucikStart = false;
        };
        return Co_Open<PopupRoyalGradeUp>(
            QELCommon::Hash(PopupRoyalGradeUp::KEY_GRADE,
                            ServerModel::Instance().royal_ranking_info()->grade()),
            seen);
    }
};

class NextMatch final : public Due
{
    bool IsDue() const override { return Aftermath::Instance().IsQucikStart; }
    Routine Co_Show() override
    {
        Aftermath::Instance().IsQucikStart = false;
        PageBlitz::Instance()->EnterQuickMatch();
        co_return;
    }
};

IS_DUE(NewPoints, {.page = EPageType::BLITZ, .order = 10})
IS_DUE(MatchForChest, {.page = EPageType::BLITZ, .order = 20})
IS_DUE(NewGrade, {.page = EPageType::BLITZ, .order = 30})
IS_DUE(NextMatch, {.page = EPageType::BLITZ, .order = 40})

// Crowns aren't numbered on from wings.
int GradeBelow(int grade)
{
    const auto below = Statics::Instance().royal_grade.Where([grade](const ServerStatics::RoyalGrade& row)
                                                             { return row.grade < grade; });
    return below.empty() ? LOWEST_GRADE : below.back()->grade;
}

// There is one whenever points are new.
int& SeenScore()
{
    return Aftermath::Instance().seenScore.value();
}
}

Routine PageBlitz::Co_InLobbyAnimaions()
{
    ShowBoost();
    ShowWays();
    co_return;
}

// Who wants another match at once only watches.
ScreenCover PageBlitz::CoverUntilNextMatch() const
{
    return Aftermath::Instance().IsQucikStart ? ScreenCover(ScreenCover::UNSEEN) : ScreenCover();
}

// The points that he has won fly from the button that began the match into his badge.
Routine PageBlitz::Co_ShowGradeEffect()
{
    const ScreenCover cover = CoverUntilNextMatch();
    const int score = PlayersOwnLeagueScore();
    TXT_Grade->text = std::to_string(SeenScore());
    AwaitedCallbacks landed;
    const std::shared_ptr<void> flight = FlyPoints(score - SeenScore(), landed.Expect());
    co_await landed.WaitForGame();
    Aftermath::Instance().seenScore.reset(); // Some of the points may never have come.
    _animatorBadge->PlayAnimation("RoyalTopContainer_idle");
    SetGradeUI();
}

Routine PageBlitz::Co_ChestUpdateView()
{
    constexpr double PATIENCE = 3; // In seconds. The chests can also fill later.
    if (ChestView)
    {
        AwaitedCallbacks counted;
        ChestView->UpdateChestCnt([done = counted.Expect()] { done(true); });
        co_await counted.WaitForGame();
        AwaitedCallbacks fetched;
        RoyalChestView::RequestRoyalChestData(fetched.Expect());
        co_await fetched.Wait(PATIENCE);
        ChestView->UpdateView();
    }
    Aftermath::Instance().isMatchForChest = false;
}

// The points go when the answer does, also in the middle of their way.
std::shared_ptr<void> PageBlitz::FlyPoints(int count, std::function<void()> landed)
{
    const int now = PlayersOwnLeagueGrade();
    const int grade = Aftermath::Instance().IsBlitzGradeChanged ? GradeBelow(now) : now;
    auto& flight = platform::Instantiate<RewardEffector>("Prefab/Effects/RewardEffector", &GetObject());
    flight.SetLayerName("UI");
    flight.SetOrder(1, "UI"); // Above the pages.
    flight.GetObject().SetWorldPosition(BTN_QuickMatch->GetObject().WorldPosition());
    auto& badge = platform::Instantiate<Effector>("Prefab/Common/UI_coin/UI_Badge", &flight.GetObject(),
                                                  {.active = false});
    badge.GetObject().Find("image")->Get<platform::Picture>()->sprite =
        ServerDatas::RoyalRankingInfo::GetRoyalIcon(std::max(LOWEST_GRADE, grade));

    const auto landedOne = [this, before = SeenScore()](int share)
    { CountPoints(share, SeenScore() == before); };
    flight.onEachFinished = platform::WhileAlive(this, landedOne);
    flight.onFinished = std::move(landed);
    const platform::Vec3 goal = IMG_Badge->GetObject().WorldPosition();
    flight.Play(badge, count, {goal.x, goal.y}, "UI_Badge_create", "UI_Badge_idle", true);
    SoundManager::Instance().Play("sfx_scatter_fp");
    return {nullptr, platform::WhileAlive(&flight, [&flight](void*) { flight.GetObject().Destroy(); })};
}

void PageBlitz::CountPoints(int share, bool isFirst)
{
    SoundManager::Instance().Play("sfx_get_fp");
    if (isFirst)
        _animatorBadge->PlayAnimation("RoyalTopContainer");
    SeenScore() = std::min(SeenScore() + share, PlayersOwnLeagueScore());
    TXT_Grade->text = std::to_string(SeenScore());
}
}
