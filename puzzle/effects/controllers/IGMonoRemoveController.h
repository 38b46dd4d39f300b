#pragma once

#include "puzzle/effects/IGEffectController.h"
#include "puzzle/model/TileObject.h"
#include "puzzle/model/records/Influence.h"
#include "puzzle/model/records/Removal.h"

namespace game
{
// Chooses the effect for everything that the rules remove, change or outline. When the rules may go on is
// for each effect to say.
class IGMonoRemoveController : public IGViewController
{
public:
    void AdvanceTime(float deltaTime) override;

    // The request's list of targets goes to its effect, or back to the buffer when none is shown.
    void ProcessToRemoveEffect(RequestRemoveEffect& request);

private:
    template <class Record>
    void Consume(void (IGMonoRemoveController::*process)(const Record&));
    template <class Effect, class Record>
    void Forward(const Record& record);

    // ---- Removals
    template <class Effect>
    void Show(TileObject& target, RequestRemoveEffect& request)
    {
        Effects().ShowEffect<Effect>(&target, {}, request);
        request.ProjTargetIndexBufferId = 0;
    }
    void PlayRemoveEffect(TileObject& target, RequestRemoveEffect& request);
    void RemoveBlock(TileObject& block, RequestRemoveEffect& request);
    void RemoveGround(TileObject& ground, RequestRemoveEffect& request);
    void RemoveWall(TileObject& wall, RequestRemoveEffect& request);
    void RemoveObstacle(TileObject& obstacle, RequestRemoveEffect& request);
    void PlayBlockObjectRemoveEffect(TileObject& block, RequestRemoveEffect& request);
    void CounterAttack(const TileObject& bomb, const RemoveInfo& info);
    void FoldAccordion(TileObject& part, RequestRemoveEffect& request);
    void RemoveWithoutEffect(TileObject& target, const RequestRemoveEffect& request);
    static platform::Routine Co_RemoveAtOnce(TileObject& target, std::shared_ptr<RemoveInfo> info);

    // ---- Influences
    void ProcessToRequestInfluenceToCloudEffect(const RequestInfluenceToCloudEffect& request);
    void ProcessToFinishedInfluenceToCloudEffect(const FinishedInfluenceToCloudEffect& finished);
    void ProcessToRequestInfluenceToStarEffect(const RequestInfluenceToStarEffect& request);
    void ProcessToFinishedInfluenceToStarEffect(const FinishedInfluenceToStarEffect& finished);
    void ProcessToRequestInfluenceToCandle(const RequestInfluenceToCandle& request);
};
}
