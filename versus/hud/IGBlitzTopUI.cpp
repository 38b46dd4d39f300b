/*
 * Drives the upper bar: the clock, the place, the number of players left, the first impact of a
 * bubble and the mission text of a lesson. Refresh resets it for a game, and from then on
 * UpdateTimeGauge renews clock, count and place together. The count and the place are read from
 * BlitzManager each time and not stored here. Two states are its own: whether a bubble has hit the
 * bar in this game, and the mark of an attack, which goes out by itself.
 */
#include "versus/hud/IGBlitzTopUI.h"

#include "framework/core/settings/EScene.h"
#include "framework/ui/controls/CollisionChecker.h"
#include "platform/data/Format.h"
#include "platform/motion/Animator.h"
#include "platform/scene/template/Fields.h"
#include "platform/scene/template/Template.h"
#include "platform/time/Random.h"
#include "platform/ui/Label.h"
#include "platform/ui/Picture.h"
#include "puzzle/model/stage/StageData.h"
#include "puzzle/view/Sounds.h"
#include "versus/hud/bubbles/EnemyContainer.h"
#include "versus/hud/bubbles/TimerGauge.h"
#include "versus/hud/news/BlitzKoBonus.h"
#include "versus/hud/news/IGBlitzMarqueeText.h"
#include "versus/hud/news/IGBlitzTopRemainFiveEffect.h"
#include "versus/hud/news/IGBlitzTopUIToast.h"
#include "versus/match/BlitzManager.h"
#include "versus/match/rules/BlitzConfig.h"

namespace game
{
using platform::Collision;
using platform::UiRect;

FIELDS(IGBlitzTopUI, TargetContainer, OBJ_Marquee, OBJ_RemainFive, OBJ_KoBonus, OBJ_Toast, TXT_RemainCount,
       TXT_Ready, collisionCheckers, Lid, EFFECTOR_UI, MeContainer, Threat, EFFECTOR_Me, Gauge, TXT_Timer,
       IMG_Place, TXT_Place, _placeImages, IMG_BGLeft, IMG_BGRight, IMG_BI, IMG_RoyalDecoTemp, OBJ_Tuto,
       TXT_TutoMission, TXT_TutoMissionDesc)

namespace
{
// The test scene has no room to take players from.
std::vector<BlitzPlayers::UserDataPtr> MakeDummies()
{
    using UserData = WSBlitzGameData::UserData;
    // The ids run on from 100, so three dummies are called 100, 101 and 102 and can be told apart.
    constexpr int FIRST_ID = 100;
    std::vector<BlitzPlayers::UserDataPtr> dummies(platform::Random::ForLooks().Range(2, 31));
    for (size_t i = 0; i < dummies.size(); ++i)
        dummies[i] =
            std::make_shared<UserData>(std::to_string(FIRST_ID + i), 0, 0, UserData::EState::playing, 0, 0);
    return dummies;
}

// Answers its length. What is hidden plays nothing.
float PlayClip(IGBaseAnimationObject& part, std::string_view clip)
{
    if (!part.IsActive())
        return 0;
    // The length is that of the current clip, so it can be asked for only after the new one has
    // been started.
    part.PlayAnimation(clip);
    return part.GetCurrentAnimatorLength();
}
}

// Subscribes once for the bar's whole life. Refresh resets the checkers but doesn't subscribe
// again, else one impact would be reported several times.
void IGBlitzTopUI::OnCreated()
{
    constexpr float IMPACT_DELAY = 0.05f;
    IGBaseUI::OnCreated();
    for (const auto& checker : collisionCheckers)
        checker->CollideStream()
            .Delay(IMPACT_DELAY)
            .Subscribe(*this, [this](const Collision&) { OnCollisionEnterTopUI(); });
}

void IGBlitzTopUI::Refresh(const StageData* stage)
{
    if (!stage || !FindMissionTargets(*stage))
        return;
    UpdateRemainCount();
    if (EScene::IsBlitzModeScene())
        UpdateEnemyInfo(MakeDummies(), 0);
    // Without this the first impact of the next game would be ignored, and HasCollided would
    // answer true from its start.
    _isCollided = false;
    for (const auto& checker : collisionCheckers)
        checker->Reset();
    Lid->SetActive(false);
    SetTXTReadyActive(false);
    OBJ_Marquee->Clear();
    EFFECTOR_Me->StopRoutines();
    Gauge->InitTimeGauge();
    TXT_Timer->text = std::to_string(BlitzConfig::ROYAL_MAX_TIME);
    ShowPlace();
}

void IGBlitzTopUI::Clear()
{
    IGBaseUI::Clear();
    OBJ_RemainFive->ForceStop();
    TargetContainer->Clear();
}

// ---- Other screens

void IGBlitzTopUI::SetCalculatedPos(float offset)
{
    // An offset of -100 makes the sides 100 higher and lifts IMG_BI by 50. The bar's own position
    // is set outright, but these two build on their present values, so a second call would add to
    // the first.
    GetComponent<UiRect>()->SetAnchoredPosition({0, offset});
    for (const auto& side : {IMG_BGLeft, IMG_BGRight})
        side->SetSize(1, side->Height() - offset);
    IMG_BI->SetAnchoredPosition(IMG_BI->AnchoredPosition() - platform::Vec2{0, offset / 2});
}

// Puts count copies on each side, one above the other: with a count of 3 and no shift they lie at
// -40, 60 and 160. Earlier copies aren't removed, so another call adds more.
void IGBlitzTopUI::CreateBGDeco(int count, float shift)
{
    constexpr float FROM_EDGE = 65;
    constexpr float DISTANCE = 100;
    constexpr float LOWEST = -40;
    for (const auto& side : {IMG_BGLeft, IMG_BGRight})
    {
        for (int i = 0; i < count; ++i)
        {
            platform::Object& deco =
                platform::Clone(*IMG_RoyalDecoTemp, &side->GetObject(), {.active = true});
            UiRect& rect = UiRect::On(deco);
            rect.SetAnchors({0, 0.5f});
            rect.SetAnchoredPosition({FROM_EDGE, static_cast<float>(i) * DISTANCE + LOWEST + shift});
        }
    }
}

// ---- The players

void IGBlitzTopUI::UpdateEnemyInfo(const std::vector<BlitzPlayers::UserDataPtr>& users, int seconds)
{
    TargetContainer->UpdateEnemyInfo(users, seconds);
}

void IGBlitzTopUI::UpdateTimeGauge(int seconds)
{
    // The label takes the number that the gauge answers, not the seconds passed in, so the two
    // agree.
    TXT_Timer->text = std::to_string(Gauge->SetTime(seconds));
    UpdateRemainCount();
    ShowPlace();
}

// While no game data is there it shows 0 of MAX_PLAYER. Later the second number is the size of the
// user list, which may be smaller.
void IGBlitzTopUI::UpdateRemainCount()
{
    const BlitzManager& match = BlitzManager::Instance();
    const bool runs = match.RunningGameData() != nullptr;
    TXT_RemainCount->text =
        platform::Format("<color=#e16919>{0}/</color>{1}", runs ? match.PlayingUserCount() : 0,
                         runs ? std::ssize(match.UserDataList()) : BlitzConfig::MAX_PLAYER);
}

// A place of 0 or less means that there is none yet, and the picture is hidden. With four
// pictures, place 1 takes the first, place 4 the last, and so does place 17. There must be at
// least one picture, or the index would fall below 0.
void IGBlitzTopUI::ShowPlace()
{
    const int place = BlitzManager::Instance().GetMyRanking();
    IMG_Place->GetObject().SetActive(place > 0);
    if (place <= 0)
        return;
    IMG_Place->sprite = _placeImages[std::min<size_t>(place, _placeImages.size()) - 1];
    TXT_Place->text = std::to_string(place);
}

// The mark calls this again with false when its time is up, which also clears Threat and the
// animator's flag. On a hidden bar the mark is put out at once, and the animator isn't touched.
void IGBlitzTopUI::SetTargeted(bool targeted)
{
    Threat->SetActive(targeted && IsActive());
    if (!IsActive() || !targeted)
        _targeted.PutOut();
    if (!IsActive())
        return;
    EFFECTOR_Me->GetAnimator()->SetBool("IsTargeted", targeted);
    if (targeted)
        _targeted.Light(*this, [this] { SetTargeted(false); });
}

platform::Vec2 IGBlitzTopUI::MePos() const
{
    return MeContainer->WorldPosition();
}

// The enumerator's name is the name of the clip, so renaming one means renaming the other.
float IGBlitzTopUI::PlayUIEffect(EEffectUIType effect)
{
    return PlayClip(*EFFECTOR_UI, platform::EnumName(effect));
}

// The sound comes even if the part is hidden. Then no clip plays, and the answer is 0.
float IGBlitzTopUI::PlayMeEffect(EEffectMeType effect)
{
    if (effect == EEffectMeType::MeContainer_Start)
        PlaySfx("sfx_royal_gauge_in");
    else if (effect == EEffectMeType::MeContainer_Heal)
        PlaySfx("sfx_royal_recovery_time");
    return PlayClip(*EFFECTOR_Me, platform::EnumName(effect));
}

// ---- The start of a game

// Only the first one of a game shakes the bar.
void IGBlitzTopUI::OnCollisionEnterTopUI()
{
    if (std::exchange(_isCollided, true))
        return;
    PlayUIEffect(EEffectUIType::IGBlitzTopUI_attack);
    PlaySfx("sfx_royal_ui_press");
}

void IGBlitzTopUI::SetTXTReadyActive(bool active)
{
    TXT_Ready->GetObject().SetActive(active);
}

void IGBlitzTopUI::CloseLid()
{
    Lid->SetActive(true);
}

void IGBlitzTopUI::StopBubbles()
{
    TargetContainer->ForEachEnemy([](EnemyListItem& enemy) { enemy.SetActivePhysics(false); });
}

// The mission of a lesson counts as a notice for as long as ActiveTutoMission keeps it on, even
// while its texts are empty.
bool IGBlitzTopUI::ShowsNotice() const
{
    return OBJ_Tuto->IsActiveSelf() || (OBJ_RemainFive && OBJ_RemainFive->IsPlay());
}

// ---- Lessons

void IGBlitzTopUI::ActiveTutoMission(bool active)
{
    // The texts are emptied when switching on as well as off, so nothing is left from the last
    // lesson. Set new ones after this call.
    OBJ_Tuto->SetActive(active);
    SetTutorialMission("");
    SetTutorialMissionDesc("");
}

void IGBlitzTopUI::SetTutorialMission(std::string_view text)
{
    TXT_TutoMission->text = std::string(text);
}

void IGBlitzTopUI::SetTutorialMissionDesc(std::string_view text)
{
    TXT_TutoMissionDesc->text = std::string(text);
}
}
