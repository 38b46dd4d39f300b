/*
 * Checks the news shown over a match: the marquee with its queue, the bonus for a knock-out and
 * the notice of players left. Tell() feeds the marquee and News() reads the texts it shows at that
 * moment, so what is still waiting doesn't appear there. The last test follows the notice through
 * a restart, a hidden screen and an open ranking, since each of them could leave the puzzle engine
 * asleep or the background dimmed.
 */
#include "puzzle/hud/overlays/IGBlindUI.h"
#include "tests/versus/hud/ArenaFixture.h"
#include "versus/hud/news/BlitzKoBonus.h"
#include "versus/hud/news/IGBlitzMarqueeText.h"
#include "versus/hud/news/IGBlitzTopRemainFiveEffect.h"
#include "versus/ports/MatchScreensPort.h"

namespace game
{
namespace
{
using testing::ElementsAre;
using testing::IsEmpty;
using Type = IGBlitzMarqueeText::Type;

class NewsTest : public ArenaFixture
{
protected:
    void Tell(Type type, int bot, int value = 0) const
    {
        // Bot number 0 stands for the player, whose id is "7".
        Top().OBJ_Marquee->CreateMarquee(type, bot ? Bot(bot) : "7", value);
    }
    std::string Name(int bot) const { return match.TryGetProfileData(Bot(bot))->Name; }
    static std::vector<std::string> News() { return Texts(Top().OBJ_Marquee->GetObject()); }
};

TEST_F(NewsTest, KnockOutsFollowEachOtherCloselyTheLastPlaceFirst)
{
    StartMatch();
    Top().OBJ_Marquee->Clear();
    Tell(Type::RANKING, 0);
    Tell(Type::KO, 1, 20);
    Tell(Type::KO, 2, 18);
    Tell(Type::KO, 3, 19);
    EXPECT_THAT(News(), ElementsAre(Name(1) + " K.O.: place 20")) << "the player's place gives way";
    // The first knock-out is over by now, but places 18 and 19 are still in the queue. They don't
    // follow by themselves.
    PassSeconds(4);
    EXPECT_THAT(News(), IsEmpty()) << "what waits goes on with the next news";

    // The new knock-out sets the queue going again. Place 19 comes before 18 although it was told
    // later, and 17 still waits after one second.
    Tell(Type::KO, 4, 17);
    PassSeconds(1);
    EXPECT_THAT(News(), ElementsAre(Name(3) + " K.O.: place 19", Name(2) + " K.O.: place 18"));
    PassSeconds(6);
    EXPECT_THAT(News(), IsEmpty());
}

TEST_F(NewsTest, AnAttackIsNewsForTwoSecondsOnly)
{
    StartMatch();
    Top().OBJ_Marquee->Clear();
    Tell(Type::ATTACK, 1);
    EXPECT_THAT(News(), ElementsAre(Name(1) + " attacks!!"));
    Tell(Type::ATTACK, 2);
    // The second attack has waited behind the first for longer than its two seconds, so it is
    // dropped and only the third is shown.
    PassSeconds(2.5);
    Tell(Type::ATTACK, 3);
    EXPECT_THAT(News(), ElementsAre(Name(3) + " attacks!!"));
}

TEST_F(NewsTest, AnAttackRestsInTheMiddleThoughItCutsOffThePlayersPlace)
{
    StartMatch();
    Top().OBJ_Marquee->Clear();
    Tell(Type::RANKING, 0);
    PassSeconds(0.5);
    Tell(Type::ATTACK, 1);
    // The first child of the marquee must already be at the local origin 0.3 seconds after the
    // attack cuts in, without an offset left by the text it replaced.
    PassSeconds(0.3);
    EXPECT_EQ(Top().OBJ_Marquee->GetObject().Child(0).Position(), platform::Vec3());
}

TEST_F(NewsTest, ALessonsMissionHidesNoBonus)
{
    StartMatch();
    Top().ActiveTutoMission(true);
    Top().OBJ_KoBonus->Show(Bot(1), 5);
    PassSeconds(1);
    // The y axis points up, so the top of the band must lie below the lower edge of the mission
    // for the two not to cover each other.
    const auto areaOf = [](const platform::Object* part) { return platform::UiRect::Of(*part)->WorldArea(); };
    EXPECT_LT(areaOf(Top().OBJ_KoBonus->GetObject().FindBelow("Band")).Top(),
              areaOf(Top().GetObject().FindBelow("OBJ_Tuto")).y);
}

TEST_F(NewsTest, TheBoardWakesUpHoweverTheNoticeOfPlayersLeftEnds)
{
    StartMatch();
    IGBlitzTopRemainFiveEffect& notice = *Top().OBJ_RemainFive;
    // Asleep means both at once, the engine stopped and the background dimmed. A false result
    // alone doesn't prove that the engine runs, which is why it is checked separately below.
    const auto isAsleep = [&]
    { return !game.Engine().IsActivated() && Hud().BackgroundDimmedUI().GetObject().IsActive(); };
    notice.Show(10);
    PassSeconds(1);
    // The second notice starts while the first still plays. At the next check 2.2 seconds have
    // passed since the first but 1.2 since the second, so the end of the first mustn't wake the
    // board early.
    notice.Show(5);
    EXPECT_THAT(Texts(notice.GetObject()), ElementsAre("5 players left", "+5 seconds!"));
    PassSeconds(1.2);
    EXPECT_TRUE(isAsleep()) << "it has begun anew";
    PassSeconds(1);
    EXPECT_FALSE(isAsleep());
    EXPECT_TRUE(game.Engine().IsActivated());

    notice.Show(5);
    // Hiding the game ends the notice before its time, and its end must still start the engine
    // again.
    game.Main().Hide();
    game.Main().Show();
    EXPECT_FALSE(notice.IsPlay());
    EXPECT_TRUE(game.Engine().IsActivated()) << "the game was left in its middle";

    MatchScreensPort::Current().OpenRanking([](bool) {});
    notice.Show(5);
    PassSeconds(3);
    EXPECT_FALSE(Hud().BackgroundDimmedUI().GetObject().IsActive()) << "who is out may watch the others";
}
}
}
