/*
 * Shows the ranking of a blitz match as a scrolling list and works out, row by row, whether a
 * player's result already stands. GameEndRank carries this from row to row: it begins at the
 * number of players and drops as finished players are drawn, and the places from there on count as
 * over.
 */
#include "versus/screens/rank/PopupBlitzScrollView.h"

#include "platform/scene/template/Fields.h"
#include "versus/match/BlitzManager.h"
#include "versus/screens/rank/PopupBlitzRankItem.h"

namespace game
{
FIELDS(PopupBlitzScrollView)

void PopupBlitzScrollView::InitScrollPlayerData()
{
    const int players = BlitzManager::Instance().RankingCount();
    GameEndRank = players;
    SetTotalCellCount(players);
    Refresh();
    // Places count from 1 and cells from 0, so place 5 is cell 4. A place of 0 stays at the first
    // cell.
    LocateCell(std::max(0, BlitzManager::Instance().GetMyRanking() - 1), ERangeAnchor::CENTER);
}

void PopupBlitzScrollView::Reset(bool isGameEnd)
{
    constexpr int TOO_FEW_TO_WAIT = 2;
    _gameEnd = isGameEnd || BlitzManager::Instance().RankingCount() <= TOO_FEW_TO_WAIT;
    ChooseArchEnemy();
    Refresh();
}

void PopupBlitzScrollView::ShowWinners()
{
    LocateCell(0, ERangeAnchor::FRONT);
}

// Who has hurt the player most of those before him. He stays it for the game.
void PopupBlitzScrollView::ChooseArchEnemy()
{
    BlitzManager& match = BlitzManager::Instance();
    if (!match.ArchEnemyId().empty())
        return;
    // Starting at 0 leaves out whoever has done no damage. On a tie the first one met stays.
    int64_t most = 0;
    for (const auto& [id, damage] : match.DicArchEnemy())
    {
        const RankingDataPtr row = match.GetRankingData(id);
        if (row && row->Ranking < match.GetMyRanking() && damage > most)
        {
            most = damage;
            match.SetArchEnemyId(id);
        }
    }
}

void PopupBlitzScrollView::ResetItem(int index, QELBaseTableViewCell& cell)
{
    const std::vector<RankingDataPtr> rows = BlitzManager::Instance().RankList();
    if (rows.empty())
        return;
    // An index beyond the list takes the last row.
    const RankingData& row = *rows[std::min<size_t>(index, rows.size() - 1)];
    const auto user = row.UserData();
    if (user && user->IsFinished())
        GameEndRank = std::min(GameEndRank, row.Ranking);
    // With GameEndRank at 8, a finished player at place 5 lowers it to 5. Place 5 and those behind
    // it are then over, while place 4 still plays.
    const bool isOver = _gameEnd || row.Ranking >= GameEndRank;
    // A place is remembered only once it is over, and the insertion succeeds only the first time.
    const bool unfolds = isOver && _unfolded.insert(row.Ranking).second;
    dynamic_cast<PopupBlitzRankItem&>(cell).ResetData(row, isOver, unfolds);
}
}
