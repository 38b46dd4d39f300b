#pragma once

#include "puzzle/view/IGBaseAnimationObject.h"

#include <memory>
#include <optional>

namespace platform
{
class SpriteRenderer;
}

namespace game
{
struct TileObjectSubData;

// A box of donuts, one in each slot. A hit closes a slot in the obstacle's own data, by which the rules
// tell the colours that can still hit it. The donut stays in sight until SET_RENDERER.
class ObstacleColorBoxTypeAnimation final : public IGBaseAnimationObject
{
public:
    struct Donut
    {
        uint8_t color = 0;
        platform::Vec2 position = {}; // A place in the world.
    };

    void OnCreated() override;
    void Clear() override;
    // REMOVE needs the RemoveInfo of the hit.
    void Draw(uint8_t drawType, TileObject& obstacle, const DrawData& data) override;

    int GetCurrentHp() const { return shieldValue; }
    // The donut of the earliest hit that nobody has asked for yet.
    std::optional<Donut> GetDonutPosition();

private:
    struct ClosedSlot
    {
        size_t slot;
        uint8_t color;
    };

    std::span<int32_t> Slots() const;
    bool CloseSlot(const RemoveInfo& hit);
    void ShowHit();
    void SetChildSpriteRederer(const TileObject& obstacle);

    std::array<platform::Ref<platform::SpriteRenderer>, 9> colors;
    int shieldValue = 0;
    std::vector<ClosedSlot> changeStateColorIndices;
    std::shared_ptr<TileObjectSubData> ColorSubData;
};
}
