#include "versus/match/BlitzTargets.h"

#include "platform/time/Random.h"
#include "versus/ports/BarsPort.h"

#include <algorithm>
#include <iterator>

namespace game
{
using platform::Random;

void BlitzTargets::SetBlitzQuickTarget(EBlitzQuickTarget mode)
{
    _quickTarget = mode;
    UpdateTarget();
}

void BlitzTargets::UpdateTarget()
{
    switch (_quickTarget)
    {
    case EBlitzQuickTarget::TOP:
    case EBlitzQuickTarget::BOTTOM:
        PickByPlace();
        break;
    case EBlitzQuickTarget::COUNTER:
        PickAttackers();
        break;
    case EBlitzQuickTarget::MANUAL:
        break;
    default:
        _attackTargets.clear();
    }
    UpdateTargetingUI();
}

// While nobody has a place yet, attacks hit anybody.
void BlitzTargets::PickByPlace()
{
    _attackTargets.clear();
    std::vector<RankingDataPtr> rows = RankList();
    if (rows.empty())
    {
        _quickTarget = EBlitzQuickTarget::RANDOM;
        return;
    }
    if (_quickTarget == EBlitzQuickTarget::BOTTOM)
        std::ranges::reverse(rows);
    for (const RankingDataPtr& row : rows)
    {
        const UserDataPtr user = row->UserData();
        if (user && !user->IsMe() && user->IsPlaying() && AttackTargetCount() < QUICK_TARGET_COUNT)
            _attackTargets.insert(row->UserId);
    }
}

void BlitzTargets::PickAttackers()
{
    _attackTargets.clear();
    for (const std::string& id : Attackers())
        _attackTargets.insert(id);
}

std::vector<std::string> BlitzTargets::Attackers()
{
    return BarsPort::Current().Attackers();
}

void BlitzTargets::ResetTarget()
{
    _quickTarget = EBlitzQuickTarget::BOTTOM;
    _areHeld = false;
    ClearAttackTargets();
}

void BlitzTargets::ClearAttackTargets(const std::string& id)
{
    if (id.empty())
        _attackTargets.clear();
    else
        _attackTargets.erase(id);
}

bool BlitzTargets::ToggleAttackTarget(const std::string& id)
{
    return _attackTargets.erase(id) == 0 && _attackTargets.insert(id).second;
}

void BlitzTargets::TapTarget(const std::string& id)
{
    const bool isOnlyTarget = AttackTargetCount() == 1 && CheckTargetContains(id);
    ClearAttackTargets();
    if (!isOnlyTarget)
        ToggleAttackTarget(id);
    SetBlitzQuickTarget(isOnlyTarget ? EBlitzQuickTarget::RANDOM : EBlitzQuickTarget::MANUAL);
}

std::string BlitzTargets::GetAttackTargetId() const
{
    if (_attackTargets.empty())
        return GetRandomAttackTarget();
    return *std::next(_attackTargets.begin(), Random::Range(0, AttackTargetCount()));
}

std::string BlitzTargets::GetRandomAttackTarget() const
{
    std::vector<UserDataPtr> users = UserDataList();
    std::erase_if(users, [](const UserDataPtr& user) { return user->IsMe() || !user->IsPlaying(); });
    return users.empty() ? "" : users[Random::Range(0, static_cast<int>(users.size()))]->id;
}
}
