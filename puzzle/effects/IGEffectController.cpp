/*
 * Keeps the list of playing effects, which decides whether the view counts as stable. An effect
 * joins the list before its routine starts, because that routine may end at once and take it off
 * again. Skipping and clearing both empty the list from the front, and skipping also takes the
 * pieces that the effects belonged to off the board.
 */
#include "puzzle/effects/IGEffectController.h"

#include "puzzle/effects/flow/IGIntroEffect.h"
#include "puzzle/model/Board.h"

namespace game
{
void IGEffectController::AddEffect(IGBaseEffect& effect, platform::Behaviour* refObject,
                                   IGBaseEffect::Callback onComplete)
{
    effect.RefObject = refObject;
    // Must be set before the effect's routine is created, as the effect reaches the board and this
    // controller through it.
    effect._mono = &Mono();
    effect._completeCallback = std::move(onComplete);
    _activeEffects.push_back(&effect);
}

void IGEffectController::Play(IGBaseEffect& effect, platform::Routine steps)
{
    effect.StartRoutine(effect.Co_Play(std::move(steps)));
}

IGBaseEffect* IGEffectController::Find(const std::type_info& type) const
{
    const auto found = std::ranges::find_if(_activeEffects, [&type](IGBaseEffect* effect)
                                            { return typeid(*effect) == type; });
    return found == _activeEffects.end() ? nullptr : *found;
}

std::vector<IGBaseEffect*>
IGEffectController::FindEffect(const std::function<bool(IGBaseEffect&)>& predicate) const
{
    std::vector<IGBaseEffect*> found;
    for (IGBaseEffect* effect : _activeEffects)
    {
        // An empty predicate matches nothing.
        if (predicate && predicate(*effect))
            found.push_back(effect);
    }
    return found;
}

void IGEffectController::RemoveEffect(IGBaseEffect* effect)
{
    // The loops that remove effects until none is left rely on this erase to come to an end.
    std::erase(_activeEffects, effect);
    IGObjectPoolManager::it().EnqueueEffect(effect);
}

void IGEffectController::OnSkipController()
{
    Board* board = CreatedBoard();
    while (board && !_activeEffects.empty())
    {
        // Read before the removal, since Dispose sets RefObject to null. A controller or null
        // gives no piece here, and the board stays as it is.
        auto* piece = dynamic_cast<TileObject*>(_activeEffects.front()->RefObject);
        RemoveEffect(_activeEffects.front());
        if (!piece)
            continue;
        // A piece that still stands in its cell is cleared from there. Otherwise the cell is empty
        // or holds another piece, which must stay, so only the old piece itself is handed back.
        if (board->GetTileObject(piece->Attribute(), piece->Index()) == piece)
            board->ClearTileObject(piece->Attribute(), piece->Index());
        else
            board->EnqueueTileObject(*piece);
    }
}

void IGEffectController::ClearController()
{
    IGViewController::ClearController();
    while (!_activeEffects.empty())
        RemoveEffect(_activeEffects.front());
}

platform::Routine IGEffectController::Co_PlayIntroAnimation(ControllerData)
{
    if (CreatedBoard())
        co_await Co_ShowEffect<IGIntroEffect>(this);
}
}
