#pragma once

#include "puzzle/engine/IGRuleController.h"

#include <vector>

namespace game
{
// Reads touches on the board: a drag between neighbours is a swap, a tap uses what stands there.
class IGTouchController : public IGRuleController
{
public:
    struct TouchResultData
    {
        static constexpr int NONE = 0;
        static constexpr int TOUCH = 2;

        int TouchId = -1;
        int StartTouchIndex = -1;
        int EndTouchIndex = -1;
        int Result = NONE;
    };

    void Detect(); // this frame's touches
    const std::vector<TouchResultData>& ResultDataList() const { return _results; }
    void Clear() { _results.clear(); }

    // As if a player did it.
    void ProcessToSwap(int from, int to);
    void ProcessToTouch(const TouchResultData& touch);

private:
    void CheckSpecialBlock(int index); // a tap sets it off

    std::vector<TouchResultData> _results;
};
}
