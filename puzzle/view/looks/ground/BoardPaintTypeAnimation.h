#pragma once

#include "puzzle/view/IGBaseAnimationObject.h"

namespace platform
{
class SpriteRenderer;
}

namespace game
{
// A puddle of paint that runs together with those around it. The draw data is its StaticWayShapeResult,
// and whether new joints grow or are simply there.
class BoardPaintTypeAnimation final : public IGBaseAnimationObject
{
public:
    void Clear() override;
    void Draw(uint8_t drawType, TileObject& floor, const DrawData& data) override;

private:
    enum class Piece
    {
        FILL,
        CONNECTION,
        EDGE,
    };
    using Pieces = std::array<platform::Ref<platform::SpriteRenderer>, 4>;

    void SetBoardRenderer(uint8_t typeValue, const StaticWayShapeResult& shape, bool animated);
    void RollDecoration();
    void ShowDecoration(int number);
    void Join(const StaticWayShapeResult& shape, bool animated);
    static void SetActiveRendererEdge(bool on, platform::SpriteRenderer& renderer, bool animated, Piece kind);

    Pieces _edgeSprites;             // Inner corners, clockwise from the upper right.
    Pieces _connectionSprites;       // Top, bottom, left, right.
    Pieces _fillSprites;             // Corners between four puddles, clockwise from the upper right.
    int _decoVisibleProbability = 0; // 1 to 100 once it has been rolled
};
}
