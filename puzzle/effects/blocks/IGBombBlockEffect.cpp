/*
 * Plays a bomb's removal clip, whose variant depends on whether the bomb was defused, and posts
 * trigger and completion to the rules. Outside the test scene, a bomb that went off also sends a
 * trail whose arrival plays the portrait's damage.
 */
#include "puzzle/effects/blocks/IGBombBlockEffect.h"

#include "framework/core/settings/EScene.h"
#include "puzzle/effects/blocks/VersusTrail.h"
#include "puzzle/model/TileObject.h"
#include "puzzle/ports/VersusHudPort.h"
#include "puzzle/view/ETileDrawType.h"
#include "puzzle/view/TileDisplayObject.h"

namespace game
{
using platform::Seconds;

namespace
{
void StrikePortrait()
{
    VersusHudPort& hud = VersusHudPort::Current();
    hud.PlayMeEffect(VersusHudPort::EEffectMeType::MeContainer_Damage);
    hud.PlayUIEffect(VersusHudPort::EEffectUIType::IGBlitzTopUI_attack);
}
}

platform::Routine IGBombBlockEffect::Co_Remove()
{
    TileObject& bomb = Target();
    // Read before PostTrigger, since PostComplete still needs the answer afterwards.
    const bool isLast = IsLastLayer();
    const bool isDefused = !HasGoneOff(Info());
    bomb.Look().DrawType(ETileDrawType::REMOVE, {isDefused});
    const ClipTimes clip = bomb.Look().TypeTimes();
    if (!isDefused && !EScene::IsTestIGScene())
        SendTrailToMe(Mono(), IGResources::FX_ROYAL_TRAIL_ENEMY, CellPosition(bomb.Index()), StrikePortrait);

    // With trigger 0 and length 0.5 the trigger is posted after 0.5 s, and the completion right
    // behind it.
    const bool hasTrigger = clip.trigger > 0;
    co_await Seconds(hasTrigger ? clip.trigger : clip.length);
    PostTrigger(bomb);
    if (hasTrigger)
        co_await Seconds(clip.AfterTrigger());
    PostComplete(bomb, isLast);
}
}
