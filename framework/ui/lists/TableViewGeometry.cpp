// Where the lines of a list are, and how it gets to them.
#include "framework/ui/lists/QELBaseTableView.h"

#include "platform/motion/Tween.h"
#include "platform/ui/Picture.h"

namespace game
{
using platform::Along;
using platform::Tween;
using platform::Vec2;

// ---- Distances from the edge where the list begins

float QELBaseTableView::currentContentLocation() const
{
    // The sign undoes the one in PlaceAt, so the result is 0 at the beginning and grows as one
    // scrolls on. With Direction() at -1 and the content at y = 300 it is 300. ScrollTo is the
    // inverse.
    return -Direction() * Along(_contentRect->AnchoredPosition(), _axis);
}

platform::Stream<Vec2> QELBaseTableView::Scrolls() const
{
    constexpr float LEAST_WAY = 1;
    return _scrollRect->Moves().Where(
        [this, last = std::optional<float>()](const Vec2&) mutable
        {
            // The first event only records a location and is dropped. Later ones are measured from
            // the event just before, even if that was dropped, so a move of 1 unit or less per
            // event doesn't pass.
            const float now = currentContentLocation();
            const std::optional<float> before = std::exchange(last, now);
            return before && std::abs(now - *before) > LEAST_WAY;
        });
}

Vec2 QELBaseTableView::LineSize(int line) const
{
    // The line is ignored: all lines are as large as the template cell, and LinesBefore relies on
    // that when it multiplies.
    return _templateCell ? Vec2{_templateCell->width(), _templateCell->height()} : Vec2();
}

float QELBaseTableView::LinesBefore(int line) const
{
    return static_cast<float>(line) * (Along(LineSize(line), _axis) + spaceBetweenLines());
}

float QELBaseTableView::CustomCellSize(size_t place) const
{
    const QELBaseTableViewCell& cell = *_enabledCustomCell[place];
    return Along({cell.width(), cell.height()}, _axis);
}

float QELBaseTableView::CustomCellsSize(size_t count) const
{
    float size = 0;
    // The gap after the last cell counts too, so the first line keeps its distance from it.
    // `count` mustn't exceed the number of enabled custom cells, as CustomCellSize doesn't check.
    for (size_t i = 0; i < count; ++i)
        size += CustomCellSize(i) + spaceBetweenLines();
    return size;
}

float QELBaseTableView::LineStart(int line) const
{
    return _frontBorder + CustomCellsSize(_enabledCustomCell.size()) + LinesBefore(line);
}

float QELBaseTableView::FromCenter(int line) const
{
    // Signed way from the middle of the view to that of the line. A line from 400 to 500 in a view
    // of 500 at location 0 gives 200.
    return (LineStart(line) + LineEnd(line) - viewSize()) / 2 - currentContentLocation();
}

// ---- Places in the content

Vec2 QELBaseTableView::PlaceAt(float distance, float across) const
{
    // In a horizontal list `across` is negated, so the first place, where it is negative, gets the
    // largest y.
    return _axis == 1 ? Vec2{across, Direction() * distance} : Vec2{Direction() * distance, -across};
}

// Measured from the middle. A line with fewer cells begins where the others do.
float QELBaseTableView::Across(int line, int place) const
{
    const float step = Along(LineSize(line), 1 - _axis) + spaceBetweenCells();
    // With three cells in a full line and a step of 110, the places are -110, 0 and 110.
    return step * (static_cast<float>(place) - static_cast<float>(_cellCountPerLine - 1) / 2);
}

Vec2 QELBaseTableView::GetPosition(int line, int place) const
{
    return PlaceAt(LineStart(line), Across(line, place));
}

Vec2 QELBaseTableView::GetFirstPosition(int line, int place) const
{
    // The distance is the middle of the first line whichever line is asked for; only the place
    // across differs.
    return PlaceAt(LineStart(0) + Along(LineSize(line), _axis) / 2, Across(line, place));
}

Vec2 QELBaseTableView::GetCustomCellPosition(int place) const
{
    // A negative place turns into a huge number here, so the one comparison below rejects it too.
    const auto at = static_cast<size_t>(place);
    return at < _enabledCustomCell.size() ? PlaceAt(_frontBorder + CustomCellsSize(at), 0) : Vec2();
}

Vec2 QELBaseTableView::GetCustomCellFirstPosition(int place) const
{
    const auto at = static_cast<size_t>(place);
    return at < _enabledCustomCell.size() ? PlaceAt(_frontBorder + CustomCellSize(at) / 2, 0) : Vec2();
}

void QELBaseTableView::ResetContentSize()
{
    if (!_contentRect)
        return;
    // Without lines the content still holds the front border and the custom cells. It is at least
    // as large as the view.
    const float lines = _lineCount > 0 ? LineEnd(_lineCount - 1) : LineStart(0);
    _contentRect->SetSize(_axis, std::max(viewSize(), lines + _backBorder));
}

// ---- Motion

void QELBaseTableView::ScrollTo(float distance)
{
    Vec2 place = _contentRect->AnchoredPosition();
    (_axis == 0 ? place.x : place.y) = -Direction() * distance;
    _contentRect->SetAnchoredPosition(place);
}

float QELBaseTableView::LocationOf(int line, ERangeAnchor anchor) const
{
    switch (anchor)
    {
    case ERangeAnchor::FRONT:
        return LinesBefore(line);
    case ERangeAnchor::CENTER:
        // A line from 400 to 500 in a view of 300 gives 300, which leaves 100 on either side of
        // it.
        return (LineStart(line) + LineEnd(line) - viewSize()) / 2;
    case ERangeAnchor::BACK:
        return LineEnd(line) + CustomCellsSize(_enabledCustomCell.size()) + _backBorder - viewSize();
    }
    return 0;
}

void QELBaseTableView::LocateCell(int inLineIndex, ERangeAnchor standardAnchor, float time, Action inCallback)
{
    if (!_contentRect)
        return; // It opens at its start.
    platform::Object& content = _contentRect->GetObject();
    // An older tween or leftover velocity would go on moving the content away from the new target.
    Tween::Kill(content, true);
    _scrollRect->SetVelocity({});
    // Kept at 0 or more, because clamp needs a lower bound that isn't above the upper one.
    const float end = std::max(contentSize() - viewSize(), 0.f);
    const float target = std::clamp(LocationOf(inLineIndex, standardAnchor), 0.f, end);
    _scrollRect->hasInertia = time <= 0;
    if (time > 0)
    {
        Tween::Number(currentContentLocation(), target, time, [this](float way) { ScrollTo(way); })
            .SetOwner(content)
            .OnComplete(
                [this, callback = std::move(inCallback)]
                {
                    // Comes before the callback, which may start another timed move that needs the
                    // inertia off.
                    _scrollRect->hasInertia = true;
                    if (callback)
                        callback();
                });
        return;
    }
    ScrollTo(target);
    if (inCallback)
        inCallback();
}

void QELBaseTableView::MoveContentRectY(Action callback, float inPosY, platform::Ease inEase,
                                        float inDuration)
{
    MoveContent(1, -inPosY, std::move(callback), inEase, inDuration);
}

void QELBaseTableView::MoveContentRectX(Action callback, float inPosX, platform::Ease inEase,
                                        float inDuration)
{
    MoveContent(0, inPosX, std::move(callback), inEase, inDuration);
}

void QELBaseTableView::MoveContent(int axis, float to, Action callback, platform::Ease ease, float duration)
{
    constexpr float MOVE_ONE_MillISECOND = 10; // units
    platform::Object& content = _contentRect->GetObject();
    const float way = std::abs(std::abs(Along(content.Position(), axis)) - std::abs(to));
    // -1 means a time by distance: 10000 units take 1 second, and the result stays between 0.5 and
    // 3.
    if (duration == -1)
        duration = std::clamp(way / MOVE_ONE_MillISECOND / 1000, 0.5f, 3.f);
    Tween::To(content, axis == 0 ? "x" : "y", {to}, duration).SetEase(ease).OnComplete(std::move(callback));
}

void QELBaseTableView::SetScroll(bool isOn)
{
    (_axis == 0 ? _scrollRect->isHorizontal : _scrollRect->isVertical) = isOn;
}

bool QELBaseTableView::ScrollEnabled() const
{
    return _axis == 0 ? _scrollRect->isHorizontal : _scrollRect->isVertical;
}

void QELBaseTableView::UpdateGradations()
{
    constexpr float FULL_AT = 50; // units to that end
    const auto show = [](const platform::OptionalRef<platform::Picture>& gradation, float hidden)
    {
        // With 25 units hidden it is half visible; at the edge or pulled beyond it, it vanishes.
        if (gradation)
            gradation->SetAlpha(std::clamp(hidden / FULL_AT, 0.f, 1.f));
    };
    const float location = currentContentLocation();
    show(_frontGradation, location);
    show(_backGradation, contentSize() - viewSize() - location);
}
}
