#pragma once

#include "framework/core/behaviours/QelUI.h"
#include "versus/hud/bubbles/EnemyListItem.h"
#include "versus/match/BlitzPlayers.h"

#include <functional>
#include <string>
#include <vector>

namespace game
{
// The opponents' bubbles.
class EnemyContainer final : public QelUI
{
public:
    void UpdateEnemyInfo(const std::vector<BlitzPlayers::UserDataPtr>& users, int seconds) {}
    EnemyListItem* GetEnemyInfo(const std::string& userId) const { return nullptr; } // none for who is out
    void UpdateEnemyScale(int remainCount) {}
    void ForEachEnemy(const std::function<void(EnemyListItem&)>& action) const {}
    void Clear() {}
};
}
