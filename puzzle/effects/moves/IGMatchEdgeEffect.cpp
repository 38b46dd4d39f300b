/*
 * Outlines one cell by turning the requested sides into sprites from a fixed table. Sides that
 * join up become a single piece, the others get a piece each. The pieces play at the same time,
 * and the routine waits for the length of one clip.
 */
#include "puzzle/effects/moves/IGMatchEdgeEffect.h"

#include "puzzle/model/EDirection.h"
#include "puzzle/view/ETileObjectAnimation.h"

#include <numeric>

namespace game
{
namespace
{
constexpr uint32_t TOP = EDirection::TOP;
constexpr uint32_t BOTTOM = EDirection::BOTTOM;
constexpr uint32_t LEFT = EDirection::LEFT;
constexpr uint32_t RIGHT = EDirection::RIGHT;

struct Edge
{
    uint32_t sides;
    std::string_view sprite;
    float rotation;
};

// One sprite for each shape, turned in steps of 90: the corner for TOP | LEFT at 0 becomes BOTTOM
// | LEFT at 90.
constexpr Edge EDGES[] = {
    {LEFT, "FX2_edge_01", 0},
    {BOTTOM, "FX2_edge_01", 90},
    {RIGHT, "FX2_edge_01", 180},
    {TOP, "FX2_edge_01", 270},
    {TOP | LEFT, "FX2_edge_02", 0},
    {BOTTOM | LEFT, "FX2_edge_02", 90},
    {BOTTOM | RIGHT, "FX2_edge_02", 180},
    {TOP | RIGHT, "FX2_edge_02", 270},
    {BOTTOM | LEFT | RIGHT, "FX2_edge_03", 0},
    {TOP | BOTTOM | RIGHT, "FX2_edge_03", 90},
    {TOP | LEFT | RIGHT, "FX2_edge_03", 180},
    {TOP | BOTTOM | LEFT, "FX2_edge_03", 270},
};
}

platform::Routine IGMatchEdgeEffect::Co_PlayEffect(RequestMatchEdgeEffect request)
{
    const std::vector<uint32_t>& sides = request.Directions;
    if (sides.empty())
        co_return;
    float length = 0;
    // Three sides, or two that meet, are merged into one mask with a row of its own: TOP and LEFT
    // give TOP | LEFT. A single side, two opposite ones and all four have no joint row, so they
    // are drawn side by side.
    if (sides.size() == 3 || (sides.size() == 2 && !request.Opposite))
    {
        length = Outline(request, std::reduce(sides.begin(), sides.end(), 0u, std::bit_or()));
    }
    else
    {
        // Overwritten, not added up, because the pieces start together.
        for (const uint32_t side : sides)
            length = Outline(request, side);
    }
    co_await platform::Seconds(length);
}

float IGMatchEdgeEffect::Outline(const RequestMatchEdgeEffect& request, uint32_t sides)
{
    // The whole mask has to match a row. One that is not in the table draws nothing and adds no
    // wait.
    const auto edge = std::ranges::find(EDGES, sides, &Edge::sides);
    if (edge == std::end(EDGES))
        return 0;
    const EffectPiece piece = DequeueAt(IGResources::FX_MATCH_EDGE, request.Index);
    piece.SetSprite("fx1", edge->sprite);
    piece.SetRotation(edge->rotation);
    return piece.Play(request.IsHint ? ETileObjectAnimation::FX1_EDGE_HINT : ETileObjectAnimation::FX1_EDGE)
        .length;
}
}
