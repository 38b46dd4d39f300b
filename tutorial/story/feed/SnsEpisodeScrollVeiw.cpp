/*
 * Lays out the feed as a list of posts with differing heights, of which at most one has its
 * comments expanded. Reset and ToggleComments both set _moreCommentEpNum before Measure, since the
 * heights depend on it, and call Refresh last; ResetItem then fills a cell for its row.
 */
#include "tutorial/story/feed/SnsEpisodeScrollVeiw.h"

#include "framework/ui/controls/TouchUtil.h"
#include "framework/ui/lists/ScrollRectEx.h"
#include "platform/scene/template/Fields.h"
#include "server/statics/story/Episode.h"
#include "tutorial/story/feed/PopupSnsEpisode.h"
#include "tutorial/story/feed/SnsEpisodeItem.h"
#include "tutorial/story/feed/SnsGiftBox.h"

namespace game
{
FIELDS(SnsEpisodeScrollVeiw)

void SnsEpisodeScrollVeiw::Reset(PopupSnsEpisode& popup)
{
    _popup = &popup;
    // No episode is expanded.
    _moreCommentEpNum = -1;
    Measure();
    Refresh();
    const auto front = std::ranges::find(popup.epiDataList, popup.EpisodeInFront(),
                                         [](const auto& episode) { return episode->episode_num; });
    if (front != popup.epiDataList.end())
        LocateCell(static_cast<int>(front - popup.epiDataList.begin()), ERangeAnchor::FRONT);
}

// The template is laid out as each post would be.
void SnsEpisodeScrollVeiw::Measure()
{
    auto& post = dynamic_cast<SnsEpisodeItem&>(*GetTemplate(0));
    std::vector<CellData> rows;
    for (int row = 0; row < std::ssize(_popup->epiDataList); ++row)
    {
        post.PrevUpdate(*_popup, row);
        rows.emplace_back(post.width(), post.height(), 0);
    }
    // The last row's comments would otherwise stay on the template.
    post.Clear();
    const int count = static_cast<int>(rows.size());
    SetTotalCellCount(count, std::move(rows));
}

void SnsEpisodeScrollVeiw::ToggleComments(int row)
{
    const int episode = _popup->epiDataList.at(row)->episode_num;
    // Expanding this post may collapse one above it and move this row. The content is shifted by
    // the difference, so the tapped post stays where it was: from -500 to -300 gives a shift of
    // -200.
    const float before = GetPosition(row, 0).y;
    _moreCommentEpNum = IsExpanded(episode) ? -1 : episode;
    Measure();
    GetScrollRectEx()->ShiftContent({0, before - GetPosition(row, 0).y});
    Refresh();
}

void SnsEpisodeScrollVeiw::ResetItem(int index, QELBaseTableViewCell& cell)
{
    dynamic_cast<SnsEpisodeItem&>(cell).ResetData(*_popup, index);
}

void SnsEpisodeScrollVeiw::OnFrame()
{
    // Emptied as it is hidden, so later presses leave that balloon alone.
    if (ballonGiftBox && TouchUtil::WasPressed())
        std::exchange(ballonGiftBox, {})->BallonVisible(false);
}
}
