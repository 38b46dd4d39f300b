#pragma once

#include "puzzle/hud/IGBaseUI.h"
#include "puzzle/ports/VersusHudPort.h"
#include "versus/hud/bubbles/AttackMark.h"
#include "versus/match/BlitzPlayers.h"

#include <string_view>
#include <vector>

namespace game
{
class BlitzKoBonus;
class CollisionChecker;
class EnemyContainer;
class IGBlitzMarqueeText;
class IGBlitzTopRemainFiveEffect;
class IGBlitzTopUIToast;
class TimerGauge;

// The bar above the board: the player's own clock and place, how many are left, the opponents' bubbles and
// the news.
class IGBlitzTopUI final : public IGBaseUI
{
public:
    static constexpr IGBaseUIAttribute ATTRIBUTE{"Prefab/InGame/UI/Blitz/IGBlitzTopUI"};
    using EEffectMeType = VersusHudPort::EEffectMeType;
    using EEffectUIType = VersusHudPort::EEffectUIType;

    // ---- Its parts
    platform::Ref<EnemyContainer> TargetContainer;
    platform::Ref<IGBlitzMarqueeText> OBJ_Marquee;
    platform::Ref<IGBlitzTopRemainFiveEffect> OBJ_RemainFive;
    platform::Ref<BlitzKoBonus> OBJ_KoBonus;
    platform::Ref<IGBlitzTopUIToast> OBJ_Toast;

    void OnCreated() override;
    void Refresh(const StageData* stage); // Prepares it for a new game.
    void Clear() override;

    // ---- Screens that are taller or wider than the design's
    void SetCalculatedPos(float offset);
    void CreateBGDeco(int count, float shift);

    // ---- The players
    void UpdateEnemyInfo(const std::vector<BlitzPlayers::UserDataPtr>& users, int seconds);
    void UpdateTimeGauge(int seconds); // The player's own time.
    void SetTargeted(bool targeted);   // An attack has reached him. It shows for some seconds.
    platform::Vec2 MePos() const;

    // They answer the seconds that they take.
    float PlayUIEffect(EEffectUIType effect);
    float PlayMeEffect(EEffectMeType effect);

    // ---- The start of a game
    bool IsCollided() const { return _isCollided; } // A bubble has fallen onto the bar.
    void SetTXTReadyActive(bool active);
    void CloseLid();    // Presses those into the bar who still look out.
    void StopBubbles(); // They stay where they lie.

    bool ShowsNotice() const; // Something is told at its upper edge.

    // ---- The mission of a lesson
    void ActiveTutoMission(bool active);
    void SetTutorialMission(std::string_view text);
    void SetTutorialMissionDesc(std::string_view text);

private:
    void OnCollisionEnterTopUI();
    void UpdateRemainCount();
    void ShowPlace();

    platform::Ref<platform::Label> TXT_RemainCount;
    platform::Ref<platform::Label> TXT_Ready;
    std::vector<platform::Ref<CollisionChecker>> collisionCheckers;
    platform::Ref<platform::Object> Lid; // Closes the bar once all bubbles have fallen into it.
    platform::Ref<IGBaseAnimationObject> EFFECTOR_UI;

    platform::Ref<platform::Object> MeContainer;
    platform::Ref<platform::Object> Threat;
    platform::Ref<IGBaseAnimationObject> EFFECTOR_Me;
    platform::Ref<TimerGauge> Gauge;
    platform::Ref<platform::Label> TXT_Timer;
    platform::Ref<platform::Picture> IMG_Place;
    platform::Ref<platform::Label> TXT_Place;
    std::vector<platform::Sprite> _placeImages; // The first are for the best, the last is for all others.

    platform::Ref<platform::UiRect> IMG_BGLeft;
    platform::Ref<platform::UiRect> IMG_BGRight;
    platform::Ref<platform::UiRect> IMG_BI;
    platform::Ref<platform::Object> IMG_RoyalDecoTemp;

    platform::Ref<platform::Object> OBJ_Tuto;
    platform::Ref<platform::Label> TXT_TutoMission;
    platform::Ref<platform::Label> TXT_TutoMissionDesc;

    AttackMark _targeted;
    bool _isCollided = false;
};
}
