#pragma once

#include "framework/ui/lists/QELVerticalTableView.h"

#include <set>

namespace game
{
// The rows of the room's ranking. Whoever is out has his time there, and nobody behind him can still win.
class PopupBlitzScrollView final : public QELVerticalTableView
{
public:
    void InitScrollPlayerData();
    void Reset(bool isGameEnd);
    void ShowWinners(); // They stand at the top.

protected:
    void ResetItem(int index, QELBaseTableViewCell& cell) override;

private:
    static void ChooseArchEnemy();

    bool _gameEnd = false;
    int GameEndRank = 30;    // The best place of those who are out.
    std::set<int> _unfolded; // The places whose rows the player has seen unfold.
};
}
