/*
 * Answers the puzzle's ResultPort from the events: a clear goes to WinningHelper, the stars of a
 * stage with their callback to StarCollectorHelper.
 */
#include "events/stars/StarCollectorHelper.h"
#include "events/streak/WinningHelper.h"
#include "puzzle/model/state/ResultPort.h"

namespace game
{
namespace
{
struct ClearsInEvents final : ResultPort
{
    void KeepClear() override { WinningHelper::KeepClear(); }
    void CollectStars(int stageNumber, int stars, Done done) override
    {
        StarCollectorHelper::SetData(done, stageNumber, stars);
    }
};
}

ANSWERS(ResultPort, ClearsInEvents)
}
