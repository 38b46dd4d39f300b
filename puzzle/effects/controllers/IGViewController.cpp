/*
 * Looks up the IGMono parent once and reaches effects and board through it. InitializeController
 * has to run before the other methods, which use _mono without a test.
 */
#include "puzzle/effects/controllers/IGViewController.h"

#include "puzzle/effects/IGMono.h"
#include "puzzle/model/Board.h"

namespace game
{
void IGViewController::InitializeController(IMatch3GameController* parent)
{
    IGController::InitializeController(parent);
    _mono = GetParentController<IGMono>();
}

IGEffectController& IGViewController::Effects() const
{
    return _mono->EffectController();
}

Board* IGViewController::CreatedBoard() const
{
    Board* board = _mono->SharedBoard();
    return board && board->IsCreated() ? board : nullptr;
}
}
