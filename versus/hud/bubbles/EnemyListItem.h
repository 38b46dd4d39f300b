#pragma once

#include "framework/core/behaviours/QelUI.h"

#include <string>

namespace game
{
enum class EnemyStatus : uint8_t
{
    NONE,
    TOP3,
    NORMAL,
    STRUGGLE,
    DANGER,
    GAMEOVER,
};

// An opponent's bubble.
class EnemyListItem final : public QelUI
{
public:
    const std::string& UserId() const { return _userId; }
    EnemyStatus Status() const { return _status; }
    bool IsTargeting() const { return false; }   // he is one of the player's targets
    bool IsTargetingMe() const { return false; } // he has attacked the player in the last seconds
    void SetTargetingMe(bool targeting) {}
    void SetActivePhysics(bool active) {}

private:
    std::string _userId = "0";
    EnemyStatus _status = EnemyStatus::NONE;
};
}
