/*
 * Shows one cell a row, with size and template read from _totalCellList. SetTotalCellCount stores
 * the rows and adds up their heights beforehand, so that LinesBefore is a lookup and not a sum.
 * The base class does the rest through the overridden methods.
 */
#include "framework/ui/lists/QELMuiltVerticalTableView.h"

#include "platform/scene/template/Fields.h"

namespace game
{
FIELDS(QELMuiltVerticalTableView, _tempCellArray)

void QELMuiltVerticalTableView::OnCreated()
{
    _cellCountPerLine = 1;
    // The rows decide the count, whatever the template says, since each line shown needs its
    // entry.
    _totalCellCount = static_cast<int>(_totalCellList.size());
    for (int i = 0; i < std::ssize(_tempCellArray); ++i)
    {
        _tempCellArray[i]->cellNumber = i;
        _tempCellArray[i]->GetObject().SetActive(false);
    }
    QELVerticalTableView::OnCreated();
}

void QELMuiltVerticalTableView::OnLateFrame()
{
    // The lock holds back the whole late frame, with the pool and the gradations, and also the one
    // that Refresh runs at its end.
    if (!IsUpdateLock)
        QELVerticalTableView::OnLateFrame();
}

void QELMuiltVerticalTableView::SetTotalCellCount(int totalCellCount, std::vector<CellData> inTotalCellList)
{
    const int rows = static_cast<int>(inTotalCellList.size());
    _totalCellList = std::move(inTotalCellList);
    // Heights of 50, 80 and 30 give {0, 50, 130, 160}.
    _heightsBefore = {0};
    for (const CellData& row : _totalCellList)
        _heightsBefore.push_back(_heightsBefore.back() + row.height);
    // Never more lines than rows, for TemplateOf and LinesBefore use the line as an index
    // unchecked.
    QELVerticalTableView::SetTotalCellCount(std::min(totalCellCount, rows));
}

platform::Vec2 QELMuiltVerticalTableView::LineSize(int line) const
{
    const bool isRow = line < std::ssize(_totalCellList);
    return isRow ? platform::Vec2{_totalCellList[line].width, _totalCellList[line].height} : platform::Vec2();
}

float QELMuiltVerticalTableView::LinesBefore(int line) const
{
    const float heights = _heightsBefore.empty() ? 0 : _heightsBefore[line];
    return heights + static_cast<float>(line) * spaceBetweenLines();
}

QELBaseTableViewCell* QELMuiltVerticalTableView::GetTemplate(int number) const
{
    // With no such template TakeCell returns null, and the row stays empty.
    return number >= 0 && number < std::ssize(_tempCellArray) ? _tempCellArray[number].Get() : nullptr;
}

platform::Object* QELMuiltVerticalTableView::GetTempCellByCellNumber(int inCellNumber) const
{
    const QELBaseTableViewCell* cell = GetTemplate(inCellNumber);
    return cell ? &cell->GetObject() : nullptr;
}

void QELMuiltVerticalTableView::LocateCell(int inLineIndex, ERangeAnchor standardAnchor, float time,
                                           Action inCallback)
{
    if (inLineIndex >= 0 && inLineIndex < std::ssize(_totalCellList))
        QELVerticalTableView::LocateCell(inLineIndex, standardAnchor, time, std::move(inCallback));
}
}
