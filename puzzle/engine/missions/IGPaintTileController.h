#pragma once

#include "puzzle/engine/IGRuleController.h"

#include <vector>

namespace game
{
// Draws painted cells so that they join into ways: all at the start of a game, later each newly
// painted one with its neighbours.
class IGPaintTileController : public IGRuleController
{
public:
    void ReadyToStartGame(const ControllerData& data = {}) override;
    void AdvanceTime(float deltaTime) override;
    void ClearController() override;

    void ChangePaintTile(int index);

private:
    void Draw();
    bool IsPainted(int index) const; // True for a cell of the play field that shows paint.
    void SetPaintTileShape(int index, bool animated);

    std::vector<int> _painted; // The cells that are known to be painted.
};
}
