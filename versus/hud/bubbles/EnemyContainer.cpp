/*
 * Keeps references to the opponents' bubbles and passes the match's news on to them. Each update
 * drops the references whose bubble is gone, makes the missing bubbles by user id, and then hands
 * over times and sizes. Changes of target come separately, through the event subscribed to on
 * creation. Between updates the list may hold empty references, so the search by id and the loop
 * test each one.
 */
#include "versus/hud/bubbles/EnemyContainer.h"

#include "framework/core/settings/EScene.h"
#include "platform/scene/template/Fields.h"
#include "platform/scene/template/Template.h"
#include "platform/time/Random.h"
#include "puzzle/ports/TutorialPort.h"
#include "versus/match/BlitzManager.h"

#include <algorithm>

namespace game
{
using platform::Random;

FIELDS(EnemyContainer)
TEMPLATE(EnemyListItem, "Prefab/InGame/UI/Blitz/EnemyListItem")

void EnemyContainer::OnCreated()
{
    BlitzManager::Instance().TargetChangeEvent().Subscribe(
        *this, [this](const BlitzTargets::TargetSet& targets) { ShowTargets(targets); });
}

void EnemyContainer::UpdateEnemyInfo(const std::vector<BlitzPlayers::UserDataPtr>& users, int seconds)
{
    std::erase_if(_enemies, [](const auto& enemy) { return !enemy; });
    const int playing = BlitzManager::Instance().PlayingUserCount();
    for (const BlitzPlayers::UserDataPtr& user : users)
    {
        EnemyListItem* enemy = Find(user->id);
        if (!enemy)
        {
            // The player himself gets no bubble, and nobody gets one made just to burst.
            if (user->IsMe() || user->IsFinished())
                continue;
            enemy = &CreateEnemyItem(user->id);
            // A new bubble takes its first size at once instead of growing into it. NORMAL is
            // given because its own status is still NONE.
            enemy->UpdateItemScale(static_cast<int>(users.size()), EnemyStatus::NORMAL, false);
        }
        enemy->UpdataEnemyInfo(*user, seconds);
        // Comes after the update above, since the size depends on the status set there.
        enemy->UpdateItemScale(playing);
    }
}

// It starts somewhere above the bar, and falls.
EnemyListItem& EnemyContainer::CreateEnemyItem(const std::string& userId)
{
    constexpr float REACH = 200;
    auto& enemy = platform::Instantiate<EnemyListItem>(&GetObject(), {.suffix = platform::CLONE_SUFFIX});
    enemy.GetObject().SetPosition(
        {Random::ForLooks().Range(-REACH, REACH), static_cast<float>(Random::ForLooks().Range(200, 300))});
    enemy.SetUserId(userId);
    _enemies.push_back(&enemy);
    return enemy;
}

EnemyListItem* EnemyContainer::Find(const std::string& userId) const
{
    const auto found =
        std::ranges::find_if(_enemies, [&](const auto& enemy) { return enemy && enemy->UserId() == userId; });
    return found == _enemies.end() ? nullptr : found->Get();
}

// The test scene doesn't know whom its attacks hit: anybody.
EnemyListItem* EnemyContainer::GetEnemyInfo(const std::string& userId) const
{
    // The id is ignored here, so two calls for one user may give different bubbles, or none if the
    // one drawn has burst.
    if (EScene::IsBlitzModeScene() && !_enemies.empty())
        return _enemies[Random::ForLooks().Range(0, static_cast<int>(_enemies.size()))].Get();
    return Find(userId);
}

void EnemyContainer::UpdateEnemyScale(int remainCount)
{
    ForEachEnemy([remainCount](EnemyListItem& enemy) { enemy.UpdateItemScale(remainCount); });
}

void EnemyContainer::ForEachEnemy(const std::function<void(EnemyListItem&)>& action) const
{
    for (const auto& enemy : _enemies)
    {
        if (enemy)
            action(*enemy);
    }
}

void EnemyContainer::Clear()
{
    // The bubbles are objects in the scene; emptying the list alone would leave them there.
    ForEachEnemy([](EnemyListItem& enemy) { enemy.GetObject().Destroy(); });
    _enemies.clear();
}

// The first lesson has no attacks.
void EnemyContainer::ShowTargets(const BlitzTargets::TargetSet& targets) const
{
    if (!IsActive() || BlitzManager::Instance().IsInLesson({TutorialPort::VERSUS_LESSON}))
        return;
    // Every bubble is told, not just the targets, so that a mark goes out when its id leaves the
    // set.
    ForEachEnemy([&](EnemyListItem& enemy) { enemy.SetAttackTarget(targets.contains(enemy.UserId())); });
}
}
