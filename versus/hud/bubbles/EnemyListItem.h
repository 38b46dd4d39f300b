#pragma once

#include "framework/core/behaviours/QelUI.h"
#include "platform/motion/Tween.h"
#include "realtime/records/versus/WSBlitzGameData.h"
#include "versus/hud/bubbles/AttackMark.h"
#include "versus/hud/bubbles/EnemyStatus.h"

#include <string>
#include <string_view>
#include <vector>

namespace platform
{
class Picture;
}

namespace game
{
class IGBaseAnimationObject;
class TimerGauge;

// An opponent's bubble: his portrait, in a ring of the time that he has left. It is solid and falls into the
// top bar; a tap makes him the player's target. It grows with his place, and as others go.
class EnemyListItem final : public QelUI
{
public:
    // What plays a clip: the whole bubble, the sign of an attack over it, or the mark of a target.
    enum class EAnimationCategory : uint8_t
    {
        LIFECYCLE,
        NSTATUS,
        TARGETING,
    };

    void OnCreated() override;

    void SetUserId(const std::string& userId); // Also shows his portrait.
    const std::string& UserId() const { return _userId; }
    EnemyStatus Status() const { return _status; }
    // His time, and whether he is out, as the room has last told. The test scene has no room; there everybody
    // has `testSeconds`.
    void UpdataEnemyInfo(const WSBlitzGameData::UserData& user, int testSeconds);
    // NONE stands for the status that he has now.
    void UpdateItemScale(int remainCount, EnemyStatus status = EnemyStatus::NONE, bool isSmooth = true);
    // It falls and is pushed, or stays where it is; it grows in either case.
    void SetActivePhysics(bool active);

    // ---- He is one of the player's targets
    bool IsTargeting() const { return _isTargeting; }
    void SetAttackTarget(bool isTarget);

    // ---- He has attacked the player in the last seconds
    bool IsTargetingMe() const { return _attackOnMe.IsLit(); }
    void SetTargetingMe(bool isAttacker);

    // ---- What happens to him
    void ShowAnimation(EAnimationCategory category, std::string_view clip);
    void ShowAttackByMe();   // The player has hit him.
    void ShowEnemyAlert();   // He attacks the player.
    platform::Tween Shake(); // Shakes the portrait.

private:
    void KnockOut();
    void StayInside();
    EnemyStatus SizeClass(EnemyStatus status) const;
    float SizeAt(int remainCount, EnemyStatus status) const;
    IGBaseAnimationObject& Part(EAnimationCategory category) const;

    std::vector<platform::Ref<IGBaseAnimationObject>> _effector; // Indexed by EAnimationCategory.
    platform::Ref<platform::Object> Profile;
    platform::Ref<platform::Picture> IMG_Profile;
    platform::Ref<TimerGauge> Gauge;

    std::string _userId = "0";
    EnemyStatus _status = EnemyStatus::NONE;
    bool _isTargeting = false;
    AttackMark _attackOnMe;
    float _size = 0;
    platform::Tween _growing;
    platform::Tween _stepping;
};
}
