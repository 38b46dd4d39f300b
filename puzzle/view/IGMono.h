#pragma once

#include "puzzle/model/IGController.h"

#include <optional>
#include <string_view>

namespace platform
{
class Camera;
}

namespace game
{
class IGIndexBuffer;

// The presentation of one game. It reads the shared board, plays what the rules ask for with event
// records, and answers with records. ReadyToStartGame receives the spawn controller's colours
// (const std::vector<uint8_t>*) and the removal controller's projectile targets (std::vector<int>*).
class IGMono : public IGController
{
public:
    virtual void SetSharedIndexBuffer(IGIndexBuffer* buffer) = 0;

    virtual int ActivedEffectCount() const = 0;
    bool IsEffectStabled() const { return ActivedEffectCount() == 0; }
    // The player skips the bonus time: the effect that turns the remaining turns into special blocks
    // ends. Answers the turns that it had left; none when it doesn't play.
    virtual std::optional<int> StopBonusTurns() = 0;

    virtual platform::Routine Co_PlayIntroAnimationUI() = 0;
    virtual platform::Routine Co_PlayIntroAnimationEffect() = 0;

    // By its sorting layer; none without a picture.
    virtual platform::Camera* FindCamera(std::string_view sortingLayer) const { return nullptr; }
};
}
