/*
 * Keeps the set of player ids that the next attack may hit and refills it by the chosen mode.
 * SetBlitzQuickTarget stores the mode and hands over to UpdateTarget, which picks by place or by
 * recent attackers, leaves a manual choice alone or empties the set, and then sends the set to its
 * listeners. When an attack is due, GetAttackTargetId draws one id from the set, or from the other
 * players still in the game if the set is empty.
 */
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
    _aim.mode = mode;
    UpdateTarget();
}

void BlitzTargets::UpdateTarget()
{
    switch (_aim.mode)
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
        _aim.targets.clear();
    }
    UpdateTargetingUI();
}

// While nobody has a place yet, attacks hit anybody.
void BlitzTargets::PickByPlace()
{
    _aim.targets.clear();
    std::vector<RankingDataPtr> rows = RankList();
    // The mode itself changes here, so later updates stay at random until it is set anew or reset.
    if (rows.empty())
    {
        _aim.mode = EBlitzQuickTarget::RANDOM;
        return;
    }
    if (_aim.mode == EBlitzQuickTarget::BOTTOM)
        std::ranges::reverse(rows);
    for (const RankingDataPtr& row : rows)
    {
        const UserDataPtr user = row->UserData();
        // With BOTTOM, five places and the player fourth, the rows run 5, 4, 3, 2, 1 and the set
        // gets places 5, 3 and 2.
        if (user && !user->IsMe() && user->IsPlaying() && AttackTargetCount() < QUICK_TARGET_COUNT)
            _aim.targets.insert(row->UserId);
    }
}

void BlitzTargets::PickAttackers()
{
    _aim.targets.clear();
    for (const std::string& id : Attackers())
        _aim.targets.insert(id);
}

std::vector<std::string> BlitzTargets::Attackers()
{
    return BarsPort::Current().Attackers();
}

void BlitzTargets::ClearAttackTargets(const std::string& id)
{
    if (id.empty())
        _aim.targets.clear();
    else
        _aim.targets.erase(id);
}

bool BlitzTargets::ToggleAttackTarget(const std::string& id)
{
    // An id that was there is erased and ends the expression with false; only one that was missing
    // gets inserted.
    return _aim.targets.erase(id) == 0 && _aim.targets.insert(id).second;
}

void BlitzTargets::TapTarget(const std::string& id)
{
    // Has to be read before the set is cleared, or a second tap on the same player could never
    // release him.
    const bool isOnlyTarget = AttackTargetCount() == 1 && CheckTargetContains(id);
    ClearAttackTargets();
    if (!isOnlyTarget)
        ToggleAttackTarget(id);
    SetBlitzQuickTarget(isOnlyTarget ? EBlitzQuickTarget::RANDOM : EBlitzQuickTarget::MANUAL);
}

std::string BlitzTargets::GetAttackTargetId() const
{
    if (_aim.targets.empty())
        return GetRandomAttackTarget();
    return *std::next(_aim.targets.begin(), Random::Range(0, AttackTargetCount()));
}

std::string BlitzTargets::GetRandomAttackTarget() const
{
    std::vector<UserDataPtr> users = UserDataList();
    std::erase_if(users, [](const UserDataPtr& user) { return user->IsMe() || !user->IsPlaying(); });
    return users.empty() ? "" : users[Random::Range(0, static_cast<int>(users.size()))]->id;
}
}
