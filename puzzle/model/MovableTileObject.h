#pragma once

#include "puzzle/model/EDirection.h"
#include "puzzle/model/TileObject.h"

namespace game
{
// A piece that falls and slides. For each frame of a move, in this order:
//     block.UpdateVelocity();
//     block.UpdateTransform();
//     if (block.CheckMoveComplete(target)) ...
class MovableTileObject : public TileObject
{
public:
    // Counted in pixels and seconds.
    struct Config
    {
        static constexpr float SLIDING_INITIAL_SPEED = 250;
        static constexpr float SLIDING_ACCELERATION = 2600;
        static constexpr float SLIDING_ACCELERATION_2X = 5200;
        static constexpr float SLIDING_MAX_DISTANCE_PER_FRAME = 1500; // In a second, despite its name.
        static constexpr float ADJUST_FACTOR = 0.7071068f; // The share of a diagonal step along each axis.
        static constexpr float MOVE_SPEED_DEFAULT = 1.26f; // Gained in the first frame.
    };

    BitFlags PrevState() const { return _prevState; } // The state before the last ChangeStateTo.
    int DstIndex() const { return _dstIndex; }
    uint32_t Direction() const { return _direction; }
    float MovingTotalDistance() const { return _movingTotalDistance; }
    float CurrentVelocity() const { return _currentVelocity; }
    bool ThroughWarp() const { return _throughWarp; }

    void Initialize(int index, uint8_t type, uint8_t typeValue, uint8_t subType = 0,
                    uint8_t subTypeValue = 0) override;
    void ChangeStateTo(uint64_t state) override;
    void ChangePrevStateTo(uint64_t state) { _prevState = state; }
    void SetDestIndex(int index) { _dstIndex = index; }
    void ChangeDirectionTo(uint32_t direction) { _direction = direction; }
    void SetThroughWarp(bool through) { _throughWarp = through; }
    void SetInitialSpeed(float speed);

    virtual void ClearVelocity();
    virtual void UpdateVelocity();
    virtual void UpdateTransform();
    // Has it reached or passed the target? Then it stands exactly on it. Without a direction always,
    // and nothing moves.
    virtual bool CheckMoveComplete(const platform::Vec3& target);

    // ---- Given by the interface, not used by the game
    float MovingMaxDistancePerFrame() const { return _movingMaxDistancePerFrame; }
    float MovingTotalDuration() const { return _movingTotalDuration; }
    float InitialSpeed() const { return _initialSpeed; }
    float SquaredInitialSpeed() const { return _squaredInitialSpeed; }
    float GetMovingCurrentFrameDistance() const { return _movingCurrentFrameDistance; }
    void SetMovingCurrentFrameDistance(float distance) { _movingCurrentFrameDistance = distance; }

protected:
    using TileObject::TileObject;
    virtual void ClampPosition(const platform::Vec3& position);

private:
    BitFlags _prevState;
    int _dstIndex = 0;
    uint32_t _direction = EDirection::NONE;
    float _movingTotalDistance = 0;
    float _movingMaxDistancePerFrame = Config::SLIDING_MAX_DISTANCE_PER_FRAME;
    float _currentVelocity = 0;
    float _movingTotalDuration = 0;
    float _initialSpeed = Config::SLIDING_INITIAL_SPEED;
    float _squaredInitialSpeed = _initialSpeed * _initialSpeed;
    float _movingCurrentFrameDistance = 0;
    bool _throughWarp = false;
};
}
