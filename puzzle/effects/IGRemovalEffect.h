#pragma once

#include "puzzle/effects/Answers.h"
#include "puzzle/effects/IGBaseEffect.h"

namespace game
{
// The base of the effects that show a hit on one piece of the board, which is their RefObject:
//
//     effects.ShowEffect<IGCanBlockEffect>(&can, {}, request);
//
// They answer the rules at the moments of their clips, see Answers.h. The request's list of targets is
// released however they end.
class IGRemovalEffect : public IGBaseEffect
{
public:
    platform::Routine Co_PlayEffect(RequestRemoveEffect request);
    void Dispose() override;

protected:
    virtual platform::Routine Co_Remove() = 0;

    TileObject& Target() const { return *_target; }
    const RequestRemoveEffect& Request() const { return _request; }
    RemoveInfo& Info() const { return *_request.RemoveInfo; }
    // Holds until the trigger has been posted.
    bool IsLastLayer() const { return _target->TypeValue() == 1; }
    // The cells that its projectiles aim at.
    std::vector<int> ProjectileTargets() const;

private:
    TileObject* _target = nullptr;
    RequestRemoveEffect _request;
};
}
