/*
 * Checks the scrolling ranking list: where it opens, and that a row plays its unfolding animation
 * the first time it is shown only. Lines out of view have no enabled cell, so they are missing
 * from Moves.
 */
#include "platform/motion/Animator.h"
#include "platform/scene/template/Template.h"
#include "tests/versus/match/MatchFixture.h"
#include "versus/screens/rank/PopupBlitzRank.h"
#include "versus/screens/rank/PopupBlitzScrollView.h"

namespace game
{
namespace
{
using ERangeAnchor = PopupBlitzScrollView::ERangeAnchor;

// The ranking of a room of 20, in which the player is the last.
class RankListTest : public MatchFixture
{
protected:
    RankListTest()
    {
        match.JoinQuickMatch("quick:3:1200:abc");
        match.ChangeGameState(EGameState::PLAYING, true);
        std::vector<User> users{{"7", START + 1000}};
        for (int rival = 1; rival < 20; ++rival)
            users.push_back({"rival" + std::to_string(rival), START + 1000 + 1000 * rival});
        Run(users);
        list.InitScrollPlayerData();
        Frames(1);
    }
    // By their lines; "create" while a row unfolds.
    std::map<int, std::string> Moves() const
    {
        std::map<int, std::string> moves;
        for (const auto& [line, cells] : list.GetEnabledTableViewCell())
            moves[line] = cells.front()->GetObject().GetInChildren<platform::Animator>()->LastPlayed();
        return moves;
    }

    PopupBlitzScrollView& list =
        *platform::Instantiate<PopupBlitzRank>().GetObject().GetInChildren<PopupBlitzScrollView>();
};

TEST_F(RankListTest, EachRowUnfoldsOnceAndTheResultBeginsWithTheWinner)
{
    EXPECT_FALSE(Moves().contains(0)) << "it shows the player's own place";
    list.Reset(true);
    list.ShowWinners();
    Frames(1);
    EXPECT_EQ(Moves()[0], "OBJ_RankItem_create2");
    Frames(60);
    list.LocateCell(19, ERangeAnchor::BACK);
    Frames(60);
    EXPECT_FALSE(Moves().contains(0));
    list.ShowWinners();
    Frames(1);
    EXPECT_EQ(Moves()[0], "OBJ_RankItem_idle2");
}
}
}
