/*
 * Holds what the attack effects share: finding a bubble in the top bar, and playing a shot to its
 * end. The bar must exist whenever a bubble is looked up.
 */
#include "versus/hud/effects/ShotEffect.h"

#include "puzzle/view/ESortingLayer.h"
#include "puzzle/view/Sounds.h"
#include "versus/hud/BlitzBars.h"
#include "versus/hud/IGBlitzTopUI.h"
#include "versus/hud/bubbles/EnemyContainer.h"

namespace game
{
EnemyListItem* ShotEffect::FindEnemy(const std::string& userId)
{
    return BlitzBars::Instance().Top->TargetContainer->GetEnemyInfo(userId);
}

EnemyListItem* ShotEffect::FindPlaying(const std::string& userId)
{
    EnemyListItem* enemy = FindEnemy(userId);
    // A bubble that is out stays on the screen for its farewell, so being found isn't enough.
    return enemy && enemy->Status() != EnemyStatus::GAMEOVER ? enemy : nullptr;
}

platform::Vec2 ShotEffect::PositionOf(const EnemyListItem& enemy)
{
    return enemy.GetObject().WorldPosition();
}

platform::Routine ShotEffect::Co_Shoot(const IGResources& shot, std::string_view clip, platform::Vec2 from,
                                       platform::Vec2 to)
{
    const EffectPiece beam = DequeueAt(shot, from);
    beam.SetLayer(ESortingLayer::L_INGAME_FRONT);
    // Aimed once; a bubble that moves during the flight isn't followed.
    AimBeam(beam, from, to);
    PlaySfx("sfx_royal_attack_shoot");
    co_await Co_PlayOnce(beam, clip);
}
}
