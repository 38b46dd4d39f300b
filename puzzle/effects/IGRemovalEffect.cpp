/*
 * Stores the hit object and its request before handing over to the derived class's Co_Remove,
 * which can therefore use Target, Request and Info from its first line.
 */
#include "puzzle/effects/IGRemovalEffect.h"

#include "puzzle/effects/IGMono.h"
#include "puzzle/model/store/IGIndexBuffer.h"

namespace game
{
platform::Routine IGRemovalEffect::Co_PlayEffect(RequestRemoveEffect request)
{
    _target = &dynamic_cast<TileObject&>(*RefObject);
    _request = std::move(request);
    // Info dereferences this record without a check, so a request that brings none gets a fresh
    // one.
    if (!_request.RemoveInfo)
        _request.RemoveInfo = IGEntityManager::MakeRecord<RemoveInfo>();
    return Co_Remove();
}

void IGRemovalEffect::Dispose()
{
    _request.Dispose(Mono().SharedIndexBuffer());
    IGBaseEffect::Dispose();
}

std::vector<int> IGRemovalEffect::ProjectileTargets() const
{
    if (!_request.ProjTargetIndexBufferId)
        return {};
    const FixedArray<int> cells = Mono().SharedIndexBuffer().Get(_request.ProjTargetIndexBufferId);
    return {cells.begin(), cells.end()};
}
}
