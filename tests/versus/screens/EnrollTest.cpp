/*
 * Checks the names that the seats of the waiting room deal out to bots. UpdateView takes the ids
 * in the order of the seats and writes each bot's name and grade into its profile in BlitzManager,
 * where the tests read them.
 */
#include "platform/scene/template/Template.h"
#include "tests/versus/match/MatchFixture.h"
#include "versus/screens/PopupBlitzReady.h"
#include "versus/screens/enroll/BlitzEnrollContainer.h"

namespace game
{
namespace
{
class EnrollTest : public MatchFixture
{
protected:
    EnrollTest()
    {
        FillTable("ai_profile", "{id: 1, name: Ann}, {id: 2, name: Ben}, {id: 3, name: Cat}");
        // The id serves as the name at first, so a dealt name is recognizable.
        for (const std::string& id : {FIRST, SECOND, THIRD})
            match.AddProfileData(id, id, "", 0, 0);
    }
    const std::string& NameOf(const std::string& id) const { return match.TryGetProfileData(id)->Name; }

    const std::string FIRST = "bot_1t0@1";
    const std::string SECOND = "bot_2t1@2";
    const std::string THIRD = "bot_3t2@5";
    BlitzEnrollContainer& seats =
        *platform::Instantiate<PopupBlitzReady>().GetObject().GetInChildren<BlitzEnrollContainer>();
};

TEST_F(EnrollTest, EachBotHasANameOfItsOwnAndKeepsItWhenSeatsMove)
{
    seats.UpdateView({"7", FIRST, SECOND, THIRD});
    const std::set<std::string> names{NameOf(FIRST), NameOf(SECOND), NameOf(THIRD)};
    EXPECT_THAT(names, testing::ElementsAre("Ann", "Ben", "Cat"));
    // The profile was added with grade 0, so this 11 comes from the seats.
    EXPECT_EQ(match.TryGetProfileData(THIRD)->Grade, 11);

    const std::string before = NameOf(THIRD);
    seats.UpdateView({"7", THIRD});
    EXPECT_EQ(NameOf(THIRD), before);
}

TEST_F(EnrollTest, NoBotHasThePlayersName)
{
    // If the player is called Ann, the two bots must share out exactly Ben and Cat.
    for (const std::string own : {"Ann", "Ben", "Cat"})
    {
        FillModel("adventure_user_profile: {nickname: " + own + "}");
        const auto& popup = platform::Instantiate<PopupBlitzReady>();
        popup.GetObject().GetInChildren<BlitzEnrollContainer>()->UpdateView({"7", FIRST, SECOND});
        EXPECT_THAT((std::set{NameOf(FIRST), NameOf(SECOND), own}),
                    testing::ElementsAre("Ann", "Ben", "Cat"));
    }
}

TEST_F(EnrollTest, MoreBotsThanNamesShareThem)
{
    // The fourth bot had no profile before; the seats must create one, and a name already dealt
    // may serve again.
    seats.UpdateView({FIRST, SECOND, THIRD, "bot_4t3@1"});
    EXPECT_NE(NameOf("bot_4t3@1"), "");
}
}
}
