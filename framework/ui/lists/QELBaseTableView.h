#pragma once

#include "framework/ui/lists/QELBaseTableViewCell.h"
#include "platform/motion/Ease.h"
#include "platform/ui/ScrollView.h"

#include <functional>
#include <map>
#include <span>
#include <vector>

namespace platform
{
class Picture;
}

namespace game
{
class QELScrollBarExtention;
class ScrollRectEx;

// A long list of which only the visible lines have cells. Those come from a pool and are bound to
// their items by ResetItem, which a concrete list overrides:
//
//     class RankList : public QELVerticalTableView
//     {
//         void ResetItem(int index, QELBaseTableViewCell& cell) override;
//     };
//     list.ShowFromStart(10'000);
//
// It sits on the object of a scroll view, whose content is at "Viewport/Content". Lines are counted
// from the edge that `_basis` names, and so are all distances here.
class QELBaseTableView : public QelUI
{
public:
    using Action = std::function<void()>;
    using Cells = std::vector<platform::Ref<QELBaseTableViewCell>>;
    // The place to which LocateCell brings a line. It keeps as much from an edge as the border and header
    // cells take.
    NAMED_MEMBER_ENUM(ERangeAnchor, int, FRONT, CENTER, BACK);

    // ---- What it shows. The cells on the screen stay as they are until the next Refresh.
    void SetTotalCellCount(int totalCellCount);
    // Binds all visible cells anew, and shows these of the header cells before line 0.
    virtual void Refresh(std::span<const int> inActiveCustomCells = {});
    void ShowFromStart(int totalCellCount); // Shows another list, from its first line on.
    virtual void Clear();
    const std::map<int, Cells>& GetEnabledTableViewCell() const { return _enabledCellDic; }
    int cellCountPerLine() const { return _cellCountPerLine; }

    // ---- Motion
    virtual void LocateCell(int inLineIndex, ERangeAnchor standardAnchor, float time = 0,
                            Action inCallback = {});
    // Lines fly in when they appear, the later the longer, while the player can't scroll.
    void EnableInitTween(float duration, float delay, platform::Ease ease = platform::Ease::LINEAR,
                         Action callback = {});
    void DisableInitTween();
    void EnableScroll() { SetScroll(true); }
    void DisableScroll() { SetScroll(false); }
    // Sent for each move of more than a unit. What floats beside a line closes then.
    platform::Stream<platform::Vec2> Scrolls() const;

    // ---- Geometry, along the way that it scrolls unless said otherwise
    float currentContentLocation() const; // How far it has scrolled.
    float contentSize() const { return _contentRect->Side(_axis); }
    float viewSize() const { return _scrollRect->Viewport().Side(_axis); }
    // The size of a line; -1 if each has its own.
    virtual float currentCellsize() const { return platform::Along(LineSize(0), _axis); }
    // Measured across the way that it scrolls.
    float spaceBetweenCells() const { return platform::Along(_cellSpace, 1 - _axis); }
    float spaceBetweenLines() const { return platform::Along(_cellSpace, _axis); }
    platform::Vec2 GetPosition(int line, int place) const;
    platform::Vec2 GetFirstPosition(int line, int place) const; // The line flies in from there.
    // The place of a header cell that is shown; (0, 0) past the last.
    platform::Vec2 GetCustomCellPosition(int place) const;

    // ---- For templates
    platform::OptionalRef<QELBaseTableViewCell> _templateCell;
    std::vector<platform::Ref<QELBaseTableViewCell>> _customCells; // The header cells.
    int _totalCellCount = 0;
    int _cellCountPerLine = 1;
    platform::Vec2 _cellSpace;
    float _frontBorder = 0; // Free room at the ends.
    float _backBorder = 0;
    platform::OptionalRef<platform::Picture> _frontGradation; // Seen while there is more at that end.
    platform::OptionalRef<platform::Picture> _backGradation;
    platform::OptionalRef<QELScrollBarExtention> _scrollBar;
    EOrientationBasis _basis;

    void OnCreated() override;
    // Runs after the scroll view on the same object has moved, so that no gap shows.
    void OnLateFrame() override;

    // ---- Given by the interface, not used by the game
    // How many cells lie in a line. Lines are counted by SetTotalCellCount.
    void SetCellCountInBlock(int cellCountInBlock);
    QELBaseTableViewCell* templateCell() const { return _templateCell.Get(); }

    // Moves the content. A duration of -1 follows the distance.
    void MoveContentRectY(Action callback, float inPosY, platform::Ease inEase, float inDuration = -1);
    void MoveContentRectX(Action callback, float inPosX, platform::Ease inEase, float inDuration = -1);
    bool ScrollEnabled() const;
    platform::Vec2 GetCustomCellFirstPosition(int place) const;

protected:
    QELBaseTableView(int axis, EOrientationBasis basis) : _basis(basis), _axis(axis) {}

    // ---- For concrete lists
    // Shows an item in a cell. Lists override the first; the second finds the item of a place in a line.
    virtual void ResetItem(int index, QELBaseTableViewCell& cell) {}
    virtual void ResetCell(int majorIndex, int minorIndex, QELBaseTableViewCell& cell)
    {
        ResetItem(majorIndex * _cellCountPerLine + minorIndex, cell);
    }
    virtual void UpdateEnableCellDic() {} // Called once in a frame in which other lines are shown.
    virtual void OnScrollRectExEndDrag(const platform::PointerEvent& event) {}

    // ---- What lists with other lines change
    virtual platform::Vec2 LineSize(int line) const; // The size of one of its cells.
    virtual float LinesBefore(int line) const;       // What the lines before take, with the gaps.
    virtual int TemplateOf(int line) const { return 0; }
    virtual QELBaseTableViewCell* GetTemplate(int number) const { return _templateCell.Get(); }

    int LineCount() const { return _lineCount; }
    ScrollRectEx* GetScrollRectEx() const { return _scrollRectEx.Get(); }
    // How far the middle of a line lies behind the middle of the view.
    float FromCenter(int line) const;

private:
    bool IsMirrored() const
    {
        return _basis == EOrientationBasis::BOTTOM || _basis == EOrientationBasis::RIGHT;
    }
    // The side of the axis towards which the lines go on.
    float Direction() const
    {
        return _basis == EOrientationBasis::TOP || _basis == EOrientationBasis::RIGHT ? -1.f : 1.f;
    }
    float LineStart(int line) const;
    float LineEnd(int line) const { return LineStart(line) + platform::Along(LineSize(line), _axis); }
    float CustomCellSize(size_t place) const;
    float CustomCellsSize(size_t count) const; // What the first ones shown take, with the gaps.
    platform::Vec2 PlaceAt(float distance, float across) const;
    float Across(int line, int place) const;

    void ResetContentSize();
    void SetCustomCells(std::span<const int> active);
    void SetScroll(bool isOn);
    void ScrollTo(float distance);
    float LocationOf(int line, ERangeAnchor anchor) const;
    void MoveContent(int axis, float to, Action callback, platform::Ease ease, float duration);

    void UpdateCellStatus();
    std::pair<int, int> VisibleLines() const; // The first line, and the one after the last.
    void ShowLine(int line);
    void HideLines(int from, int end);
    Cells CreateCellList(int line);
    QELBaseTableViewCell* TakeCell(int line, int index);
    QELBaseTableViewCell* PopFromPool(int index, int number);
    void PushToPool(QELBaseTableViewCell& cell);
    void DoDisablePool();
    void FlyIn(QELBaseTableViewCell& cell, int line, int place);
    void EndFlyIn();
    void UpdateGradations();

    struct InitTween
    {
        bool isArmed = false;
        float duration = 0; // Counts once for each line before.
        float delay = 0;
        platform::Ease ease = platform::Ease::LINEAR;
        Action callback;
        int running = 0;
    };

    int _axis; // 0 scrolls sideways, 1 up and down
    int _lineCount = 0;
    platform::Ref<platform::UiRect> _contentRect;
    platform::Ref<platform::ScrollView> _scrollRect;
    platform::Ref<ScrollRectEx> _scrollRectEx;

    Cells _cellPool; // Slots are used again.
    std::map<int, Cells> _enabledCellDic;
    bool _isDirtyEnableCellDic = false;
    Cells _enabledCustomCell;
    platform::Vec2 _contentPosition; // Where it was at the end of the last frame.
    InitTween _initTween;
};
}
