/*
 * Plays a short animation during which the game is held. Show fills in the texts and starts
 * CO_Play, which takes the hold, waits for the length of the clip and hides the object. The hold
 * is given back in OnDisabled, so the normal end and ForceStop take the same path. _isPlaying
 * records whether there is a hold to give back.
 */
#include "versus/hud/news/IGBlitzTopRemainFiveEffect.h"

#include "framework/core/text/ProjectExtensions.h"
#include "platform/motion/Skeleton.h"
#include "platform/scene/template/Fields.h"
#include "platform/ui/Label.h"
#include "puzzle/engine/IGEngine.h"
#include "puzzle/game/IGMain.h"
#include "puzzle/hud/IGUIController.h"
#include "puzzle/hud/overlays/IGBlindUI.h"
#include "puzzle/view/Sounds.h"
#include "versus/hud/IGBlitzTopUI.h"
#include "versus/hud/bubbles/EnemyContainer.h"

namespace game
{
using ProjectExtensions::Locale;

FIELDS(IGBlitzTopRemainFiveEffect, _effect, TXT_RemainCount, TXT_AddSeconds)

namespace
{
void FollowBone(platform::Label& text, const platform::Skeleton& skeleton, std::string_view bone)
{
    // Takes over place and scale only; a turn of the bone doesn't reach the text.
    const platform::Affine place = skeleton.BonePlace(bone);
    text.GetObject().SetWorldPosition(place.origin);
    text.GetObject().SetScale(place.Scale());
}
}

void IGBlitzTopRemainFiveEffect::Show(int count)
{
    constexpr int BONUS_SECONDS = 5;
    // Ends a run that is still going, so that its hold is released before the new one begins.
    ForceStop();
    TXT_RemainCount->text = Locale("ROYAL_REMAIN_COUNT", count);
    TXT_AddSeconds->text = Locale("ROYAL_REMAIN_BONUS", BONUS_SECONDS);
    GetObject().SetActive(true);
    if (IsActive())
        StartRoutine(CO_Play());
}

platform::Routine IGBlitzTopRemainFiveEffect::CO_Play()
{
    _isPlaying = true;
    HoldGame(true);
    PlaySfx("sfx_royal_round_chage");
    _effect->Play("idle", false);
    co_await platform::Seconds(_effect->Length());
    ForceStop();
}

void IGBlitzTopRemainFiveEffect::OnDisabled()
{
    // The exchange releases once for each hold; hiding an object that wasn't playing leaves the
    // game alone.
    if (std::exchange(_isPlaying, false))
        HoldGame(false);
}

void IGBlitzTopRemainFiveEffect::HoldGame(bool hold)
{
    // Neither parent is checked for null: the object has to stand below both an IGMain and an
    // IGBlitzTopUI.
    const auto* game = GetObject().GetInParents<IGMain>();
    IGBlindUI& dimmer = game->UIController().BackgroundDimmedUI();
    if (hold)
        dimmer.Show();
    else
        dimmer.Hide();
    game->Engine().SetActiveController(!hold);
    GetObject().GetInParents<IGBlitzTopUI>()->TargetContainer->ForEachEnemy(
        [hold](EnemyListItem& enemy) { enemy.SetActivePhysics(hold); });
}

void IGBlitzTopRemainFiveEffect::OnLateFrame()
{
    FollowBone(*TXT_RemainCount, *_effect, "t1");
    FollowBone(*TXT_AddSeconds, *_effect, "t2");
}
}
