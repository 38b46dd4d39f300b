#pragma once

#include "framework/ui/lists/QELVerticalTableView.h"

namespace game
{
// A row of a list with several templates.
struct CellData
{
    float width = 0;
    float height = 0;
    int cellNumber = 0; // The number of its template.

    CellData(float inWidth, float inHeight, int inCellNumber)
        : width(inWidth), height(inHeight), cellNumber(inCellNumber)
    {
    }
};

// One cell a line, each with its own height and template.
class QELMuiltVerticalTableView : public QELVerticalTableView
{
public:
    bool IsUpdateLock = false; // Leaves the cells as they are.
    std::vector<platform::Ref<QELBaseTableViewCell>> _tempCellArray;

    void SetTotalCellCount(int totalCellCount, std::vector<CellData> inTotalCellList);
    float currentCellsize() const override { return -1; }
    // Does nothing for a row that there isn't, and doesn't call back.
    void LocateCell(int inLineIndex, ERangeAnchor standardAnchor, float time = 0,
                    Action inCallback = {}) override;

    void OnCreated() override;
    void OnLateFrame() override;

    // ---- Given by the interface, not used by the game
    platform::Object* GetTempCellByCellNumber(int inCellNumber) const;

protected:
    platform::Vec2 LineSize(int line) const override;
    float LinesBefore(int line) const override;
    int TemplateOf(int line) const override { return _totalCellList[line].cellNumber; }
    QELBaseTableViewCell* GetTemplate(int number) const override;

private:
    std::vector<CellData> _totalCellList;
    std::vector<float> _heightsBefore; // The heights before each row. The last entry is the height of all.
};
}
