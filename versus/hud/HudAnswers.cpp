// The bars and effects of games against others, as the game's HUD asks for them.
#include "framework/ui/popups/PopupManager.h"
#include "puzzle/effects/IGEffectController.h"
#include "puzzle/effects/IGMono.h"
#include "puzzle/ports/VersusHudPort.h"
#include "versus/hud/BlitzBars.h"
#include "versus/hud/IGBlitzAlertUI.h"
#include "versus/hud/IGBlitzBottomUI.h"
#include "versus/hud/IGBlitzTopUI.h"
#include "versus/hud/bubbles/EnemyContainer.h"
#include "versus/hud/effects/IGBlitzAttackEffect.h"
#include "versus/hud/effects/IGBlitzHealEffect.h"
#include "versus/hud/effects/IGBlitzSpawnPrisonEffect.h"
#include "versus/hud/effects/IGBlitzWatchingAttackEffect.h"
#include "versus/hud/news/BlitzKoBonus.h"
#include "versus/hud/news/IGBlitzMarqueeText.h"
#include "versus/hud/news/IGBlitzTopRemainFiveEffect.h"
#include "versus/hud/news/PopupIGBBlitzCount.h"
#include "versus/match/BlitzManager.h"
#include "versus/ports/BarsPort.h"

namespace game
{
namespace
{
// Passes the HUD's wishes on to the bars in BlitzBars. CreateBars and CreateAlert fill its refs
// and have to run first, because Top(), Bubbles() and the uses of Bottom and Alert dereference
// them without asking. ReadyHidden then prepares a game out of sight, and ShowBars brings the two
// bars up.
class BarsOfMatch final : public VersusHudPort
{
public:
    // ---- Their life
    void CreateBars(platform::Object& parent) override
    {
        Bars().Bottom = &IGBaseUI::ShowUI<IGBlitzBottomUI>(parent);
        Bars().Top = &IGBaseUI::ShowUI<IGBlitzTopUI>(parent);
    }
    void CreateAlert(platform::Object& parent) override
    {
        Bars().Alert = &IGBaseUI::ShowUI<IGBlitzAlertUI>(parent);
    }
    // The alert gets no stage and isn't shown by ShowBars either: it is hidden here, and ShowTime
    // brings it up when the seconds call for it.
    void ReadyHidden(const StageData* stage) override
    {
        Top().Refresh(stage);
        Bars().Bottom->Refresh(stage);
        Top().Hide();
        Bars().Bottom->Hide();
        Bars().Alert->Hide();
    }
    void SetCalculatedPos(float offset) override { Top().SetCalculatedPos(offset); }
    void CreateBGDeco(int count, float shift) override { Top().CreateBGDeco(count, shift); }
    // Their templates fit them to any width.
    void ShowBars(platform::Vec2) override
    {
        Top().Show();
        Bars().Bottom->Show();
        Bars().Bottom->StayByBoard();
        Bars().Bottom->SetTutoUI();
    }
    // The lower bar is left as it is. Its gauge goes back to 0 in its own Refresh, when
    // ReadyHidden prepares the next game.
    void Clear() override
    {
        Top().Clear();
        Bars().Alert->Clear();
    }

    // ---- The start of a game
    void ShowQuickTarget(VersusPort::EQuickTarget target) override
    {
        Bars().Bottom->QuickTarget->UpdateQuickTargetView(target);
    }
    void SetTargeted(bool targeted) override { Top().SetTargeted(targeted); }
    void ShowReadyText(bool show) override { Top().SetTXTReadyActive(show); }
    bool HasCollided() const override { return Top().IsCollided(); }
    void StopBubbles() override { Top().StopBubbles(); }
    // Answers the length of the clip in seconds, or 0 if that part of the bar is hidden, so a
    // caller that waits for it doesn't wait in vain.
    float PlayStart() override { return Top().PlayMeEffect(EEffectMeType::MeContainer_Start); }
    // The match may be decided by then, as when all others have left while it loaded.
    platform::Routine Co_CountDown() override
    {
        // Comes before the check, so that the lid also closes in a match that is already decided
        // and gets no countdown.
        Top().CloseLid();
        if (BlitzManager::Instance().GameState() == EGameState::Finish)
            co_return;
        PopupManager::Instance().Show<PopupIGBBlitzCount>();
        // Asks the manager anew each time and keeps no reference to the popup, which may be gone
        // once it has closed.
        co_await platform::Until([] { return !PopupManager::Instance().GetPopup<PopupIGBBlitzCount>(); });
    }
    void PlayIdle() override { Top().PlayMeEffect(EEffectMeType::MeContainer_Idle); }
    void PlayOpponentClip(const char* clip) override
    {
        Bubbles().ForEachEnemy([clip](EnemyListItem& enemy)
                               { enemy.ShowAnimation(EnemyListItem::EAnimationCategory::LIFECYCLE, clip); });
    }

    // ---- While the game is played
    platform::Vec2 MePos() const override { return Top().MePos(); }
    void PlayMeEffect(EEffectMeType effect) override { Top().PlayMeEffect(effect); }
    void PlayUIEffect(EEffectUIType effect) override { Top().PlayUIEffect(effect); }
    // The seconds are the player's own. UpdateTimeGauge also renews the number of players left and
    // his place, so these texts follow the clock and not the moment when somebody drops out.
    void ShowTime(int seconds) override
    {
        Top().UpdateEnemyInfo(BlitzManager::Instance().UserDataList(), seconds);
        Top().UpdateTimeGauge(seconds);
        Bars().Alert->Refresh(seconds);
    }
    void ShowEnemyAlert(const std::string& enemyId) override
    {
        // Somebody without a bubble is passed over, since GetEnemyInfo may answer null.
        if (EnemyListItem* enemy = Bubbles().GetEnemyInfo(enemyId))
            enemy->ShowEnemyAlert();
    }
    // Turns the mark on and never off. BarsForMatch::Attackers reads it back from the bubbles, so
    // it decides more than how a bubble looks.
    void SetTargetingMe(const std::string& enemyId) override
    {
        if (EnemyListItem* enemy = Bubbles().GetEnemyInfo(enemyId))
            enemy->SetTargetingMe(true);
    }

    // ---- Effects
    void ShowAttack(IGMono& mono, const std::string& targetId, int index, bool isMultiple) override
    {
        mono.EffectController().ShowEffect<IGBlitzAttackEffect>(&mono, {}, targetId, index, isMultiple);
    }
    void ShowWatchingAttack(IGMono& mono, const std::string& fromId, const std::string& targetId) override
    {
        mono.EffectController().ShowEffect<IGBlitzWatchingAttackEffect>(&mono, {}, fromId, targetId);
    }
    void ShowHeal(IGMono& mono) override
    {
        // The effect gets the place of the attack points' button as a value, read at this moment.
        mono.EffectController().ShowEffect<IGBlitzHealEffect>(&mono, {}, Bars().Bottom->AttackPointPos());
    }
    void ShowBomb(IGMono& mono, const BlitzStartBombEffect& bomb) override
    {
        mono.EffectController().ShowEffect<IGBlitzSpawnPrisonEffect>(&mono, {}, bomb);
    }

private:
    static BlitzBars& Bars() { return BlitzBars::Instance(); }
    static IGBlitzTopUI& Top() { return *Bars().Top; }
    static EnemyContainer& Bubbles() { return *Top().TargetContainer; }
};

// The match goes on where there is no HUD.
class BarsForMatch final : public BarsPort
{
public:
    // The points may lie outside the range, as UpdateAttackPointView clamps them. Without a bar
    // they are dropped, and nothing is made up for when one appears.
    void ShowAttackPoints(float points) override
    {
        if (const auto& bar = BlitzBars::Instance().Bottom)
            bar->UpdateAttackPointView(points);
    }
    // Passes every count on, not just five. What to show for it is left to OBJ_RemainFive and the
    // bubbles.
    void ShowPlayersLeft(int count) override
    {
        if (!Top())
            return;
        Top()->OBJ_RemainFive->Show(count);
        Top()->TargetContainer->UpdateEnemyScale(count);
    }
    void ShowKnockOut(const ProfileData& loser, float secondsWon) override
    {
        if (Top())
            Top()->OBJ_KoBonus->Show(loser, secondsWon);
    }
    void TellPlace(const std::string& userId) override { Tell(IGBlitzMarqueeText::Type::RANKING, userId); }
    void TellAttack(const std::string& attackerId) override
    {
        Tell(IGBlitzMarqueeText::Type::ATTACK, attackerId);
    }
    void ClearNews() override
    {
        if (Top())
            Top()->OBJ_Marquee->Clear();
    }
    // The bubbles are the source of this answer: it collects the ids of those that SetTargetingMe
    // has marked. An empty list can mean that nobody attacks, but also that there is no HUD.
    std::vector<std::string> Attackers() const override
    {
        std::vector<std::string> ids;
        const auto note = [&](const EnemyListItem& enemy)
        {
            if (enemy.IsTargetingMe())
                ids.push_back(enemy.UserId());
        };
        if (Top())
            Top()->TargetContainer->ForEachEnemy(note);
        return ids;
    }

private:
    // May be null, unlike Top() in BarsOfMatch, so each use tests it first.
    static IGBlitzTopUI* Top() { return BlitzBars::Instance().Top.Get(); }
    // Places and attacks share one marquee. Without a HUD the news is lost and not kept for later.
    static void Tell(IGBlitzMarqueeText::Type type, const std::string& userId)
    {
        if (Top())
            Top()->OBJ_Marquee->CreateMarquee(type, userId);
    }
};
}

// Both classes sit in an unnamed namespace, so other sources can reach them through their ports
// but not by name.
ANSWERS(VersusHudPort, BarsOfMatch)
ANSWERS(BarsPort, BarsForMatch)
}
