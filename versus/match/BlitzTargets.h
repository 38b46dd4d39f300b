#pragma once

#include "platform/time/Subject.h"
#include "puzzle/ports/VersusPort.h"
#include "versus/match/BlitzPlayers.h"

#include <optional>
#include <set>
#include <string>

namespace game
{
// None, Top, Counter, Bottom, Random and Manual, in this order.
using EBlitzQuickTarget = VersusPort::EQuickTarget;

// Whom the player's attacks hit.
class BlitzTargets : public BlitzPlayers
{
public:
    using TargetSet = std::set<std::string>;
    static constexpr int QUICK_TARGET_COUNT = 3; // The most that a mode picks.

    EBlitzQuickTarget BlitzQuickTarget() const { return _aim.mode; }
    void SetBlitzQuickTarget(EBlitzQuickTarget mode); // Also picks targets by it.
    void UpdateTarget();                              // Picks anew, for places have changed.
    void ResetTarget() { _aim = {}; }                 // Back to Bottom, with nobody picked.

    // ---- Those who are picked
    void ClearAttackTargets(const std::string& id = {}); // An empty id stands for all.
    bool ToggleAttackTarget(const std::string& id);      // True if he is one now.
    bool CheckTargetContains(const std::string& id) const { return _aim.targets.contains(id); }
    int AttackTargetCount() const { return static_cast<int>(_aim.targets.size()); }
    const TargetSet& AttackTargets() const { return _aim.targets; }
    void UpdateTargetingUI() { _targetChanges.Send(_aim.targets); }
    const platform::Stream<TargetSet>& TargetChangeEvent() const { return _targetChanges; }
    // What a tap on a player does: he is the only target then, or no longer one.
    void TapTarget(const std::string& id);
    // A lesson has had him pick one, and needs that one to stay marked.
    void HoldTargets(bool holds) { _aim.isHeld = holds; }
    bool AreTargetsHeld() const { return _aim.isHeld; }

    // Who has attacked the player in the last seconds, by the marks on the bubbles.
    static std::vector<std::string> Attackers();

    // ---- The next attack's target; empty if nobody is left
    std::string GetAttackTargetId() const;
    std::string GetRandomAttackTarget() const;

private:
    void PickByPlace();
    void PickAttackers();

    struct Aim
    {
        EBlitzQuickTarget mode = EBlitzQuickTarget::BOTTOM;
        TargetSet targets;
        bool isHeld = false;
    };

    Aim _aim;
    platform::Subject<TargetSet> _targetChanges;
};
}
