/*
 * Plays whole stages of the real game, from opening a scene to the popup at its end. Open loads
 * the tables and starts the game, AwaitTurn waits until the board rests, MakeMove drags, and
 * PlayToTheEnd repeats the last two until a popup shows. Results are read from the shared state in
 * IGData, which the tests also write to bring an end about sooner.
 */
#include "devtools/testgame/TestGame.h"

#include "assets/bundles/BuildBundles.h"
#include "devtools/QELFileLog.h"
#include "framework/core/settings/EScene.h"
#include "framework/ui/popups/PopupManager.h"
#include "puzzle/engine/IGEngine.h"
#include "puzzle/game/IGMain.h"
#include "puzzle/hud/IGUIController.h"
#include "puzzle/hud/items/IGItemGuideUI.h"
#include "puzzle/match/IGMatchableController.h"
#include "puzzle/model/kinds/EBlockObjectType.h"
#include "puzzle/model/state/IGDataCoordinate.h"
#include "puzzle/model/state/IGDataGame.h"
#include "puzzle/model/state/IGDataResult.h"
#include "server/statics/PackagedStatics.h"
#include "server/statics/Statics.h"
#include "tests/platform/FreshStart.h"
#include "tests/player/Player.h"
#include "tests/puzzle/hud/Hand.h"

#include <gmock/gmock.h>

namespace game::TestScene
{
namespace
{
using platform::Input;
using platform::Key;
using platform::Time;
using Result = IGData::Result;

// Plays with fingers and keys alone. An error in the log fails the test.
class TestGameTest : public FreshStart
{
protected:
    ~TestGameTest() override { EXPECT_THAT(errors, testing::IsEmpty()); }

    void Open(int stage, std::string_view scene = EScene::MATCH3_PUZZLE_SCENE)
    {
        platform::Log::SetConsole(platform::LogType::ERROR);
        PackagedStatics::Load(ELocaleCode::en);
        BuildBundles::CopyMissingNow(); // Takes real time, which these frames don't.
        game = &TestGame::Open(scene, stage);
        ASSERT_TRUE(Await([this] { return game->IsPlaying(); }));
    }

    // Gives up after 7200 frames. The condition is asked once more after the loop, so it should
    // have no side effects.
    bool Await(const std::function<bool()>& condition)
    {
        for (int frame = 0; frame < 120 * 60 && !condition(); ++frame)
            Frames(1);
        return condition();
    }
    // Any popup counts as the end, also that of a pause, so it has to be closed before play goes
    // on.
    static bool HasEnded() { return !PopupManager::Instance().hasNoPopup(); }
    IGEngine& Engine() const { return game->Main().Engine(); }
    bool AwaitTurn()
    {
        // Lets the last move begin. Otherwise a board that hasn't reacted yet would pass for one
        // that has come to rest.
        Frames(3);
        return Await([this] { return HasEnded() || (game->Main().IsActivated() && Engine().IsStabled()); });
    }

    // Beside special blocks the board isn't shuffled, also when nothing matches.
    void UseSpecialBlock()
    {
        const auto isSpecial = [](const BlockObject& block)
        { return EBlockObjectType::IsSpecial(block.Type()); };
        const auto specials =
            Engine().SharedBoard()->GetTileObjectsListInLayer<BlockObject>(BlockObject::LAYER, isSpecial);
        // Without a special block no move is made, and PlayToTheEnd simply tries again.
        if (specials.empty())
            return;
        // A step of 0 drags from a cell to itself; the others lead to another index, such as 60 to
        // 61, 59, 71 or 49. The upper bound of Range is exclusive, so 5 covers the whole array.
        constexpr std::array STEPS{0, 1, -1, 11, -11};
        const int cell = specials[platform::Random::Range(0, static_cast<int>(specials.size()))]->Index();
        hand.Drag(cell, cell + STEPS[platform::Random::Range(0, 5)]);
    }
    // The move that matches most.
    void MakeMove()
    {
        Frames(2);
        const auto& moves = Engine().MatchableController()->FoundMoves();
        // Among equals the first one wins: of moves that match 3, 5 and 5 blocks the second is
        // taken. An empty list gives end().
        const auto best = std::ranges::max_element(moves, {}, [](const auto& move)
                                                   { return std::ranges::distance(move.FixedIndices); });
        const MatchWindow window = MatchWindow::OnScreen();
        // Found moves count cells within the visible window and need converting, while a block's
        // own index is used as it is.
        if (best != moves.end())
            hand.Drag(window.ToWorldIndex(best->From), window.ToWorldIndex(best->To));
        else
            UseSpecialBlock();
    }
    // ASSERT_TRUE leaves only this helper, not the test. Callers that go on afterwards therefore
    // wrap it in ASSERT_NO_FATAL_FAILURE.
    void PlayToTheEnd()
    {
        for (int move = 0; move < 500 && !HasEnded(); ++move)
        {
            ASSERT_TRUE(AwaitTurn()) << "the board is stuck";
            MakeMove();
        }
        ASSERT_TRUE(Await(HasEnded));
    }
    void Answer(const char* button)
    {
        // Forty frames on either side leave time for the popup to come and to go.
        Frames(40);
        hand.Tap(*PopupManager::Instance().topPopup()->GetObject().FindBelow(button));
        Frames(40);
    }
    void Press(Key key)
    {
        Input::Current().PressKey(key, true);
        Input::Current().PressKey(key, false);
        Frames(2);
    }

    TestGame* game = nullptr;
    const Hand hand{[this] { Frames(1); }};
};

TEST_F(TestGameTest, FingersClearAStageAndGoOnToTheNext)
{
    Open(1);
    ASSERT_NO_FATAL_FAILURE(PlayToTheEnd());
    EXPECT_EQ(Result::ResultType.Get(), "clear");
    EXPECT_GE(Result::StarCount.Get(), 1);

    Answer("ButtonOn");
    EXPECT_EQ(Result::StageNumber.Get(), 2);
    EXPECT_TRUE(AwaitTurn() && !HasEnded());
}

TEST_F(TestGameTest, ALostStageIsPlayedAgainFromItsStart)
{
    constexpr int HARD_STAGE = 59;
    Open(HARD_STAGE);
    Result::RemainTurn = Result::PrivateTurn = 2; // Nobody clears it with so few.
    ASSERT_NO_FATAL_FAILURE(PlayToTheEnd());
    EXPECT_EQ(Result::ResultType.Get(), "fail");

    Answer("ButtonOn");
    ASSERT_TRUE(AwaitTurn());
    MakeMove();
    ASSERT_TRUE(AwaitTurn());
    EXPECT_EQ(Result::StageNumber.Get(), HARD_STAGE);
    // The one move is counted from the full number of turns, so the 2 set above hasn't survived
    // the restart.
    EXPECT_EQ(Result::RemainTurn.Get(), Result::InitialTurn - 1);
}

TEST_F(TestGameTest, APauseGoesOnOrStartsAgain)
{
    Open(3);
    ASSERT_TRUE(AwaitTurn());
    MakeMove();
    // One move was made before the pause. The first two buttons go on with it still spent; the
    // third starts the stage again, with no turn spent.
    for (const auto& [button, spent] : {std::pair{"ButtonOn", 1}, {"BTN_exit", 1}, {"ButtonOther", 0}})
    {
        ASSERT_TRUE(AwaitTurn());
        hand.Tap(*game->Main().UIController().GetObject().FindBelow("BTN_pause"));
        Answer(button);
        EXPECT_FALSE(HasEnded()) << button;
        EXPECT_EQ(Result::RemainTurn.Get(), Result::InitialTurn - spent) << button;
    }
}

// Three fingers that never wait, from the first frame of the intro on, on the board and on the item bar.
class HastyFingersTest : public TestGameTest, public testing::WithParamInterface<int>
{
protected:
    // Out of twelve whims two lift the finger and choose a new place, four shift it by up to 40 on
    // each axis, and six keep it where it is. A lifted finger touches again on a later frame at
    // the earliest.
    void Fumble(int finger)
    {
        const auto chance = [this](int count) { return static_cast<int>(_chance() % count); };
        platform::Vec2& place = _places[finger];
        const int whim = chance(12);
        if (whim < 2)
        {
            Input::Current().Release(finger);
            place = {static_cast<float>(chance(720)), static_cast<float>(chance(1000))};
            return;
        }
        if (whim < 6)
            place = place +
                    platform::Vec2{static_cast<float>(chance(81) - 40), static_cast<float>(chance(81) - 40)};
        place.y = std::min(place.y, 1000.0f); // The touch stays below the pause button.
        if (place.y > 270 || place.x > 300)   // It also stays off the testers' switch.
            Input::Current().Touch(finger, place);
    }

private:
    // The seed is the stage's number, so a stage that fails gets the same fumbling on the next
    // run.
    std::minstd_rand _chance{static_cast<unsigned>(GetParam())};
    std::array<platform::Vec2, 3> _places;
};
// testing::Range leaves out its end, hence the + 1.
INSTANTIATE_TEST_SUITE_P(Stages, HastyFingersTest, testing::Range(1, player::Player::LAST_STAGE + 1),
                         testing::PrintToStringParamName());

TEST_P(HastyFingersTest, NeverLeaveTheBoardStuck)
{
    Open(GetParam());
    for (int frame = 0; frame < 15 * 60 && !HasEnded(); ++frame)
    {
        for (int finger = 0; finger < 3; ++finger)
            Fumble(finger);
        Frames(1);
    }
    for (int finger = 0; finger < 3; ++finger)
        Input::Current().Release(finger, true);
    Frames(5);
    // The fumbling may have left an item chosen. That mode is left first, because the moves that
    // follow are plain drags.
    if (IGData::State::HasState(IGData::State::SELECT_IG_ITEM))
        IGItemGuideUI::Leave(IGItemUI::ItemState::IDLE);
    PlayToTheEnd();
}

TEST_F(TestGameTest, KeysStepThroughTheStagesAndSetTheSpeed)
{
    Open(1);
    Press(Key::PAGE_UP);
    EXPECT_EQ(game->StageNum(), 1);
    const int last = Statics::Instance().GetStageCount();
    // Starting from stage 1, last - 1 presses reach the final stage. The other three show that it
    // stays there.
    for (int i = 0; i < last + 2; ++i)
        Press(Key::PAGE_DOWN);
    EXPECT_EQ(Result::StageNumber.Get(), last);

    ASSERT_TRUE(AwaitTurn());
    MakeMove();
    Frames(20);
    Press(Key::PAUSE);
    // The key has started the stage again: the turn spent by the move is back.
    EXPECT_EQ(Result::RemainTurn.Get(), Result::InitialTurn.Get());
    EXPECT_TRUE(AwaitTurn());

    Press(Key::DIGIT_3);
    Press(Key::UP);
    // 3 from the digit and a half from the key. Going down from 0.7 ends at 0.5 and not at 0.2.
    EXPECT_EQ(Time::Scale(), 3.5f);
    Time::SetScale(0.7f);
    Press(Key::DOWN);
    EXPECT_EQ(Time::Scale(), 0.5f);
}

TEST_F(TestGameTest, AVersusBoardCanBePlayedToo)
{
    Open(2, EScene::BLITZ_MODE_SCENE);
    ASSERT_TRUE(Await([this] { return game->Main().IsActivated() && Engine().IsStabled(); }));
    MakeMove();
    ASSERT_TRUE(AwaitTurn());
    EXPECT_GT(Result::Score.Get(), 0);

    // This mode ends by time, so running out of it replaces playing to the end. The new match must
    // have time again.
    Result::RoyalLeftTime = 0;
    ASSERT_TRUE(Await(HasEnded));
    Answer("ButtonOn");
    EXPECT_TRUE(Await([this] { return game->Main().IsActivated(); }));
    EXPECT_GT(Result::RoyalLeftTime.Get(), 0);
}

TEST_F(TestGameTest, EachRunBeginsItsLogAnew)
{
    QELFileLog::Initialize();
    // Must be gone from the file by the end, since opening the game begins a new log.
    QELFileLog::Error("old");
    Open(1);
    QELFileLog::Warning("{0} left", 3);
    // Without arguments the text isn't treated as a format, so its braces survive.
    QELFileLog::Log("{as it stands}");
    EXPECT_EQ(platform::Files::Read(QELFileLog::FilePath()),
              "Log : \n> Game\n2026-01-01 21:00:00\n\n\nWarning : 3 left\nLog : {as it stands}\n");
}
}
}
