/*
 * Keeps the rows of a cell-recycling chat list in line with the message store, and moves the list.
 * Reset builds the rows, newest first, and ShowRows exchanges them while it corrects the scroll
 * position, so that the reader's line does not jump. Location 0 is the newest line, and larger
 * values lie further back. GlideTo sets a target, and Glide brings the content there bit by bit in
 * the late frames. Rows out of sight that still wait for an answer are counted on both sides.
 */
#include "guild/chat/MessageScrollViewController.h"

#include "assets/sound/SoundManager.h"
#include "framework/ui/lists/ScrollRectEx.h"
#include "guild/chat/FamilyChatManager.h"
#include "guild/chat/lines/IMessageView.h"
#include "guild/model/FamilyHelper.h"
#include "guild/model/FamilyInfoUtil.h"
#include "guild/model/MemberRights.h"
#include "platform/scene/template/Fields.h"
#include "realtime/channel/WebsocketClient.h"
#include "server/statics/guild/ChatMsg.h"

#include <map>
#include <ranges>

namespace game
{

FIELDS(MessageScrollViewController)

namespace
{
// The places of the views in the list's template.
enum ELineTemplate
{
    TEXT,
    HEART,
    MATCH,
    EMOJI,
    BUTTON,
    APPLICATION,
    NOTICE,
    NO_ROW = -1,
};

int GetMessageTemplate(const ChatMessageModel& line)
{
    if (line.m_id() == EChatMsgID::GEN_MESSAGE)
        return TEXT;
    if (line.m_id() == EChatMsgID::EMOJI_MESAAGE)
        return EMOJI;
    const auto row = ServerStatics::ChatMsg::GetData(line.m_id());
    // A missing table row counts as 0 and ends in the default case as NO_ROW. A template number
    // without a case of its own, such as 4, is shown as TEXT.
    switch (row ? row->msg_template : 0)
    {
    case 1:
        return BUTTON;
    case 2:
        return NOTICE;
    case 3:
        return LeadsGuild() ? APPLICATION : NO_ROW;
    case 5:
        return HEART;
    case 6:
        return MATCH;
    default:
        return row ? TEXT : NO_ROW;
    }
}

bool CanAnswer(const std::shared_ptr<ChatMessageModel>& line)
{
    return FamilyHelper::GetRewardMessageCnt({line}) > 0;
}
}

void MessageScrollViewController::OnFirstFrame()
{
    FamilyInfoUtil::OnLeaveFamily().Subscribe(*this,
                                              [this](bool hasLeft)
                                              {
                                                  if (hasLeft)
                                                      ClearMessageView();
                                              });
}

// ---- The rows

int MessageScrollViewController::RowOf(const Line& line) const
{
    // Compares pointers, not contents: a new object for the same message is not found.
    const auto found = std::ranges::find(_rows, line, &Row::line);
    return found == _rows.end() ? -1 : static_cast<int>(found - _rows.begin());
}

MessageScrollViewController::Row MessageScrollViewController::MakeRow(const Line& line, int number) const
{
    auto& view = static_cast<IMessageView&>(*GetTemplate(number));
    return {line, {view.width(), view.GetHeihgt(*line), number}, CanAnswer(line)};
}

// A line keeps its size until it changes.
std::vector<MessageScrollViewController::Row> MessageScrollViewController::MakeRows(bool measuresAll) const
{
    // The map points into _rows, which must stay unchanged until the old rows have been copied.
    std::map<const ChatMessageModel*, const Row*> known;
    for (const Row& row : _rows)
        known[row.line.get()] = &row;

    std::vector<Row> rows;
    for (const Line& line : std::views::reverse(FamilyChatManager::Instance().ChatMessages()))
    {
        const int number = GetMessageTemplate(*line);
        if (number == NO_ROW || line->completed())
            continue;
        const auto old = known.find(line.get());
        if (measuresAll || line->isDirty() || old == known.end())
            rows.push_back(MakeRow(line, number));
        else
        {
            rows.push_back(*old->second);
            // Whether the line can be answered is asked anew, even where the old size is kept.
            rows.back().isOpen = CanAnswer(line);
        }
    }
    return rows;
}

void MessageScrollViewController::Reset(bool inForceReset)
{
    std::vector<Row> rows = MakeRows(inForceReset);
    const bool isNews = std::ranges::any_of(rows, [](const Row& row) { return row.line->isDirty(); });
    // The flags are cleared only now, because MakeRows needs them to choose what to measure and
    // isNews reads them too.
    for (const Row& row : rows)
        row.line->SetDirty(false);
    if (isNews && IsActive())
        SoundManager::Instance().Play("sfx_chat");
    ShowRows(std::move(rows));
}

void MessageScrollViewController::ShowRows(std::vector<Row> rows)
{
    // _rows stays as it was on this path, so the next MakeRows measures the lines it does not
    // know, although Reset has already cleared their flags.
    if (!GetScrollRectEx())
        return; // Nobody has opened the chat yet. It is filled when somebody does.
    constexpr float NEAR_NEWEST = 300;
    const bool isFirst = _rows.empty();
    // Must be read before the rows change. A glide that is already on its way to the newest line
    // counts as being there, however far it still has to go.
    const bool isThere =
        _target == 0 || (currentContentLocation() < NEAR_NEWEST && !GetScrollRectEx()->IsDragged());
    // The shown cells still carry the old row numbers here, so this has to come before TakeRows.
    const KeptLine kept = FindKeptLine(rows);
    TakeRows(std::move(rows));
    if (const int row = kept.line ? RowOf(kept.line) : -1; row >= 0)
    {
        // The way is how far the line's upper edge has moved: if it was at 500 and new lines below
        // take 80, it is now at 580, and a shift of 80 keeps it in place on the screen.
        const float way = StartOf(row) + _rows[row].size.height - kept.place;
        Shift(way);
        // A glide to an older line moves along with the rows. The inner max keeps the clamp's
        // bounds in order when the content is shorter than the view.
        if (_target > 0)
            _target = std::clamp(_target + way, 0.f, std::max(contentSize() - viewSize(), 0.f));
    }
    // The first filling starts at the newest line without a glide and leaves _followsNewest set
    // for the next change.
    if (isFirst)
        Shift(-currentContentLocation());
    else if (std::exchange(_followsNewest, false) || isThere)
        GlideTo(0);
    // Glide would otherwise take the shifts made here for a movement by the player and stop.
    _glidedTo = currentContentLocation();
    Refresh();
}

MessageScrollViewController::KeptLine
MessageScrollViewController::FindKeptLine(const std::vector<Row>& rows) const
{
    const auto stays = [&rows](const Line& line)
    { return std::ranges::find(rows, line, &Row::line) != rows.end(); };
    // The highest row number is the oldest shown line, the one at the upper edge, so the search
    // starts there and goes down.
    for (const int row : GetEnabledTableViewCell() | std::views::keys | std::views::reverse)
    {
        if (row < std::ssize(_rows) && stays(_rows[row].line))
            return {_rows[row].line, StartOf(row) + _rows[row].size.height};
    }
    return {};
}

// Each line goes on in the cell that shows it.
void MessageScrollViewController::TakeRows(std::vector<Row> rows)
{
    _rows = std::move(rows);
    for (const Cells& cells : GetEnabledTableViewCell() | std::views::values)
    {
        // Each cell is looked up by the line it holds, since its old number no longer fits. A cell
        // whose line has gone gets -1.
        for (const auto& cell : cells)
            cell->cellIndex = RowOf(static_cast<const IMessageView&>(*cell).model());
    }
    std::vector<CellData> sizes;
    for (const Row& row : _rows)
        sizes.push_back(row.size);
    SetTotalCellCount(static_cast<int>(_rows.size()), std::move(sizes));
}

void MessageScrollViewController::ClearMessageView()
{
    ShowRows({});
}

void MessageScrollViewController::ResetItem(int index, QELBaseTableViewCell& cell)
{
    static_cast<IMessageView&>(cell).PreUpdateMessageView(_rows[index].line);
}

void MessageScrollViewController::UpdateProfiles()
{
    for (const Cells& cells : GetEnabledTableViewCell() | std::views::values)
    {
        for (const auto& cell : cells)
            static_cast<IMessageView&>(*cell).UpdateProfile();
    }
}

// ---- Requests that wait for the player

void MessageScrollViewController::UpdateEnableCellDic()
{
    const auto& shown = GetEnabledTableViewCell();
    if (!WebsocketClient::Instance().IsConnected() || shown.empty())
        return;
    const auto count = [this](int from, int end)
    {
        OpenRequests found;
        for (int row = from; row < end; ++row)
        {
            if (!_rows[row].isOpen)
                continue;
            ++found.count;
            found.row = found.row < 0 ? row : found.row;
        }
        return found;
    };
    _above = count(shown.rbegin()->first + 1, static_cast<int>(_rows.size()));
    _below = count(0, shown.begin()->first);
    // Sent after both sides are set, because the listener reads Above and Below.
    _openRequests.Send(_above.count + _below.count);
}

void MessageScrollViewController::GoTo(const OpenRequests& requests)
{
    if (requests.row < 0 || requests.row >= std::ssize(_rows))
        return;
    // Puts the middle of the row in the middle of the view: a row from 1000 to 1100 in a view of
    // 600 gives 750, so the view reaches from 750 to 1350.
    const float middle = StartOf(requests.row) + (_rows[requests.row].size.height - viewSize()) / 2;
    GlideTo(std::clamp(middle, 0.f, contentSize() - viewSize()));
}

// ---- Motion

float MessageScrollViewController::StartOf(int row) const
{
    return GetPosition(row, 0).y;
}

void MessageScrollViewController::Shift(float way)
{
    GetScrollRectEx()->ShiftContent({0, -way});
}

void MessageScrollViewController::OnLateFrame()
{
    Glide();
    QELMuiltVerticalTableView::OnLateFrame();
}

// A long way would take too long: the list jumps, and glides over the last screen only.
void MessageScrollViewController::GlideTo(float location)
{
    const float way = location - currentContentLocation();
    // In a view of 600, a way from 2000 to 0 first jumps by -1400 and leaves 600 to glide.
    if (std::abs(way) > viewSize())
        Shift(way - std::copysign(viewSize(), way));
    // Momentum left from a fling would move the content and look like the player taking over.
    GetScrollRectEx()->SetVelocity({});
    _target = location;
    _glidedTo = currentContentLocation();
}

// The glide ends as soon as the player moves the list himself. Beyond its end the scroll view moves it as
// well, and the same way.
void MessageScrollViewController::Glide()
{
    constexpr float SPEED = 14; // Share of the remaining way, per second.
    constexpr float CLOSE_ENOUGH = 0.5f;
    if (_target < 0)
        return;
    const float way = _target - currentContentLocation();
    const bool isPulledBack = _glidedTo > contentSize() - viewSize();
    const bool isTakenOver = !isPulledBack && std::abs(currentContentLocation() - _glidedTo) > CLOSE_ENOUGH;
    if (isTakenOver || GetScrollRectEx()->IsDragged())
    {
        _target = -1;
        return;
    }
    const bool isThere = std::abs(way) < CLOSE_ENOUGH;
    // At 60 frames per second a frame covers about 23 percent of what is left. The cap of 1 keeps
    // a frame longer than 1/14 s from overshooting.
    Shift(isThere ? way : way * std::min(1.f, SPEED * platform::Time::UnscaledDelta()));
    GetScrollRectEx()->SetVelocity({});
    _glidedTo = currentContentLocation();
    if (isThere)
        _target = -1;
}

void MessageScrollViewController::FitView()
{
    QELBaseTableView::SetTotalCellCount(static_cast<int>(_rows.size()));
}

void MessageScrollViewController::OnScrollRectExEndDrag(const platform::PointerEvent&)
{
    constexpr float SWAP_GAP = 10;
    // With a content of 2000 and a view of 600 the list ends at 1400, so it must be let go beyond
    // 1410. A list that fits into its view sends nothing.
    if (currentContentLocation() > contentSize() - viewSize() + SWAP_GAP && contentSize() > viewSize())
        _pulledPastEnd.Send(static_cast<int>(_rows.size()));
}
}
