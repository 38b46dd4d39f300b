#pragma once

#include "framework/core/behaviours/QelUI.h"
#include "versus/hud/bubbles/EnemyListItem.h"
#include "versus/match/BlitzTargets.h"

#include <functional>
#include <string>
#include <vector>

namespace game
{
// The opponents' bubbles. They have no order: where each lies is up to how they have fallen.
class EnemyContainer final : public QelUI
{
public:
    void OnCreated() override;

    // Makes a bubble for whoever has none, and shows how everybody stands.
    void UpdateEnemyInfo(const std::vector<BlitzPlayers::UserDataPtr>& users, int seconds);
    EnemyListItem* GetEnemyInfo(const std::string& userId) const; // None for who is gone.
    void UpdateEnemyScale(int remainCount);
    void ForEachEnemy(const std::function<void(EnemyListItem&)>& action) const;
    void Clear();

private:
    EnemyListItem* Find(const std::string& userId) const;
    EnemyListItem& CreateEnemyItem(const std::string& userId);
    void ShowTargets(const BlitzTargets::TargetSet& targets) const;

    std::vector<platform::Ref<EnemyListItem>> _enemies; // Those that have burst read as none.
};
}
