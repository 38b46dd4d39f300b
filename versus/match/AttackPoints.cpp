// Attack points, and the time that they and others bring.
#include "puzzle/model/records/Versus.h"
#include "puzzle/model/store/IGEntityManager.h"
#include "puzzle/ports/TutorialPort.h"
#include "versus/match/BlitzManager.h"
#include "versus/match/Bonuses.h"
#include "versus/match/rules/BlitzConfig.h"
#include "versus/ports/BarsPort.h"

#include <algorithm>

namespace game
{
// A total that reaches the maximum is spent at once through UseAttackPoint, which calls back here
// with a negative amount. This ends after one round, since what is left is below the maximum.
void BlitzManager::ChangeAttackPoint(float delta)
{
    // The first lessons don't have them yet.
    const bool isTaught =
        !IsInLesson({TutorialPort::VERSUS_LESSON, TutorialPort::ATTACK_LESSON, TutorialPort::BOMB_LESSON});
    if (!IsPlaying() || !isTaught || delta == 0)
        return;
    // A loss larger than what is there ends at zero.
    _match.attackPoint = std::max(0.0f, _match.attackPoint + delta);
    BarsPort::Current().ShowAttackPoints(_match.attackPoint);
    if (_match.attackPoint >= BlitzConfig::MAX_ATTACK_POINT)
        UseAttackPoint();
}

void BlitzManager::UseAttackPoint()
{
    if (_match.attackPoint < BlitzConfig::HALF_ATTACK_POINT)
        return;
    EngineExtension::CreateEntityData(BlitzUseAttackPoint{});
    // Full hundreds go first: 230 points give 2, so 200 are spent for 30 seconds and 30 stay.
    // Without a full hundred the half price applies: of 70 points, 50 are spent for 5 seconds and
    // 20 stay.
    const int hundreds = static_cast<int>(_match.attackPoint) / BlitzConfig::MAX_ATTACK_POINT;
    const int spent =
        hundreds > 0 ? hundreds * BlitzConfig::MAX_ATTACK_POINT : BlitzConfig::HALF_ATTACK_POINT;
    const int seconds =
        hundreds > 0 ? hundreds * BlitzConfig::FULL_ATTACK_POINT_TIME : BlitzConfig::HALF_ATTACK_POINT_TIME;
    ChangeAttackPoint(static_cast<float>(-spent));
    // The boost's seconds are added once per use, however many hundreds were spent.
    sendAddTimeMessage(seconds * 1000 +
                       static_cast<int64_t>(BoostBonus(EBoostType::AttackPointRecoverBonus) * 1000));
}

float BlitzManager::GetAttackPoint(EBlitzQuickTarget mode) const
{
    const Static& values = Static::Instance();
    switch (mode)
    {
    case EBlitzQuickTarget::TOP:
        return values.RoyalAttackPoint(EAttackPointType::AttackTop);
    case EBlitzQuickTarget::COUNTER:
        // The value counts once per attacker, and once if there is none: 2 points become 6 with
        // three attackers.
        return values.RoyalAttackPoint(EAttackPointType::AttackCounter) *
               static_cast<float>(std::max<size_t>(Attackers().size(), 1));
    case EBlitzQuickTarget::BOTTOM:
        return values.RoyalAttackPoint(EAttackPointType::AttackBottom);
    case EBlitzQuickTarget::RANDOM:
    case EBlitzQuickTarget::MANUAL:
        return values.RoyalAttackPoint(EAttackPointType::Attack);
    default:
        return 1;
    }
}

void BlitzManager::sendAddTimeMessage(int64_t milliseconds)
{
    // No time is asked for once the match has finished.
    if (_match.state != EGameState::Finish)
        _match.room->OnAddTime(milliseconds);
}
}
