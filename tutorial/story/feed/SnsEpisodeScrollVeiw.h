#pragma once

#include "framework/ui/lists/QELMuiltVerticalTableView.h"

namespace game
{
class PopupSnsEpisode;
class SnsGiftBox;

// The posts of the feed, the first episode's on top. One at most shows all its comments.
class SnsEpisodeScrollVeiw final : public QELMuiltVerticalTableView
{
public:
    // Measures all posts anew, and begins at that of the player's episode.
    void Reset(PopupSnsEpisode& popup);
    // Shows all comments of that row, or only the newest again. The row stays where it is on the screen.
    void ToggleComments(int row);
    bool IsExpanded(int episodeNumber) const { return _moreCommentEpNum == episodeNumber; }

    platform::Ref<SnsGiftBox> ballonGiftBox; // The gift whose balloon shows. The next touch hides it.

    void OnFrame() override;

private:
    void ResetItem(int index, QELBaseTableViewCell& cell) override;
    void Measure();

    platform::Ref<PopupSnsEpisode> _popup;
    int _moreCommentEpNum = -1;
};
}
