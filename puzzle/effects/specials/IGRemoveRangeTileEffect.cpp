/*
 * Waits for a fixed delay, lights up the valid cells of the request together, and stays until the
 * flash is over.
 */
#include "puzzle/effects/specials/IGRemoveRangeTileEffect.h"

#include "puzzle/model/Board.h"

namespace game
{
platform::Routine IGRemoveRangeTileEffect::Co_PlayEffect(RequestRemoveRangeTileEffect request)
{
    constexpr float DELAY = 0.23333333f;
    co_await platform::Seconds(DELAY);

    float shown = 0;
    for (const int cell : request.Indices)
    {
        // The list may name cells that the board does not have. They get no flash.
        if (!SharedBoard().IsValidTile(cell))
            continue;
        const float flash = DequeueAt(IGResources::FX_BLOCK_SPECIAL_TARGET, cell).Play("FX1_Tile").length;
        // The flashes share a clip and a start, so one length is enough. An empty list never gets
        // as far as front().
        if (cell == request.Indices.front())
            shown = flash;
    }
    co_await platform::Seconds(shown);
}
}
