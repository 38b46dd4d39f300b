/*
 * Draws a bowl that either has fish or is empty, by its type value, and runs the change between
 * the two as a routine. Other code can tell that the change is over by the bowl's state, which the
 * routine sets back to IDLE. IsHit spans the time from a hit until the fish are hidden and keeps
 * touches out meanwhile.
 */
#include "puzzle/view/looks/collecting/ObstacleFishBowlTypeAnimation.h"

#include "platform/data/Format.h"
#include "platform/scene/template/Fields.h"
#include "puzzle/model/TileObject.h"
#include "puzzle/view/ETileObjectAnimation.h"
#include "puzzle/view/Sounds.h"
#include "puzzle/view/TileDisplayObject.h"
#include "puzzle/view/looks/collecting/IsDeactivated.h"

namespace game
{
using Clip = ETileObjectAnimation;
using platform::Format;

FIELDS(ObstacleFishBowlTypeAnimation)

namespace
{
constexpr uint8_t EMPTY = 0;
constexpr uint8_t WITH_FISH = 1;
constexpr int FISH_COUNT = 4;

std::string_view IdleClip(bool hasFish)
{
    return hasFish ? Clip::OB_FISHBOWL_EXIST_IDLE : Clip::OB_FISHBOWL_EMPTY_IDLE;
}
}

void ObstacleFishBowlTypeAnimation::Clear()
{
    IsHit = false;
    IGBaseAnimationObject::Clear();
}

void ObstacleFishBowlTypeAnimation::Draw(uint8_t drawType, TileObject& obstacle, const DrawData&)
{
    // A cell that only stands in for its parent is made empty on each draw, whatever the code, and
    // shows nothing.
    if (IsDeactivated(obstacle.Look()))
        return obstacle.ChangeTypeTo(obstacle.Type(), EMPTY, ETileDrawType::NONE);
    // Only 0 and 1 have clips.
    if (obstacle.TypeValue() > WITH_FISH)
        return;
    const bool hasFish = obstacle.TypeValue() == WITH_FISH;
    switch (drawType)
    {
    case ETileDrawType::CREATED:
        SetFishActive(hasFish);
        PlayAnimation(IdleClip(hasFish));
        break;
    case ETileDrawType::IDLE:
        if (!hasFish) // A hit may come while they still dive.
            SetFishActive(false);
        PlayAnimation(IdleClip(hasFish));
        break;
    case ETileDrawType::REMOVE:
        PlaySfx("sfx_hit_fishbowl");
        IsHit = true;
        PlayAnimation(Clip::OB_FISHBOWL_HIT);
        break;
    case ETileDrawType::TOUCH:
        ShowTouch(obstacle);
        break;
    case ETileDrawType::TO_EMPTY:
        // A change still under way would otherwise play its next clip over the removal.
        StopRoutines();
        PlayAnimation(hasFish ? Clip::OB_FISHBOWL_REMOVE : Clip::OB_FISHBOWL_REMOVE2);
        break;
    case ETileDrawType::CHANGED_TO_STAUS:
        PlaySfx("sfx_action_fishbowl");
        // Two changes at once would fight over the clip and the fish, so the newer one takes over.
        StopRoutines();
        StartRoutine(Co_ChangeStatus(obstacle, hasFish));
        break;
    case ETileDrawType::DEACTIVE:
        PlayAnimation(Clip::OB_FISHBOWL_DEACTIVATE);
        break;
    }
}

void ObstacleFishBowlTypeAnimation::ShowTouch(const TileObject& bowl)
{
    // The touch clip ends in the idle clip with fish, so it would spoil a hit, a change or an
    // empty bowl.
    if (!ETileObjectState::IsIdle(bowl.State()) || IsHit || bowl.TypeValue() != WITH_FISH)
        return;
    PlaySfx("sfx_touch_fishbowl");
    PlayAnimation({Clip::OB_FISHBOWL_EXIST_TOUCH, Clip::OB_FISHBOWL_EXIST_IDLE});
}

// Hits don't end it.
platform::Routine ObstacleFishBowlTypeAnimation::Co_ChangeStatus(TileObject& bowl, bool hasFish)
{
    // They must be there before the clip that shows them starts.
    if (hasFish)
        SetFishActive(true);
    for (const std::string_view clip :
         {hasFish ? Clip::OB_FISHBOWL_SHOW : Clip::OB_FISHBOWL_HIDE, IdleClip(hasFish)})
    {
        PlayAnimation(clip);
        // The length is that of the clip just started, so it can't be read any earlier.
        co_await platform::Seconds(GetCurrentAnimatorLength());
        if (clip == Clip::OB_FISHBOWL_HIDE)
        {
            IsHit = false;
            // Done only after the clip, so that the fish stay in sight while they leave. An
            // emptied bowl thus plays OB_FISHBOWL_HIDE, loses its fish and goes on to its empty
            // idle clip.
            SetFishActive(false);
        }
        // Reached after the first clip already, so the bowl is idle before its idle clip has run
        // through.
        bowl.ChangeStateTo(ETileObjectState::IDLE);
    }
}

void ObstacleFishBowlTypeAnimation::SetFishActive(bool enable, int fishIndex)
{
    for (int number = 1; number <= FISH_COUNT; ++number)
    {
        platform::Object* fish = GetObject().Find(Format("root/root/fish_{0}", number));
        // A fish that the template lacks is skipped. An index above ALL_FISH picks the one with
        // that number, from 1 to 4.
        if (fish && (fishIndex <= ALL_FISH || fishIndex == number))
            fish->SetActive(enable);
    }
}
}
