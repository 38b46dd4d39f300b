/*
 * Fades and poses a block's look while it spawns, falls and lands. SPAWNED hides it, each
 * UPDATE_TRANSFORM sets its alpha from the distance travelled and stretches it by its speed, and
 * COMPLETE_TO_UPDATE_TRANSFORM starts the bounce routine. Stretch and bounce share _bouncing, the
 * look whose pose may be away from rest, and each ends the other before it sets a pose. StopBounce
 * is the way back to the rest pose.
 */
#include "puzzle/view/looks/blocks/BlockBaseTypeAnimation.h"

#include "framework/ui/effects/Effector.h"
#include "platform/motion/Animator.h"
#include "platform/motion/Curve.h"
#include "platform/scene/template/Fields.h"
#include "puzzle/model/EConfig.h"
#include "puzzle/model/MovableTileObject.h"
#include "puzzle/view/ETileDrawType.h"
#include "puzzle/view/TileDisplayObject.h"

#include <algorithm>
#include <cmath>
#include <numbers>

namespace game
{
FIELDS(BlockBaseTypeAnimation)

namespace
{
using Config = BlockBaseTypeAnimation::Config;
using platform::Curve;

// The curves are asked at the bounce's progress, so they have come to rest before it ends.
constexpr float END = Config::CUTION_TIME;
constexpr float SQUASH = END * 0.125f;
constexpr float STRETCH = END / 2.8f;
// The keys lie at progress 0, 0.1, 0.286, 0.5, 0.571 and 0.8. The bounce lasts 0.8 seconds, so the
// block is at rest after 0.64 of them.
const Curve HEIGHT{{0, 0},
                   {SQUASH, Config::CUTION_HEIGHT_1},
                   {STRETCH, Config::CUTION_HEIGHT_2},
                   {END / 1.6f, Config::CUTION_HEIGHT_3},
                   {END / 1.4f, Config::CUTION_HEIGHT_4},
                   {END, 0}};
// Width and height go opposite ways: 1.03 by 0.985 at the squash, 0.985 by 1.03 at the stretch.
const Curve SCALE_X{
    {0, 1}, {SQUASH, 1 + Config::CUTION_SCALE}, {STRETCH, 1 - Config::CUTION_SCALE / 2}, {END, 1}};
const Curve SCALE_Y{
    {0, 1}, {SQUASH, 1 - Config::CUTION_SCALE / 2}, {STRETCH, 1 + Config::CUTION_SCALE}, {END, 1}};

struct Pose
{
    platform::Vec2 position = {};
    platform::Vec2 scale{1, 1};
    float rotation = 0;
};

// Turns the block about a point near its foot.
Pose Rocked(float degrees)
{
    constexpr float PIVOT_DISTANCE = 28;
    const float angle = degrees * std::numbers::pi_v<float> / 180;
    // The offset keeps a point 28 below the origin in place while the root turns about its own
    // origin. For -5 degrees it is about 2.4 to the right and 0.1 down.
    return {.position = {-std::sin(angle) * PIVOT_DISTANCE, (std::cos(angle) - 1) * PIVOT_DISTANCE},
            .rotation = degrees};
}

// The same curve is read as degrees after a diagonal slide, with opposite signs for the two sides,
// and as a vertical offset for any other direction.
Pose BouncePose(uint32_t direction, float progress)
{
    const float height = HEIGHT.At(progress);
    if (direction == EDirection::BOTTOM_RIGHT)
        return Rocked(height);
    if (direction == EDirection::BOTTOM_LEFT)
        return Rocked(-height);
    return {.position = {0, height}, .scale = {SCALE_X.At(progress), SCALE_Y.At(progress)}};
}

void SetPose(const TileDisplayObject& look, const Pose& pose)
{
    for (platform::Object* root : {&look.TypeRoot(), &look.SubTypeRoot()})
    {
        root->SetPosition(pose.position);
        root->SetScale(pose.scale);
        root->SetRotation(pose.rotation);
    }
}

// The faster it falls, the longer it is drawn. One that comes onto the board grows out of its edge, and isn't
// seen above it.
Pose Falling(float speed, float alpha)
{
    constexpr float SMALLEST = 0.4f;
    constexpr float LONGEST = 0.16f;
    constexpr float THINNEST = 0.08f;
    // Capped, so that a greater speed can't distort the block further. At full alpha, half the
    // maximum speed gives a scale of 0.96 by 1.08, and the maximum 0.92 by 1.16.
    const float share = std::min(speed / MovableTileObject::Config::SLIDING_MAX_DISTANCE_PER_FRAME, 1.0f);
    const float size = std::lerp(SMALLEST, 1.0f, alpha);
    return {.position = {0, (alpha - 1) * EConfig::TileObject::HALF_HEIGHT},
            .scale = platform::Vec2{1 - THINNEST * share, 1 + LONGEST * share} * size};
}

float TravelledShare(const TileObject& block)
{
    // The cast is unchecked: callers must pass a movable object. From one cell's height on, the
    // share stays 1.
    const float distance = static_cast<const MovableTileObject&>(block).MovingTotalDistance();
    return std::clamp(distance / EConfig::TileObject::HEIGHT, 0.0f, 1.0f);
}
}

void BlockBaseTypeAnimation::Draw(uint8_t drawType, TileObject& object, const DrawData& data)
{
    switch (drawType)
    {
    case ETileDrawType::SPAWNED:
        return SetAlpha(0);
    case ETileDrawType::UPDATE_TRANSFORM:
        // The fade comes first because Stretch sizes the block by the alpha that it sets.
        FadeIn(object);
        return Stretch(object);
    case ETileDrawType::COMPLETE_TO_UPDATE_TRANSFORM:
        EnableAnimation();
        return StartBounce(object);
    case ETileDrawType::ALPHA:
        return SetAlpha(data.Get<float>());
    }
}

void BlockBaseTypeAnimation::Clear()
{
    IGBaseAnimationObject::Clear();
    SetAlpha(1);
    StopBounce();
}

void BlockBaseTypeAnimation::FadeIn(const TileObject& block)
{
    // Once the block is fully visible, further falls leave its alpha alone; it fades in again only
    // after something has lowered the alpha, as SPAWNED does.
    if (_rendererAlpha != 1)
        SetAlpha(TravelledShare(block));
}

void BlockBaseTypeAnimation::FadeOut(const TileObject& block)
{
    if (_rendererAlpha != 0)
        SetAlpha(1 - TravelledShare(block));
}

void BlockBaseTypeAnimation::Stretch(const TileObject& block)
{
    const auto& falling = static_cast<const MovableTileObject&>(block);
    if (falling.Direction() != EDirection::BOTTOM)
        return StopBounce();
    // Only the routine is stopped, since the pose is overwritten right below.
    _bounce.Stop();
    _bouncing = &block.Look();
    SetPose(*_bouncing, Falling(falling.CurrentVelocity(), _rendererAlpha));
}

void BlockBaseTypeAnimation::StartBounce(const TileObject& block)
{
    // Must come before _bouncing is set, because it clears it; the routine then reads _bouncing
    // for every pose.
    StopBounce();
    _bouncing = &block.Look();
    _bounce =
        StartRoutine(Co_PlayMoveCompleteAnimation(static_cast<const MovableTileObject&>(block).Direction()));
}

void BlockBaseTypeAnimation::StopBounce()
{
    _bounce.Stop();
    // The exchange makes a second call do nothing. The routine is stopped first, or it would go on
    // posing a look that is no longer noted.
    if (const TileDisplayObject* look = std::exchange(_bouncing, nullptr))
        SetPose(*look, {});
}

void BlockBaseTypeAnimation::StopStretch()
{
    // A pose without a running routine can only be a stretch.
    if (!_bounce.IsRunning())
        StopBounce();
}

platform::Routine BlockBaseTypeAnimation::Co_PlayMoveCompleteAnimation(uint32_t direction)
{
    co_await platform::NextFrame();
    for (float progress = 0; progress <= 1;)
    {
        progress += platform::Time::Delta() / Config::CUTION_TIME;
        // Progress may pass 1 on the last turn, which does no harm as the curves have settled by
        // then.
        SetPose(*_bouncing, BouncePose(direction, progress));
        co_await platform::NextFrame();
    }
    StopBounce();
}

void BlockBaseTypeAnimation::SamplingDefaultAnimation()
{
    // There may be no animator. A disabled one stays so until EnableAnimation, which the landing
    // calls.
    if (platform::Animator* animation = Effector().GetAnimation())
        animation->SetEnabled(false);
}

void BlockBaseTypeAnimation::EnableAnimation()
{
    if (platform::Animator* animation = Effector().GetAnimation())
        animation->SetEnabled(true);
}
}
