/*
 * Starts a change of size and a move side by side and does not wait for them, so the caller must
 * allow for the duration, or twice that with isRecovery.
 */
#include "puzzle/effects/moves/MoveTileObject.h"

#include "platform/motion/Tween.h"
#include "puzzle/model/TileObject.h"

namespace game
{
using platform::Tween;

void MoveTileObject(TileObject* tileObject, const TileMove& move)
{
    if (!tileObject)
        return;
    platform::Object& object = tileObject->GetObject();
    // YOYO runs the second pass backwards, which takes the piece back to its start.
    const int passes = move.isRecovery ? 2 : 1;
    Tween::Sequence()
        .Append(Tween::Scale(object, move.scale, move.duration / 2).SetEase(platform::Ease::LINEAR))
        .Append(Tween::Scale(object, 1, move.duration / 2).SetEase(platform::Ease::LINEAR))
        .SetLoops(passes, platform::LoopKind::YOYO);
    // The goal has no depth, so the piece keeps its own z.
    Tween::LocalMove(object, {move.position.x, move.position.y, object.Position().z}, move.duration)
        .SetLoops(passes, platform::LoopKind::YOYO);
}
}
