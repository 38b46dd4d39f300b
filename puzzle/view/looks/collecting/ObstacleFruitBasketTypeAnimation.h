#pragma once

#include "puzzle/view/IGBaseAnimationObject.h"

namespace game
{
// A basket that loses one fruit with every hit. The fruit stays in sight until SET_RENDERER.
class ObstacleFruitBasketTypeAnimation final : public IGBaseAnimationObject
{
public:
    static constexpr int MAX_SHIELD_VALUE = 10;

    void OnCreated() override;
    void Draw(uint8_t drawType, TileObject& obstacle, const DrawData& data) override;

    int GetCurrentHp() const { return shieldValue; }
    // The place in the world of the fruit that the next hit takes.
    platform::Vec2 GetFruitPosition() const;

private:
    void ShowHit();
    void SetRenderer();

    std::array<platform::Ref<platform::Object>, MAX_SHIELD_VALUE> _fruits; // In the order in which they go.
    int shieldValue = 0;
};
}
