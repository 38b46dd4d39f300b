/*
 * Moves a piece in a straight or diagonal line with constant acceleration. UpdateVelocity turns
 * the elapsed time into this frame's distance, UpdateTransform applies it along the direction, and
 * CheckMoveComplete stops the piece at its target. They share the distance fields, so the order
 * within a frame matters.
 */
#include "puzzle/model/MovableTileObject.h"

#include "platform/time/Time.h"

#include <algorithm>

namespace game
{
void MovableTileObject::Initialize(int index, uint8_t type, uint8_t typeValue, uint8_t subType,
                                   uint8_t subTypeValue)
{
    TileObject::Initialize(index, type, typeValue, subType, subTypeValue);
    // The base class sets the state directly and not through ChangeStateTo, so the previous state
    // has to be reset here.
    _prevState = ETileObjectState::IDLE;
    _direction = EDirection::NONE;
    _movingTotalDistance = 0;
    _throughWarp = false;
    SetInitialSpeed(Config::SLIDING_INITIAL_SPEED);
}

void MovableTileObject::ChangeStateTo(uint64_t state)
{
    _prevState = _state;
    _state = state;
    if (state == ETileObjectState::IDLE || state == ETileObjectState::SWAP_IDLE)
        FrameCount = SwapFrameCount = platform::Time::Frame();
}

void MovableTileObject::SetInitialSpeed(float speed)
{
    _initialSpeed = speed;
    _squaredInitialSpeed = speed * speed;
}

void MovableTileObject::ClearVelocity()
{
    _currentVelocity = 0;
    _movingTotalDuration = 0;
    _movingTotalDistance = 0;
    _movingCurrentFrameDistance = 0;
}

void MovableTileObject::UpdateVelocity()
{
    const float covered = _movingTotalDistance;
    const float frame = platform::Time::Delta();
    _movingTotalDuration += frame;
    _currentVelocity = _initialSpeed + _movingTotalDuration * Config::SLIDING_ACCELERATION;
    // Distance follows from speed as (v² - v0²) / 2a. From rest at v0 = 250, a frame of 0.02 s
    // gives v = 302 and 28704 / 5200 + 1.26, about 6.78 pixels. The constant is part of each
    // total, so it cancels out of later differences.
    _movingTotalDistance =
        (_currentVelocity * _currentVelocity - _squaredInitialSpeed) / Config::SLIDING_ACCELERATION_2X +
        Config::MOVE_SPEED_DEFAULT;
    // The cap grows with the frame time: 30 pixels for 0.02 s. The total stays uncapped, so
    // distance cut off here is not made up later.
    _movingCurrentFrameDistance =
        std::clamp(_movingTotalDistance - covered, 0.0f, _movingMaxDistancePerFrame * frame);
}

void MovableTileObject::UpdateTransform()
{
    if (!EDirection::IsNamed(_direction) || _direction == EDirection::CENTER)
        return;
    const int x = EDirection::StepX(_direction);
    const int y = -EDirection::StepY(_direction); // Rows count downwards.
    const bool diagonal = x && y;
    const float distance = _movingCurrentFrameDistance * (diagonal ? Config::ADJUST_FACTOR : 1);
    const platform::Vec3& position = Position();
    SetPosition({position.x + x * distance, position.y + y * distance, position.z});

    // It leans into a slide.
    constexpr float LEAN = 35;
    // A straight step leaves the rotation as it is; ClampPosition sets it upright on arrival.
    if (diagonal)
        GetObject().SetRotation(x == y ? -LEAN : LEAN);
}

bool MovableTileObject::CheckMoveComplete(const platform::Vec3& target)
{
    if (!EDirection::IsNamed(_direction) || _direction == EDirection::CENTER)
        return true;
    // Measured along the direction of travel, so it is negative until the target is reached: with
    // a step of +1, x = 90 before a target of 100 gives -10, and 103 gives 3. An axis without
    // movement gives 0 and never holds the piece back.
    const float x = (Position().x - target.x) * EDirection::StepX(_direction);
    const float y = (Position().y - target.y) * -EDirection::StepY(_direction);
    if (x < 0 || y < 0)
        return false;
    ClampPosition(target);
    return true;
}

void MovableTileObject::ClampPosition(const platform::Vec3& position)
{
    // The piece keeps its own z, because depth is set separately from the move.
    SetPosition({position.x, position.y, Position().z});
    GetObject().SetRotation(0);
}
}
