// Turns fingers into gestures: which cell a finger started on, and which it means.
#include "puzzle/engine/touch/IGTouchController.h"

#include "platform/draw/Camera.h"
#include "platform/input/Input.h"
#include "puzzle/engine/IGEngine.h"
#include "puzzle/model/kinds/ETileObjectComponent.h"
#include "puzzle/model/stage/ViewData.h"
#include "puzzle/model/state/IGDataCoordinate.h"

namespace game
{
using platform::FingerPhase;
using platform::Input;
using platform::Vec2;
using Coordinate = IGData::Coordinate;

namespace
{
bool IsValidIndex(int index)
{
    const ViewData* view = IGData::CurrentStageViewData();
    return view && index >= 0 && index < view->TileCount();
}

bool CheckSwapableLength(Vec2 way)
{
    return std::max(std::abs(way.x), std::abs(way.y)) >= EConfig::Config::SWAPPABLE_LENGTH;
}

bool CheckSwappableIndice(int from, int to)
{
    const int distance = std::abs(from - to);
    return IsValidIndex(from) && IsValidIndex(to) &&
           (distance == 1 || distance == IGData::CurrentStageViewData()->Col);
}

bool CanBePicked(const TileObject& object)
{
    return object.MainComponent().Has(TileObjectComponentData::TARGETABLE) &&
           ETileObjectState::IsIdle(object.State());
}

// Below an obstacle that can't be picked, the block counts in any state.
const TileObject* Pick(const Board& board, int index)
{
    const auto* obstacle = board.Get<ObstacleObject>(index);
    if (obstacle && CanBePicked(*obstacle))
        return obstacle;
    const auto* block = board.Get<BlockObject>(index);
    if (block && (obstacle || CanBePicked(*block)))
        return block;
    return board.GetTileObject(ETileObjectAttr::CHARACTER, index);
}
}

// The mouse counts only while no finger touches the screen.
void IGTouchController::Detect()
{
    const auto& fingers = Input::Fingers().empty() ? Input::FingersAndMouse() : Input::Fingers();
    _results.clear();
    if (fingers.empty() || !Engine().Camera())
    {
        _touches.clear();
        return;
    }
    for (const platform::Finger& finger : fingers)
    {
        const Vec2 point = Engine().Camera()->ToWorld(finger.position);
        if (finger.phase == FingerPhase::BEGAN)
            OnTouchBegan(finger.id, point);
        else if (TouchData* touch = GetTouchData(finger.id); touch && finger.phase == FingerPhase::ENDED)
            OnTouchEnded(*touch, point);
        else if (touch && !finger.IsOver())
            OnTouchMoved(*touch, point);
    }
    GetTouchResult();
}

void IGTouchController::Clear(int fingerId)
{
    std::erase_if(_touches, [fingerId](const TouchData& touch) { return touch.TouchId == fingerId; });
}

IGTouchController::TouchData* IGTouchController::GetTouchData(int fingerId)
{
    const auto found = std::ranges::find(_touches, fingerId, &TouchData::TouchId);
    return found == _touches.end() ? nullptr : &*found;
}

// Over a cell with nothing to pick, a finger keeps what it had.
bool IGTouchController::CheckTouch(TouchData& touch, Vec2 point) const
{
    const Board* board = CreatedBoard();
    const int screenIndex = Coordinate::ScreenPositionToIndex(point);
    if (!board || screenIndex < 0)
        return false;
    const int index = Coordinate::ScreenToWorldIndex(screenIndex);
    if (!IsValidIndex(index) || std::ranges::binary_search(IGData::SpawnableIndices(), index))
        return false;
    if (const TileObject* picked = Pick(*board, index))
        touch.TouchedTileObject = picked;
    return touch.TouchedTileObject != nullptr;
}

// An earlier finger with this id may have left without a result.
void IGTouchController::OnTouchBegan(int fingerId, Vec2 point)
{
    Clear(fingerId);
    OnTouchMoved(_touches.emplace_back(TouchData{.TouchId = fingerId}), point);
}

// A gesture starts on the first piece that the finger meets. From there on it may also have left the board in
// one long frame: then its direction counts.
void IGTouchController::OnTouchMoved(TouchData& touch, Vec2 point) const
{
    const bool isOnBoard = CheckTouch(touch, point);
    const int picked = isOnBoard ? touch.TouchedTileObject->Index() : -1;
    if (touch.PrevTouchIndex == -1)
    {
        touch.PrevTouchIndex = picked;
        touch.PrevPoint = point;
    }
    else if (CheckSwapableLength(point - touch.PrevPoint))
    {
        if (CheckSwappableIndice(touch.PrevTouchIndex, picked))
            touch.CurrTouchIndex = picked;
        else
            SetCurrTouchIndex(touch, point);
    }
}

void IGTouchController::OnTouchEnded(TouchData& touch, Vec2 point) const
{
    if (touch.PrevTouchIndex == -1 || !CheckTouch(touch, point))
        return;
    const int picked = touch.TouchedTileObject->Index();
    if (picked == touch.PrevTouchIndex)
        touch.CurrTouchIndex = picked;
    else if (IsValidIndex(picked))
        SetCurrTouchIndex(touch, point);
}

// The neighbour in the direction that the finger has gone most, in whole units; a tie is vertical.
void IGTouchController::SetCurrTouchIndex(TouchData& touch, Vec2 point)
{
    const Vec2 way = point - touch.PrevPoint;
    const bool isHorizontal = std::trunc(std::abs(way.x)) > std::trunc(std::abs(way.y));
    const uint32_t sideways = way.x > 0 ? EDirection::RIGHT : EDirection::LEFT;
    const uint32_t upright = way.y > 0 ? EDirection::TOP : EDirection::BOTTOM;
    const int neighbour =
        Coordinate::GetWorldIndexByDirection(touch.PrevTouchIndex, isHorizontal ? sideways : upright);
    // A tap may slip towards the edge of the board, beyond which there is nothing to swap with.
    const bool hasSlipped =
        !Coordinate::ContainsScreen(neighbour) &&
        Coordinate::ScreenPositionToIndex(point) == Coordinate::WorldToScreenIndex(touch.PrevTouchIndex);
    if (neighbour != -1 && !hasSlipped)
        touch.CurrTouchIndex = neighbour;
}

// A finger with a result is forgotten: it does nothing more until it comes down again.
void IGTouchController::GetTouchResult()
{
    for (const TouchData& touch : _touches)
    {
        const int from = touch.PrevTouchIndex;
        const int to = touch.CurrTouchIndex;
        const bool wrapsAround = std::abs(from - to) == 1 && !Coordinate::IsSameRow(from, to);
        if (IsValidIndex(from) && IsValidIndex(to) && !wrapsAround)
            _results.push_back(
                {touch.TouchId, from, to, from == to ? ETouchResult::TOUCH : ETouchResult::SWAP});
    }
    for (const TouchResultData& result : _results)
        Clear(result.TouchId);
}
}
