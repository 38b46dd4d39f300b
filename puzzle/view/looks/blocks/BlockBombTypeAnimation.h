#pragma once

#include "platform/time/Subscription.h"
#include "puzzle/view/looks/blocks/BlockBaseTypeAnimation.h"

#include <string>

namespace platform
{
class SpriteRenderer;
}

namespace game
{
class IGEngine;

// The bomb that an opponent has sent. It shows his picture, counts down by itself, and asks the rules for
// its explosion when the fuse has burnt.
//
// CREATED takes the sender's id and the engine; REMOVE takes true when the player has defused it.
class BlockBombTypeAnimation : public BlockBaseTypeAnimation
{
public:
    std::string SenderId;

    void Draw(uint8_t drawType, TileObject& object, const DrawData& data) override;
    void Clear() override;

    // No countdown runs and the fuse is as it is afterwards.
    bool IsBombExplosion() const { return !timer.IsOpen() && aliveTime == DEFAULT_FUSE; }
    void DisposeTimer();
    void SetAttackerThumbnail();
    void UpdateBombStatus(); // Called once a second.

private:
    static constexpr float DEFAULT_FUSE = 5; // seconds

    void Create(std::string senderId);
    platform::Routine Co_Light();
    void Remove(bool isDefused);
    void AimAtSender() const;
    void Explode();

    platform::Ref<platform::SpriteRenderer> thumbnail;
    platform::Ref<platform::SpriteRenderer> gauge; // As wide as the share of the fuse that is left.
    platform::Subscription timer;
    platform::RoutineHandle _lighting;
    float aliveTime = DEFAULT_FUSE;
    float totalBombTime = DEFAULT_FUSE;
    TileObject* blockObject = nullptr;
    IGEngine* engine = nullptr; // The fuse burns only while the engine runs.
};
}
