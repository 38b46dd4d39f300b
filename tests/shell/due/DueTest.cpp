/*
 * Tests things that come up by themselves once the player is on their page. Two Due types are
 * registered for the ranking page by IS_DUE, Parade with order 1 and Collection with order 2;
 * their static flags let a test decide what is due and see what was shown. Parade must end before
 * Collection gets its turn. The flags outlive a test, so the fixture sets isOn before each test
 * and clears it afterwards.
 */
#include "shell/due/Due.h"

#include "framework/ui/popups/PopupSimple.h"
#include "shell/pages/HorizontalScrollSnap.h"
#include "tests/lobby/InLobby.h"

namespace game
{
namespace
{
using platform::Routine;
using testing::ElementsAre;
using testing::IsEmpty;

// A greeting in three parts, which the player has heard once it has ended.
class Parade final : public Due
{
public:
    static inline bool isOn = false;
    static inline std::vector<std::string> seen;
    static inline bool hasEncore = false;

private:
    bool IsDue() const override { return isOn; }
    Routine Co_Show() override
    {
        seen.emplace_back("trumpets");
        co_await platform::Seconds(1);
        seen.emplace_back("elephants");
        // Cleared before the last wait, so that the parade can become due again while it is still
        // running. The exchange below grants one encore and resets the flag.
        isOn = false;
        co_await platform::Seconds(0.1f);
        isOn = std::exchange(hasEncore, false);
    }
};
IS_DUE(Parade, {.page = EPageType::RANKING, .order = 1})

// Asks for something that he needn't do.
class Collection final : public Due
{
public:
    static inline bool isOn = false;
    static inline int timesAsked = 0;

private:
    bool IsDue() const override
    {
        ++timesAsked;
        return isOn;
    }
    Routine Co_Show() override
    {
        PopupSimple::Alert("A coin for the elephants?");
        co_return;
    }
};
IS_DUE(Collection, {.page = EPageType::RANKING, .order = 2})

class DueTest : public InLobby
{
protected:
    DueTest()
    {
        Parade::isOn = Collection::isOn = true;
        Parade::seen.clear();
    }
    ~DueTest() override { Parade::isOn = Collection::isOn = false; }

    void TurnTo(EPageType page)
    {
        Lobby().OnMoveScreen(page);
        // Whatever is due comes up once the page has come to rest; the three frames give it time
        // to start.
        ASSERT_TRUE(Await([&] { return !Lobby().ScrollSnap().IsLerp(); }));
        Frames(3);
    }
    void Arrive()
    {
        // Leaving for the puzzle and coming back makes a new arrival.
        Lobby().ChangeScene(EScene::MATCH3_PUZZLE_SCENE);
        ASSERT_TRUE(AwaitRest());
        Lobby().ChangeScene(EScene::LOBBY);
        ASSERT_TRUE(AwaitRest());
    }
    static QelPopup* Question() { return PopupManager::Instance().GetPopup<PopupSimple>(); }
};

TEST_F(DueTest, ComesOnItsPageOneThingAtATimeAndAgainIfHeLeftBeforeTheEnd)
{
    Open();
    EXPECT_THAT(Parade::seen, IsEmpty());
    TurnTo(EPageType::RANKING);
    EXPECT_THAT(Parade::seen, ElementsAre("trumpets"));

    TurnTo(EPageType::HOME);
    Frames(90);
    // He left before the first second was over, so the elephants never came. isOn is still true,
    // and the parade starts over on his return.
    EXPECT_THAT(std::exchange(Parade::seen, {}), ElementsAre("trumpets"));

    TurnTo(EPageType::RANKING);
    EXPECT_FALSE(Question());
    Frames(90);
    EXPECT_THAT(Parade::seen, ElementsAre("trumpets", "elephants"));
    EXPECT_TRUE(Question());
}

TEST_F(DueTest, WhatBecomesDueOnceMoreInItsLastMomentComesAgain)
{
    Parade::hasEncore = true;
    Open();
    TurnTo(EPageType::RANKING);
    Frames(200);
    EXPECT_THAT(Parade::seen, ElementsAre("trumpets", "elephants", "trumpets", "elephants"));
}

TEST_F(DueTest, WhatHeHasClosedWaitsForHisNextArrival)
{
    Parade::isOn = false;
    Open();
    TurnTo(EPageType::RANKING);
    ASSERT_TRUE(Question());
    Question()->CloseNow();
    TurnTo(EPageType::HOME);
    TurnTo(EPageType::RANKING);
    EXPECT_FALSE(Question());
    // Collection is still due but was closed, so it is not even asked again until he arrives anew.
    Collection::timesAsked = 0;
    Frames(60);
    EXPECT_EQ(Collection::timesAsked, 0) << "while nothing has changed";

    Arrive();
    TurnTo(EPageType::RANKING);
    EXPECT_TRUE(Question());
}

TEST_F(DueTest, WaitsWhileAPopupOrACoverIsOverThePage)
{
    Open();
    PopupSimple::Alert("The elephants are washing themselves");
    TurnTo(EPageType::RANKING);
    EXPECT_THAT(Parade::seen, IsEmpty());
    PopupManager::Instance().topPopup()->CloseNow();
    SimpleLoading::Show();
    Frames(30);
    EXPECT_THAT(Parade::seen, IsEmpty());
    SimpleLoading::Hide();
    Frames(3);
    EXPECT_THAT(Parade::seen, ElementsAre("trumpets"));
}

TEST_F(DueTest, WhatBecomesDueBeforeHisEyesComesWhenItIsAskedFor)
{
    Parade::isOn = Collection::isOn = false;
    Open();
    TurnTo(EPageType::RANKING);
    Parade::isOn = true;
    // Nothing looks at the flag by itself, so the change needs AskAgain.
    Due::AskAgain();
    Frames(3);
    EXPECT_THAT(Parade::seen, ElementsAre("trumpets"));
}
}
}
