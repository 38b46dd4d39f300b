#pragma once

#include "framework/ui/lists/QELMuiltVerticalTableView.h"
#include "realtime/chat/ChatMessageModel.h"

#include <memory>
#include <string>
#include <vector>

namespace game
{
class IMessageView;

// The lines of the guild's chat, the newest at the bottom. It mirrors the store of FamilyChatManager.
//
// It follows the newest line only for a reader who is there, and glides to it. For others the line at the
// upper edge stays where it is, whatever comes and goes.
class MessageScrollViewController final : public QELMuiltVerticalTableView
{
public:
    // Lines that the player can still answer, out of sight on each side.
    struct OpenRequests
    {
        int count = 0;
        int row = -1; // The row to go to.
    };
    const OpenRequests& Above() const { return _above; }
    const OpenRequests& Below() const { return _below; }
    // How many there are on both sides.
    const platform::Stream<int>& OnOpenRequests() const { return _openRequests; }

    // Brings the rows in line with the store. `inForceReset` measures them all anew.
    void Reset(bool inForceReset);
    void ClearMessageView();
    void GoToNewest() { _followsNewest = true; } // Goes there at the next change of the lines.
    void StayHere() { _followsNewest = false; }  // Takes that back.
    void GoTo(const OpenRequests& requests);     // The player may stop it on its way.
    void UpdateProfiles();                       // Called when more is known of who writes here.
    void FitView();                              // Called when the list has got another height.
    bool IsEmpty() const { return _rows.empty(); }
    // He has pulled the oldest line further down than it goes.
    const platform::Stream<int>& OnPulledPastEnd() const { return _pulledPastEnd; }

    void ResetItem(int index, QELBaseTableViewCell& cell) override;
    void OnFirstFrame() override;
    void OnLateFrame() override;

private:
    using Line = std::shared_ptr<ChatMessageModel>;

    struct Row
    {
        Line line;
        CellData size;
        bool isOpen; // The player can still answer it.
    };

    void UpdateEnableCellDic() override;
    void OnScrollRectExEndDrag(const platform::PointerEvent& event) override;

    Row MakeRow(const Line& line, int number) const;
    std::vector<Row> MakeRows(bool measuresAll) const;
    int RowOf(const Line& line) const; // -1 for none
    void ShowRows(std::vector<Row> rows);
    // The line at the upper edge, or the next one that stays, keeps its place on the screen.
    struct KeptLine
    {
        Line line;
        float place = 0;
    };
    KeptLine FindKeptLine(const std::vector<Row>& rows) const;
    void TakeRows(std::vector<Row> rows);
    float StartOf(int row) const; // Counted from the lower end.
    void Shift(float way);        // A positive way leads to older lines.
    void GlideTo(float location);
    void Glide();

    std::vector<Row> _rows; // The newest comes first.
    OpenRequests _above;
    OpenRequests _below;
    platform::Subject<int> _openRequests;
    platform::Subject<int> _pulledPastEnd;
    bool _followsNewest = false;
    float _target = -1; // Where the list glides to; below 0 it rests.
    float _glidedTo = 0;
};
}
