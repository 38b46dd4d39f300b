/*
 * Checks a single row of the ranking: the time played and, for the player, the change of his
 * league score. That change depends on his place and the score rules, is limited by the points he
 * had, and must equal what ScoreReport sends to the server. Each test sets the model and the
 * places, refills the row with ResetData and reads the widgets by name. Some tests also change the
 * model, the server or the connection in between, and the row must still tell the same.
 */
#include "platform/scene/template/Template.h"
#include "platform/ui/Label.h"
#include "platform/ui/Picture.h"
#include "server/records/rankings/RoyalRankingInfo.h"
#include "tests/server/FakeGameServer.h"
#include "tests/versus/match/MatchFixture.h"
#include "versus/screens/rank/PopupBlitzRankItem.h"
#include "versus/screens/rank/ScoreReport.h"

namespace game
{
namespace
{
class RankRowTest : public MatchFixture
{
protected:
    RankRowTest()
    {
        // With two players the first place falls in the lower half, which brings 40, and the
        // second in the upper half, which costs 6.
        FillTable("royal_score_rule", "{id: 1, percent_min: 0, percent_max: 50, score: 40}, "
                                      "{id: 2, percent_min: 51, percent_max: 100, score: -6}");
        FillModel("royal_ranking_info: {grade: \"7\", score: \"600\"}");
        match.JoinQuickMatch("quick:3:1200:abc");
        match.ChangeGameState(EGameState::PLAYING, true);
    }
    template <class Widget>
    const Widget& Part(std::string_view name) const
    {
        return *row.GetObject().FindBelow(name)->Get<Widget>();
    }

    PopupBlitzRankItem& row =
        platform::Instantiate<PopupBlitzRankItem>("Prefab/Popup/Blitz/PopupBlitzRankItem");
};

TEST_F(RankRowTest, ThePlayersOwnTellsHisTimeAndWhatItBringsInTheLeague)
{
    using ServerDatas::RoyalRankingInfo;
    struct Case
    {
        int64_t played;
        std::string time;
        std::string change;
        std::string arrow;
    };
    // The rival lasts 9 seconds, so the first two cases win and the others lose. Hundredths are
    // cut off, not rounded: 60'919 shows 60.91. Zeros at the end are dropped, yet no time at all
    // shows 0.00.
    for (const auto& [played, time, change, arrow] : {Case{12'500, "12.5", "+40", "Versus/Result/score_up"},
                                                      {60'919, "60.91", "+40", "Versus/Result/score_up"},
                                                      {7000, "7", "-6", "Versus/Result/score_down"},
                                                      {0, "0.00", "-6", "Versus/Result/score_down"}})
    {
        Run({{"7", START + played}, {"a", START + 9000}});
        row.ResetData(*match.GetMyRankingData(), true, true);
        EXPECT_EQ(*Part<platform::Label>("TXT_Time").text, time);
        EXPECT_EQ(*Part<platform::Label>("Txt_ChangeScore").text, change) << time;
        EXPECT_EQ(Part<platform::Picture>("Img_ChangeIcon").sprite, platform::Sprite::Load(arrow)) << time;
        EXPECT_EQ(Part<platform::Picture>("Img_GradeIcon").sprite, RoyalRankingInfo::GetRoyalIcon(7));
    }
}

TEST_F(RankRowTest, AnUnknownGradeHasTheIconOfTheLowest)
{
    FillModel("royal_ranking_info: {grade: \"99\", score: \"600\"}");
    Run({{"7", START + 9000}, {"a", START + 8000}});
    row.ResetData(*match.GetMyRankingData(), true, true);
    EXPECT_EQ(Part<platform::Picture>("Img_GradeIcon").sprite,
              ServerDatas::RoyalRankingInfo::GetRoyalIcon(1));
}

TEST_F(RankRowTest, NobodyLosesMoreThanHeHad)
{
    // With 4 points a loss of 6 becomes 4, and with none there is nothing to tell, so the group is
    // hidden.
    for (const auto& [had, shown] : {std::pair{"100", "-6"}, {"4", "-4"}, {"0", ""}})
    {
        // Without this, the score remembered from the round before could still count.
        match.Clear();
        match.JoinQuickMatch("quick:3:1200:abc");
        FillModel(platform::Format("royal_ranking_info: {{grade: 1, score: {0}}}", had));
        Run({{"7", START + 7000}, {"a", START + 9000}});
        for (const char* has : {had, "0"}) // The server counts it while the row shows.
        {
            // In the second pass the model says 0 already. The loss must still be reckoned from
            // the score before the match, or it would vanish while the player looks at it.
            FillModel(platform::Format("royal_ranking_info: {{grade: 1, score: {0}}}", has));
            row.ResetData(*match.GetMyRankingData(), true, true);
            const bool isShown = row.GetObject().FindBelow("Group_GradeScore")->IsActiveSelf();
            EXPECT_EQ(isShown ? *Part<platform::Label>("Txt_ChangeScore").text : "", shown) << had;
        }
    }
}

TEST_F(RankRowTest, WhatTheLastMatchBroughtCanBeLostThoughItsNewsIsLate)
{
    FakeGameServer server;
    server.answer = [](const FakeGameServer::Call& call)
    {
        return call.method == EServerMethod::ROYALRANKING
                   ? R"({"royal_ranking_info": {"grade": "1", "score": "40"}})"
                   : "{}";
    };
    // The model still has 0 points, with which the row would show no loss. The 40 arrive only with
    // the server's answer.
    FillModel("royal_ranking_info: {grade: 1, score: 0}");
    Run({{"7", START + 7000}, {"a", START + 9000}});
    ScoreReport::Send();
    Frames(5);
    row.ResetData(*match.GetMyRankingData(), true, true);
    EXPECT_EQ(*Part<platform::Label>("Txt_ChangeScore").text, "-6");
}

TEST_F(RankRowTest, WhatTheServerHasBeenToldShowsThoughTheNetworkIsLostLater)
{
    const FakeGameServer server;
    Run({{"7", START + 9000}, {"a", START + 8000}});
    for (const bool isTold : {false, true})
    {
        // Joins again, because the round before ended in offline mode.
        match.JoinQuickMatch("quick:3:1200:abc");
        // Has to come before the network is given up: a result reported by then still counts,
        // while one that was not brings no change.
        if (isTold)
            ScoreReport::Send();
        match.StartOfflineMode(BlitzManager::Offline_QuickGame, 1);
        row.ResetData(*match.GetMyRankingData(), true, true);
        EXPECT_EQ(row.GetObject().FindBelow("Group_GradeScore")->IsActiveSelf(), isTold);
    }
}

TEST_F(RankRowTest, WhatThePlayersOwnShowsIsWhatTheServerIsTold)
{
    struct Case
    {
        int64_t played;
        std::string shown;
        std::string sent;
    };
    // Place divided by players: of three, the first is at 33 percent and gets 40, the second at 66
    // and loses 6. The third is at 100, for which this table has no rule, so nothing is shown and
    // inc_score is empty.
    FillTable("royal_score_rule", "{id: 1, percent_min: 0, percent_max: 40, score: 40}, "
                                  "{id: 2, percent_min: 41, percent_max: 99, score: -6}");
    for (const auto& [played, shown, sent] :
         {Case{9000, "+40", "40"}, Case{6000, "-6", "-6"}, Case{3000, "", ""}})
    {
        // A new server for each case, so its last call belongs to this report.
        FakeGameServer server;
        Run({{"7", START + played}, {"a", START + 8000}, {"b", START + 5000}});
        row.ResetData(*match.GetMyRankingData(), true, true);
        ScoreReport::Send();
        Frames(5);
        const bool isShown = row.GetObject().FindBelow("Group_GradeScore")->IsActiveSelf();
        EXPECT_EQ(isShown ? std::string(Part<platform::Label>("Txt_ChangeScore").text) : "", shown);
        EXPECT_EQ(server.calls.back()["inc_score"], sent) << server.calls.back().ToText();
    }
}
}
}
