/*
 * Carries an effect from its first step to its end and keeps account of the pieces that it
 * borrows. Co_Play waits for the effect's own routine and then calls Exit, which has the
 * controller remove the effect before the callback runs. Dequeue notes each piece in
 * _animationMap, from which Clear and Dispose give them back. Effects and SharedBoard work only
 * after the controller has set _mono.
 */
#include "puzzle/effects/IGBaseEffect.h"

#include "framework/ui/effects/FlyingPath.h"
#include "platform/device/Log.h"
#include "puzzle/effects/IGEffectController.h"
#include "puzzle/effects/IGMono.h"
#include "puzzle/model/EConfig.h"
#include "puzzle/model/state/IGDataCoordinate.h"

namespace game
{
using platform::Routine;

// ---- Life

// One that throws still exits, or the board would never rest again.
Routine IGBaseEffect::Co_Play(Routine steps)
{
    try
    {
        co_await std::move(steps);
    }
    catch (...)
    {
        platform::Log::Exception(GetObject().Name());
    }
    Exit();
}

// The callback may show this very object again.
void IGBaseEffect::Exit()
{
    // Moved into a local first, since Dispose drops the member. After the removal only this local
    // is used.
    const Callback complete = std::move(_completeCallback);
    Effects().RemoveEffect(this);
    if (complete)
        complete();
}

void IGBaseEffect::Dispose()
{
    // Routines stop before the pieces go, so that none carries on with a piece already given back.
    StopRoutines();
    // Forgets pieces that are back in their pool or stand below another parent, so that the Clear
    // that follows leaves the latter alone. Clear called by itself has no such filter.
    std::erase_if(_animationMap, [this](const EffectPiece& piece)
                  { return !piece || !piece.GetObject()->IsInside(GetObject()); });
    Clear();
    _completeCallback = nullptr;
    RefObject = nullptr;
}

void IGBaseEffect::Clear()
{
    for (const EffectPiece& piece : _animationMap)
        Enqueue(piece);
    _animationMap.clear();
}

Routine IGBaseEffect::Co_Stay()
{
    // The condition never holds, so this wait ends only when the routine is stopped.
    co_await platform::Until([] { return false; });
}

IGEffectController& IGBaseEffect::Effects() const
{
    return _mono->EffectController();
}

Board& IGBaseEffect::SharedBoard() const
{
    return *_mono->SharedBoard();
}

// ---- Pieces

platform::Vec2 IGBaseEffect::CellPosition(int cell)
{
    return IGData::Coordinate::WorldIndexToScreenPosition(cell);
}

EffectPiece IGBaseEffect::Dequeue(const IGResources& resources, platform::Object* parent)
{
    return _animationMap.emplace_back(
        IGObjectPoolManager::it().Dequeue<IGBaseAnimationObject>(resources, parent ? parent : &GetObject()));
}

EffectPiece IGBaseEffect::DequeueAt(const IGResources& resources, int cell)
{
    return DequeueAt(resources, CellPosition(cell));
}

EffectPiece IGBaseEffect::DequeueAt(const IGResources& resources, platform::Vec2 position)
{
    EffectPiece piece = Dequeue(resources);
    piece.SetPosition(position);
    return piece;
}

void IGBaseEffect::Enqueue(const EffectPiece& piece)
{
    // Get gives null once the loan is over, so an old handle can't return a piece that somebody
    // else holds by now.
    IGObjectPoolManager::it().Enqueue(piece.Get());
}

Routine IGBaseEffect::Co_PlayOnce(EffectPiece piece, std::string_view clip)
{
    co_await platform::Seconds(piece.Play(clip).length);
    Enqueue(piece);
}

void IGBaseEffect::AimBeam(const EffectPiece& beam, platform::Vec2 from, platform::Vec2 to)
{
    // At scale 1 the beam spans one cell, so points three cell heights apart give 3 along the
    // beam, while its thickness stays 1.
    beam.SetScale({FlyingPath::DistanceBetweenPoints(from, to) / EConfig::TileObject::HEIGHT, 1});
    // The half turn makes up for a picture that points to the left.
    beam.SetRotation(FlyingPath::AngleBetweenPoints(from, to) * FlyingPath::DEGREES - 180);
}
}
