#pragma once

#include "puzzle/effects/IGBaseEffect.h"

#include <string>
#include <string_view>

namespace game
{
class EnemyListItem;

// A shot between the board and the opponents' bubbles, or from one bubble to another.
class ShotEffect : public IGBaseEffect
{
protected:
    static EnemyListItem* FindEnemy(const std::string& userId);   // None for who is gone.
    static EnemyListItem* FindPlaying(const std::string& userId); // None for who is gone, or just going.
    static platform::Vec2 PositionOf(const EnemyListItem& enemy);
    platform::Routine Co_Shoot(const IGResources& shot, std::string_view clip, platform::Vec2 from,
                               platform::Vec2 to);
};
}
