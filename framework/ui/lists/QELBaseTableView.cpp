/*
 * Keeps cells just for the lines that overlap the view and uses them again as the list scrolls. In
 * each late frame UpdateCellStatus compares the visible lines with _enabledCellDic: lines that
 * left give their cells to _cellPool, and lines that came take them from there or clone a
 * template. What is still in the pool afterwards is switched off. Refresh empties the dictionary
 * first, so that visible items are bound anew. OnCreated must have run by then, for it finds the
 * content that holds the cells.
 */
#include "framework/ui/lists/QELBaseTableView.h"

#include "framework/ui/lists/QELScrollBarExtention.h"
#include "framework/ui/lists/ScrollRectEx.h"
#include "platform/motion/Tween.h"
#include "platform/scene/template/Fields.h"
#include "platform/scene/template/Template.h"
#include "platform/ui/Picture.h"

#include <ranges>

namespace game
{
using platform::Ease;
using platform::Ref;
using platform::Tween;
using platform::UiRect;
using platform::Vec2;
using Cell = QELBaseTableViewCell;

FIELDS(QELBaseTableView, _templateCell, _customCells, _totalCellCount, _cellCountPerLine, _cellSpace,
       _frontBorder, _backBorder, _frontGradation, _backGradation, _scrollBar, _basis)

void QELBaseTableView::OnCreated()
{
    _scrollRect = GetComponent<platform::ScrollView>();
    _scrollRectEx = GetComponent<ScrollRectEx>();
    _contentRect = &UiRect::On(*GetObject().Find("Viewport/Content"));
    _scrollRect->isHorizontal = _axis == 0;
    _scrollRect->isVertical = _axis == 1;
    if (_scrollRectEx)
        _scrollRectEx->OnScrollRectExEndDrag().Subscribe(*this, [this](const platform::PointerEvent& event)
                                                         { OnScrollRectExEndDrag(event); });
    for (const auto& gradation : {_frontGradation, _backGradation})
    {
        if (gradation)
            gradation->takesTouch = false;
    }
    if (_templateCell)
        _templateCell->GetObject().SetActive(false);
    for (const Ref<Cell>& cell : _customCells)
        cell->GetObject().SetActive(false);

    _cellCountPerLine = std::max(1, _cellCountPerLine);
    SetTotalCellCount(_totalCellCount);
    LocateCell(0, ERangeAnchor::CENTER);
}

// ---- What it shows

void QELBaseTableView::SetTotalCellCount(int totalCellCount)
{
    _totalCellCount = std::max(0, totalCellCount);
    // Rounds up: 10 cells at 3 a line give (10 + 2) / 3 = 4 lines, and 0 cells give none.
    _lineCount = (_totalCellCount + _cellCountPerLine - 1) / _cellCountPerLine;
    ResetContentSize();
}

void QELBaseTableView::ShowFromStart(int totalCellCount)
{
    SetTotalCellCount(totalCellCount);
    Refresh();
    LocateCell(0, ERangeAnchor::FRONT);
}

void QELBaseTableView::SetCellCountInBlock(int cellCountInBlock)
{
    _cellCountPerLine = std::max(1, cellCountInBlock);
    ResetContentSize();
}

void QELBaseTableView::Refresh(std::span<const int> inActiveCustomCells)
{
    if (!_contentRect)
        return; // All cells are bound when it is created.
    // Goes past _lineCount, for lines shown under an earlier, larger count must leave too.
    HideLines(0, std::numeric_limits<int>::max());
    _isDirtyEnableCellDic = true;
    SetCustomCells(inActiveCustomCells);
    ResetContentSize();
    UpdateCellStatus();
    for (const Cells& cells : std::views::values(_enabledCellDic))
    {
        for (const Ref<Cell>& cell : cells)
        {
            if (cell)
                cell->OnReload();
        }
    }
    // Switches off unused cells and reports the new lines at once. The call is virtual, so a
    // subclass can hold it back.
    OnLateFrame();
}

void QELBaseTableView::Clear()
{
    HideLines(0, std::numeric_limits<int>::max());
    _isDirtyEnableCellDic = true;
    SetTotalCellCount(0);
}

void QELBaseTableView::OnLateFrame()
{
    UpdateCellStatus();
    const Vec2 position = _contentRect->AnchoredPosition();
    // The exchange comes first in the condition, so the position is remembered even without a
    // scroll bar.
    if (position != std::exchange(_contentPosition, position) && _scrollBar)
        _scrollBar->Show();
    if (std::exchange(_isDirtyEnableCellDic, false))
        UpdateEnableCellDic();
    DoDisablePool();
    UpdateGradations();
}

// ---- Lines

std::pair<int, int> QELBaseTableView::VisibleLines() const
{
    const float start = currentContentLocation();
    const float end = start + viewSize();
    // A line that only touches the edge is seen in mirrored lists alone.
    const auto isBefore = [&](int line)
    { return IsMirrored() ? LineEnd(line) < start : LineEnd(line) <= start; };
    const auto beginsInside = [&](int line)
    { return IsMirrored() ? LineStart(line) <= end : LineStart(line) < end; };
    const auto lines = std::views::iota(0, _lineCount);
    const auto first = std::ranges::partition_point(lines, isBefore);
    const auto last = std::ranges::partition_point(first, lines.end(), beginsInside);
    return {static_cast<int>(first - lines.begin()), static_cast<int>(last - lines.begin())};
}

// Goes from the start to the end, so that the cells of lines that leave serve for those that come.
void QELBaseTableView::UpdateCellStatus()
{
    const auto [first, end] = VisibleLines();
    HideLines(0, first);
    for (int line = first; line < end; ++line)
    {
        // A line that is already shown keeps its cells and isn't bound again, so changed items
        // need a Refresh.
        if (!_enabledCellDic.contains(line))
            ShowLine(line);
    }
    HideLines(end, _lineCount);
}

void QELBaseTableView::ShowLine(int line)
{
    const Cells cells = CreateCellList(line);
    for (int place = 0; place < std::ssize(cells); ++place)
    {
        if (_initTween.isArmed)
            FlyIn(*cells[place], line, place);
        else
            cells[place]->rectTransfrom().SetAnchoredPosition(GetPosition(line, place));
    }
    // Entered even if no cell could be made, or the line would be tried again in each frame.
    _enabledCellDic[line] = cells;
    _isDirtyEnableCellDic = true;
}

void QELBaseTableView::HideLines(int from, int end)
{
    auto next = _enabledCellDic.lower_bound(from);
    while (next != _enabledCellDic.end() && next->first < end)
    {
        const auto line = _enabledCellDic.extract(next);
        _isDirtyEnableCellDic = true;
        for (const Ref<Cell>& cell : line.mapped())
        {
            if (cell)
                PushToPool(*cell);
        }
        // Searched anew, for an overridden OnRecycle may change the dictionary and leave an old
        // iterator invalid.
        next = _enabledCellDic.lower_bound(from);
    }
}

QELBaseTableView::Cells QELBaseTableView::CreateCellList(int line)
{
    Cells cells;
    const int first = line * _cellCountPerLine;
    const int count = std::min(_cellCountPerLine, _totalCellCount - first);
    for (int place = 0; place < count; ++place)
    {
        Cell* cell = TakeCell(line, first + place);
        if (!cell)
            break;
        cells.emplace_back(cell);
        // Binding comes before ShowLine sets the position and enters the line, so ResetItem can't
        // rely on either.
        ResetCell(line, place, *cell);
    }
    return cells;
}

// ---- Cells

Cell* QELBaseTableView::TakeCell(int line, int index)
{
    const int number = TemplateOf(line);
    Cell* cell = PopFromPool(index, number);
    if (const Cell* source = cell ? nullptr : GetTemplate(number))
    {
        cell = &platform::Clone(*source, &_contentRect->GetObject(), {.active = false});
        // The clone is made inactive and gets its basis before it is switched on, for ResetAnchor
        // picks the edge by it.
        cell->_basis = _basis;
    }
    if (!cell)
        return nullptr;
    cell->cellIndex = index;
    cell->cellNumber = number;
    cell->cellParent = this;
    cell->GetObject().SetActive(true);
    return cell;
}

// The cell that showed the item last, else any of its template.
Cell* QELBaseTableView::PopFromPool(int index, int number)
{
    Ref<Cell>* found = nullptr;
    for (Ref<Cell>& cell : _cellPool)
    {
        if (!cell || cell->cellNumber != number)
            continue;
        if (!found || cell->cellIndex == index)
            found = &cell;
        if (cell->cellIndex == index)
            break;
    }
    return found ? std::exchange(*found, {}).Get() : nullptr;
}

void QELBaseTableView::PushToPool(Cell& cell)
{
    // A flight still under way would go on moving the cell after another line had taken it.
    if (_initTween.running > 0)
        Tween::Kill(cell.GetObject(), true);
    cell.OnRecycle();
    const auto empty = std::ranges::find_if(_cellPool, [](const Ref<Cell>& slot) { return !slot; });
    if (empty == _cellPool.end())
        _cellPool.emplace_back(&cell);
    else
        *empty = &cell;
}

// Runs once a frame, so that a cell that is taken again at once stays active.
void QELBaseTableView::DoDisablePool()
{
    for (const Ref<Cell>& cell : _cellPool)
    {
        if (cell && cell->GetObject().IsActiveSelf())
            cell->GetObject().SetActive(false);
    }
}

void QELBaseTableView::SetCustomCells(std::span<const int> active)
{
    for (const Ref<Cell>& cell : std::exchange(_enabledCustomCell, {}))
        cell->GetObject().SetActive(false);
    for (const int index : active)
    {
        // Indices out of range take no place: with 3 header cells, {2, 5, 0} puts cell 2 at place
        // 0 and cell 0 at place 1.
        if (index < 0 || index >= std::ssize(_customCells))
            continue;
        Cell& cell = *_customCells[index];
        _enabledCustomCell.emplace_back(&cell);
        cell._basis = _basis;
        cell.GetObject().SetParent(&_contentRect->GetObject());
        cell.GetObject().SetActive(true);
        // Must follow the entry in _enabledCustomCell, for a place past the last one shown gives
        // (0, 0).
        cell.rectTransfrom().SetAnchoredPosition(
            GetCustomCellPosition(static_cast<int>(_enabledCustomCell.size()) - 1));
    }
}

// ---- Flying in

void QELBaseTableView::EnableInitTween(float duration, float delay, Ease ease, Action callback)
{
    // ShowLine looks at isArmed, so lines already shown don't fly; call this before Refresh.
    // Scrolling comes back when the last flight ends or through DisableInitTween.
    DisableScroll();
    _initTween = {
        .isArmed = true, .duration = duration, .delay = delay, .ease = ease, .callback = std::move(callback)};
}

void QELBaseTableView::DisableInitTween()
{
    EnableScroll();
    _initTween = {};
}

void QELBaseTableView::FlyIn(Cell& cell, int line, int place)
{
    ++_initTween.running;
    const auto move = [rect = &cell.rectTransfrom(), from = GetFirstPosition(line, place),
                       to = GetPosition(line, place)](float share)
    { rect->SetAnchoredPosition(platform::Lerp(from, to, share)); };
    move(0);
    Tween::Number(0, 1, _initTween.duration * static_cast<float>(line), move)
        .SetDelay(_initTween.delay)
        .SetEase(_initTween.ease)
        .SetOwner(cell.GetObject())
        .OnComplete([this] { EndFlyIn(); });
}

void QELBaseTableView::EndFlyIn()
{
    if (--_initTween.running > 0)
        return;
    // Moved out first, for DisableInitTween resets the whole struct. The callback runs last, so it
    // can arm another flight.
    const Action callback = std::move(_initTween.callback);
    DisableInitTween();
    if (callback)
        callback();
}
}
