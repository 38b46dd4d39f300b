/*
 * Drives one opponent's bubble: room updates set its clock and status, that status, his rank and
 * the number of players left set its size, and attacks and targets play its clips. GAMEOVER is
 * final: later times and sizes are refused, and the object destroys itself after its farewell. A
 * hidden bubble still takes times and sizes but plays no clips. A tap only reports the id to the
 * match; the mark of a target is set through SetAttackTarget.
 */
#include "versus/hud/bubbles/EnemyListItem.h"

#include "framework/core/settings/EScene.h"
#include "platform/motion/Animator.h"
#include "platform/motion/Body.h"
#include "platform/scene/template/Fields.h"
#include "platform/time/Timers.h"
#include "platform/ui/Button.h"
#include "platform/ui/Picture.h"
#include "puzzle/view/IGBaseAnimationObject.h"
#include "puzzle/view/Sounds.h"
#include "versus/hud/BlitzBars.h"
#include "versus/hud/IGBlitzBottomUI.h"
#include "versus/hud/IGBlitzTopUI.h"
#include "versus/hud/Portrait.h"
#include "versus/hud/bubbles/TimerGauge.h"
#include "versus/hud/news/IGBlitzMarqueeText.h"
#include "versus/hud/targets/QuickTargetButton.h"
#include "versus/match/BlitzManager.h"

#include <algorithm>
#include <cmath>

namespace game
{
using platform::Ease;
using platform::Tween;

FIELDS(EnemyListItem, _effector, Profile, IMG_Profile, Gauge)

namespace
{
// Rounds up, so that the last fraction still counts as a second: 1200 ms gives 2 and 1 ms gives 1,
// while -1200 ms gives -1.
int SecondsLeft(const WSBlitzGameData::UserData& user)
{
    const int64_t milliseconds = user.until_tm - BlitzManager::Instance().ServerTM();
    return static_cast<int>(std::ceil(static_cast<double>(milliseconds) / 1000));
}
}

void EnemyListItem::OnCreated()
{
    GetComponent<platform::Button>()->Clicks().Subscribe(*this, [this](platform::Button*)
                                                         { BlitzManager::Instance().TapTarget(_userId); });
}

void EnemyListItem::SetUserId(const std::string& userId)
{
    _userId = userId;
    // The clock is reset even if no profile is known for this id; only the portrait is then left
    // as it was.
    Gauge->InitTimeGauge();
    if (const ProfileData* profile = BlitzManager::Instance().TryGetProfileData(userId))
        ShowPortrait(*IMG_Profile, *profile);
}

// ---- How he stands

void EnemyListItem::UpdataEnemyInfo(const WSBlitzGameData::UserData& user, int testSeconds)
{
    if (_status == EnemyStatus::GAMEOVER)
        return;
    if (user.IsFinished())
        return KnockOut();
    const int seconds = EScene::IsBlitzModeScene() ? testSeconds : SecondsLeft(user);
    Gauge->SetTime(seconds);
    _status = StatusAt(seconds);
}

void EnemyListItem::KnockOut()
{
    constexpr float SECONDS_TO_GO = 2;
    // Set before anything else, because it keeps later updates, new attacks and FindPlaying away
    // from a bubble that is still on the screen.
    _status = EnemyStatus::GAMEOVER;
    if (!IsActive())
        return GetObject().Destroy(); // Nobody has seen him yet.
    BlitzManager& match = BlitzManager::Instance();
    const RankingDataPtr row = match.GetRankingData(_userId);
    if (const IGBlitzTopUI* bar = BlitzBars::Instance().Top.Get())
        bar->OBJ_Marquee->CreateMarquee(IGBlitzMarqueeText::Type::KO, _userId, row ? row->Ranking : 0);

    PlaySfx("sfx_royal_remove_profile");
    Tween::Scale(*Profile, 0, BlitzConfig::ROYAL_EFFECT_PLAY_TIME).SetEase(Ease::IN_BACK).SetDelay(0.7f);
    ShowAnimation(EAnimationCategory::LIFECYCLE, "EnemyListItem_Main_remove");
    SetTargetingMe(false);
    SetAttackTarget(false);
    match.ClearAttackTargets(_userId);
    platform::Timers::After(SECONDS_TO_GO, *this, [this] { GetObject().Destroy(); });
}

// The best three are known after the first ticks.
EnemyStatus EnemyListItem::SizeClass(EnemyStatus status) const
{
    constexpr int FIRST_TICKS = 10;
    constexpr int BEST = 3;
    const BlitzManager& match = BlitzManager::Instance();
    // A status named by the caller wins over the rank. Only NONE lets the rank decide, with the
    // bubble's own status as the fallback.
    if (status != EnemyStatus::NONE)
        return status;
    const RankingDataPtr row = match.GetRankingData(_userId);
    // At tick 10 nobody is ranked yet; from tick 11 on, a player in third place gets the TOP3 size
    // even while his own status is DANGER.
    const bool isRanked = row && match.RunningGameData() && match.RunningGameData()->tick > FIRST_TICKS;
    return isRanked && row->Ranking <= BEST ? EnemyStatus::TOP3 : _status;
}

float EnemyListItem::SizeAt(int remainCount, EnemyStatus status) const
{
    using ESize = BlitzStatic::EProfileSizeState;
    const EnemyStatus size = SizeClass(status);
    // NONE, which a bubble has before its first update, also ends in the NORMAL column.
    const ESize column = size == EnemyStatus::TOP3       ? ESize::TOP3
                         : size == EnemyStatus::STRUGGLE ? ESize::STRUGGLE
                         : size == EnemyStatus::DANGER   ? ESize::DANGER
                                                         : ESize::NORMAL;
    return BlitzStatic::Instance().RoyalProfileSize(remainCount, column);
}

// Who grows moves behind the others, so that he hides nobody.
void EnemyListItem::UpdateItemScale(int remainCount, EnemyStatus status, bool isSmooth)
{
    if (_status == EnemyStatus::GAMEOVER)
        return;
    const float size = SizeAt(remainCount, status);
    // _size is the size being grown to, not the scale reached so far. An update that asks for the
    // same size therefore returns below and lets a running tween finish instead of starting it
    // anew.
    const float before = std::exchange(_size, size);
    if (size == before)
        return;
    // Two tweens would otherwise write the same scale, and one still running would undo a size
    // that is set at once.
    _growing.Kill();
    if (isSmooth)
        _growing =
            Tween::Scale(GetObject(), size, BlitzConfig::ROYAL_EFFECT_PLAY_TIME).SetEase(Ease::IN_BACK);
    else
        GetObject().SetScale(size);
    if (size > before)
        GetObject().SetAsFirstSibling();
    StayInside();
}

void EnemyListItem::SetActivePhysics(bool active)
{
    GetComponent<platform::Body>()->SetFrozen(!active);
    StayInside();
}

// A frozen bubble isn't pushed by the walls: it steps back from them by itself as it grows.
void EnemyListItem::StayInside()
{
    // Stopped even for a bubble that isn't frozen, or an old step would go on pulling at one that
    // physics now moves.
    _stepping.Kill();
    if (!GetComponent<platform::Body>()->IsFrozen())
        return;
    const platform::Rect pen = platform::UiRect::On(*GetObject().Parent()).Area();
    // Uses the final size, not the present scale, so that the step makes room for the bubble as it
    // will be.
    const float radius = platform::UiRect::On(GetObject()).Width() / 2 * _size;
    const platform::Vec3 place = GetObject().Position();
    // In a pen from 0 to 100, a bubble of radius 20 at x = 95 steps to 80. The pen must be at
    // least as wide and as high as the bubble, since std::clamp needs its lower bound not to
    // exceed the upper one.
    const platform::Vec3 inside{std::clamp(place.x, pen.x + radius, pen.Right() - radius),
                                std::clamp(place.y, pen.y + radius, pen.Top() - radius), place.z};
    if (!(inside == place))
        _stepping = Tween::LocalMove(GetObject(), inside, BlitzConfig::ROYAL_EFFECT_PLAY_TIME);
}

// ---- Attacks

void EnemyListItem::SetAttackTarget(bool isTarget)
{
    // While the match holds its targets, a marked bubble keeps its mark and ignores either answer;
    // an unmarked one can still be marked.
    if (!IsActive() || (_isTargeting && BlitzManager::Instance().AreTargetsHeld()))
        return;
    // Worked out before the field is overwritten. The clip starts again on each call with true,
    // but the sound plays only when the mark goes from off to on.
    const bool isNew = isTarget && !_isTargeting;
    _isTargeting = isTarget;
    Part(EAnimationCategory::TARGETING).GetObject().SetActive(isTarget);
    if (isTarget)
        ShowAnimation(EAnimationCategory::TARGETING, "EnemyListItem_target");
    if (isNew)
        PlaySfx("sfx_royal_targeting");
}

void EnemyListItem::SetTargetingMe(bool isAttacker)
{
    // A bubble that is going takes no new attack, but the mark can still be put out, as KnockOut
    // does.
    if (!IsActive() || (isAttacker && _status == EnemyStatus::GAMEOVER))
        return;
    // Another attack only refills the time. When it runs out, the call comes back here with false,
    // so the animator's flag and the target are cleared on the same path as by hand.
    if (isAttacker)
        _attackOnMe.Light(*this, [this] { SetTargetingMe(false); });
    else
        _attackOnMe.PutOut();
    Part(EAnimationCategory::LIFECYCLE).GetAnimator()->SetBool("IsTargetingMe", isAttacker);

    const BlitzManager& match = BlitzManager::Instance();
    if (const IGBlitzBottomUI* bar = BlitzBars::Instance().Bottom.Get())
        bar->QuickTarget->GetButton(EBlitzQuickTarget::COUNTER)->UpdateAttackPointText();
    // With COUNTER chosen the targets are the attackers, so the mark of a target comes and goes
    // with the attack.
    if (match.BlitzQuickTarget() == EBlitzQuickTarget::COUNTER)
        SetAttackTarget(isAttacker);
}

IGBaseAnimationObject& EnemyListItem::Part(EAnimationCategory category) const
{
    // The template must list its parts in the order of the enum; at() throws if one is lacking.
    return *_effector.at(static_cast<size_t>(category));
}

// Whoever comes late to a match is attacked before its bubbles show.
void EnemyListItem::ShowAnimation(EAnimationCategory category, std::string_view clip)
{
    if (IsActive())
        Part(category).PlayAnimation(clip);
}

void EnemyListItem::ShowAttackByMe()
{
    ShowAnimation(EAnimationCategory::NSTATUS, "EnemyListItem_Status_attack");
}

void EnemyListItem::ShowEnemyAlert()
{
    ShowAnimation(EAnimationCategory::NSTATUS, "EnemyListItem_Status_target");
}

// Hands the tween back so that a caller can wait for the end, as the player's own hit does, or let
// it run.
Tween EnemyListItem::Shake()
{
    return Tween::Shake(*Profile, 0.3f, 20, 100);
}
}
