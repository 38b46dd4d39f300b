#pragma once

#include "platform/data/NamedEnum.h"
#include "platform/scene/Vec.h"
#include "puzzle/engine/IGRuleController.h"

#include <vector>

namespace game
{
class TileObject;

// Reads touches on the board: a drag towards a neighbour is a swap, a tap uses what stands there, or aims
// an item or a skill. Widgets don't keep touches from it; popups and covers do.
class IGTouchController : public IGRuleController
{
public:
    static constexpr float IDLE_TIME = 5; // After so many seconds of rest the last ice is pointed out.

    // Fingers only ever give swaps and touches.
    NAMED_MEMBER_ENUM(ETouchResult, int, NOT_DEFINED = -1, NONE, SWAP, TOUCH, DRAG, DRAG_END, DOUBLE_TOUCH);

    struct TouchResultData
    {
        int TouchId = -1;
        int StartTouchIndex = -1;
        int EndTouchIndex = -1;
        ETouchResult Result = ETouchResult::NONE;
    };

    void AdvanceTime(float deltaTime) override;
    void ClearController() override;
    // Ends a break. After the last move there are none until he goes on, and has all that he bought for that.
    void TakeTouchesAgain();

    // ---- This frame's gestures, for those who act on them themselves: TouchFingers.cpp
    void Detect();
    const std::vector<TouchResultData>& ResultDataList() const { return _results; }
    void Clear() { _results.clear(); }
    void Clear(int fingerId);

    // ---- Gestures as if a player made them
    void ProcessToSwap(int from, int to);
    void ProcessToTouch(const TouchResultData& touch);
    static void StopMissionNotify(); // Also stops the hint.

private:
    // One finger on its way to a result.
    struct TouchData
    {
        int TouchId = -1;
        int PrevTouchIndex = -1; // Its gesture started there.
        int CurrTouchIndex = -1; // The cell at which it aims.
        platform::Vec2 PrevPoint = {};
        const TileObject* TouchedTileObject = nullptr;
    };

    TouchData* GetTouchData(int fingerId);
    bool CheckTouch(TouchData& touch, platform::Vec2 point) const; // Picks what is there.
    void OnTouchBegan(int fingerId, platform::Vec2 point);
    void OnTouchMoved(TouchData& touch, platform::Vec2 point) const;
    void OnTouchEnded(TouchData& touch, platform::Vec2 point) const;
    static void SetCurrTouchIndex(TouchData& touch, platform::Vec2 point);
    void GetTouchResult();

    void CheckSpecialBlock(int index); // A tap sets it off.
    void CheckIdleTimer(float deltaTime);
    static void ShowMissionNotify(const Board& board);

    std::vector<TouchData> _touches;
    std::vector<TouchResultData> _results;
    bool _wasAiming = false;
    float _idleTimer = IDLE_TIME;
};
}
