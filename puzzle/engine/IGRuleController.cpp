/*
 * Looks up the engine once, at initialization, and reaches the board and the index buffer through
 * it from then on.
 */
#include "puzzle/engine/IGRuleController.h"

#include "puzzle/engine/IGEngine.h"

namespace game
{
void IGRuleController::InitializeController(IMatch3GameController* parent)
{
    // Must come first, since the next line asks for the parent.
    IGController::InitializeController(parent);
    _engine = GetParentController<IGEngine>();
}

Board* IGRuleController::CreatedBoard() const
{
    return _engine->CreatedBoard();
}

IGIndexBuffer& IGRuleController::IndexBuffer() const
{
    return *_engine->SharedIndexBuffer();
}
}
