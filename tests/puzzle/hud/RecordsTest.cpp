/*
 * Tests what becomes of the records that are posted to the game: a test posts one or more, runs
 * frames, and checks the panel, effect, message or further record that follows. Records posted
 * before the same frame are handled together, which several tests use to see which of them counts.
 * Other tests drive a panel or an effect directly and check when it closes and what it leaves
 * behind. The last group follows a skill from charging through aiming and casting until the board
 * is free again.
 */
#include "HudFixture.h"

#include "platform/draw/Camera.h"
#include "platform/ui/TextField.h"
#include "platform/ui/Toggle.h"
#include "puzzle/effects/cameras/IGShuffleCameraEffect.h"
#include "puzzle/effects/skills/IGSkillFocusEffect.h"
#include "puzzle/engine/skills/IGSkillController.h"
#include "puzzle/hud/clear/IGClearCoinUI.h"
#include "puzzle/hud/clear/IGClearRewardContainerUI.h"
#include "puzzle/hud/clear/IGClearRewardUI.h"
#include "puzzle/hud/clear/IGSkipButtonUI.h"
#include "puzzle/hud/overlays/IGBalanceUI.h"
#include "puzzle/hud/overlays/IGBlindUI.h"
#include "puzzle/hud/overlays/IGShuffleUI.h"
#include "puzzle/hud/skills/IGSkillUI.h"
#include "puzzle/model/records/GameFlow.h"
#include "puzzle/model/records/Hud.h"
#include "puzzle/model/records/Mission.h"
#include "puzzle/model/records/Score.h"
#include "puzzle/model/records/Versus.h"
#include "puzzle/ports/LobbyPort.h"
#include "puzzle/ports/VersusHudPort.h"

namespace game
{
namespace
{
using testing::Contains;
using testing::ElementsAre;

class RecordsTest : public HudFixture
{
protected:
    // Shows a panel on the full-screen canvas. A test that wants the HUD to use it must also store
    // its address in the HUD's own pointer.
    template <class T>
    T& Make()
    {
        return IGBaseUI::ShowUI<T>(Hud().RtCanvasFullScreen().GetObject());
    }
    // Both requests are posted before a frame runs, first the one that names the skill, then the
    // one that uses it.
    void UseSkill(const char* id)
    {
        Post(RequestActiveSkill(id));
        Post(RequestUseSkill(0, 0));
        Frames(2);
    }
};

TEST_F(RecordsTest, TheFirstQuitButtonOfAFrameCountsOnceItIsConfirmed)
{
    struct Lobby : LobbyPort
    {
        void ShowPause() override { ++pauses; }
        void ConfirmQuit(bool isRetry, const std::function<void()>& confirmed) override
        {
            EXPECT_TRUE(isRetry);
            // Keeps the callback instead of calling it, so the test can look at the state before
            // and after the player confirms.
            questions.push_back(confirmed);
        }
        int pauses = 0;
        std::vector<std::function<void()>> questions;
    };
    const auto lobby = std::make_shared<Lobby>();
    LobbyPort::Use(lobby);
    Start(BoardAround());
    hand.Tap(Widget("SafeArea/LayoutTop/IGTopUI(Clone)/Background/BTN_pause"));
    EXPECT_EQ(lobby->pauses, 1);

    // Two different buttons in one frame: only the first, the retry, may lead to a question.
    Post(ClickQuitButton{.IsRetry = true});
    Post(ClickQuitButton{.IsRetry = false});
    Frames(1);
    ASSERT_EQ(lobby->questions.size(), 1u);
    EXPECT_FALSE(IGEntityManager::HasData<RequestRetry>());
    // Confirming posts the retry; the dropped quit must not come along with it.
    lobby->questions[0]();
    EXPECT_TRUE(IGEntityManager::HasData<RequestRetry>());
    EXPECT_FALSE(IGEntityManager::HasData<RequestQuit>());
}

TEST_F(RecordsTest, AttacksAreSentOneByOneAndBecomeBombs)
{
    struct Room : VersusPort
    {
        void SendAttackMessage(const Attack& attack) override
        {
            sent.push_back(platform::Format("{0} {1} {2} {3}", attack.targetId, int{attack.blockType},
                                            attack.isCounter, attack.count));
        }
        std::vector<std::string> sent;
    };
    const auto room = std::make_shared<Room>();
    VersusPort::Use(room);
    Start(BoardAround());
    // One record for two attacks must become two messages with a count of 1 each.
    Post(BlitzAttack{.TargetId = "fox", .BlockType = 3, .AttackCount = 2});
    Post(BlitzUnderAttack{.SenderId = "owl", .AttackBlockType = 2, .IsCounter = true});
    // Advances the HUD alone, not a whole frame, and lets no time pass.
    Hud().AdvanceTime(0);
    EXPECT_THAT(room->sent, ElementsAre("fox 3 False 1", "fox 3 False 1"));
    const auto bombs = IGEntityManager::GetDataList<BlitzSpawnBomb>();
    ASSERT_EQ(bombs.size(), 1u);
    // The bomb keeps the sender and the counter flag of the attack it came from.
    EXPECT_EQ(bombs[0]->SenderId, "owl");
    EXPECT_TRUE(bombs[0]->IsCounter);
}

TEST_F(RecordsTest, TwoTapsSkipOnceAfterTheClip)
{
    Start(BoardAround());
    game.Main().SetActiveController(false);
    IGSkipButtonUI& skip = Hud().SkipBonusTimeUI();
    skip.Show();
    skip.PlayAnimator(IGSkipButtonUI::SHOW);
    Frames(1);
    // Both taps land while the clip is still playing. They may not post anything yet, and together
    // they lead to one record once it has ended.
    hand.Tap(At(5, 5));
    hand.Tap(At(5, 5));
    EXPECT_FALSE(IGEntityManager::HasData<SkipBonusTime>());
    Frames(60);
    EXPECT_EQ(IGEntityManager::GetDataList<SkipBonusTime>().size(), 1u);
}

TEST_F(RecordsTest, TheShuffleBannerComesEachTimeAndGoesByItself)
{
    // The second round shows that a banner which has gone away by itself can come back in a new
    // game.
    for (int game = 0; game < 2; ++game)
    {
        Start(BoardAround());
        Post(ShowShuffleUI{});
        Frames(10);
        EXPECT_TRUE(Hud().ShuffleUI().IsActive());
        Frames(180);
        EXPECT_FALSE(Hud().ShuffleUI().IsActive());
    }
}

TEST_F(RecordsTest, TheBalancePanelAppliesTheLastPatternAndWhatIsTyped)
{
    Start(BoardAround());
    IGBalanceUI& panel = Hud().BalanceUI();
    EXPECT_FALSE(panel.IsActive());
    const auto toggles = panel.GetObject().GetAllInChildren<platform::Toggle>(true);
    // With both toggles on, the pattern of the later one is applied.
    toggles[0]->isOn = toggles[1]->isOn = true;
    const auto fields = panel.GetObject().GetAllInChildren<platform::TextField>(true);
    fields[0]->text = "abc";
    fields[1]->text = "40";
    panel.OnApply();
    using Balance = IGData::SpawnBalanceInfo;
    // "abc" is no number and gives a count of 0, while "40" is taken over as the probability.
    EXPECT_EQ(std::tuple(Balance::Count, Balance::Probability, Balance::PatternInfo),
              std::tuple(0, 40, "2/1"));
    // These values are static and would otherwise carry over into later tests.
    Balance::Clear();
}

TEST_F(RecordsTest, TheRewardPanelShowsAsManyAsFitAndClosesAtATap)
{
    Start(BoardAround());
    game.Main().SetActiveController(false);
    // Eight kinds of reward, worth 10 to 80, are more than the six icons that fit.
    for (int type = 1; type <= 8; ++type)
        Result::Rewards[type] = 10 * type;
    IGClearRewardUI& panel = Make<IGClearRewardUI>();
    int closes = 0;
    // Counting the calls shows whether the second tap closes the panel again.
    panel.Play([&] { ++closes; });
    auto& rewards = *panel.GetObject().GetInChildren<IGClearRewardContainerUI>();
    EXPECT_EQ(rewards.VisibleIcons().size(), 6u);
    EXPECT_EQ(rewards.SetDisplay(), 220) << "three rows of 110";

    hand.Tap(At(5, 5));
    hand.Tap(At(5, 5));
    Frames(180);
    EXPECT_EQ(closes, 1);
}

TEST_F(RecordsTest, AMirrorBallGivesTwoCoinsThatReturnToTheirPool)
{
    Start(BoardAround());
    Hud().ClearCoinUI = &Make<IGClearCoinUI>();
    // Hidden first, so that being active later proves that the coin effect showed it.
    Hud().ClearCoinUI->Hide();
    // A reference to the pool's own collection, so its size follows the pool, while the number
    // taken next stays as it was.
    const auto& inUse = IGObjectPoolManager::it().ActiveObjects();
    const size_t before = inUse.size();
    game.Main().ProcessCreateBonusCoinEffect({.Index = At(5, 5),
                                              .Type = EBlockObjectType::SPECIAL,
                                              .TypeValue = EBlockObjectTypeValue::Special::SPECIAL_5L});
    EXPECT_EQ(inUse.size(), before + 2);
    EXPECT_TRUE(Hud().ClearCoinUI->IsActive());
    Frames(60);
    // After 60 frames both coins are back and the count is the old one.
    EXPECT_EQ(inUse.size(), before);
}

TEST_F(RecordsTest, TheShuffleCameraZoomsInFirst)
{
    Start(BoardAround());
    const auto* zoom = Effects()
                           .ShowEffect<IGShuffleCameraEffect>(nullptr, {})
                           .GetObject()
                           .GetInChildren<platform::Camera>();
    Frames(11);
    // A smaller size shows less of the scene, so 95% of the main camera's size is a zoom in. The
    // margin of 8 leaves room for the exact frame.
    EXPECT_NEAR(zoom->size, 0.95f * game.Main().MainCamera()->size, 8);
    Settle();
    EXPECT_TRUE(game.Main().MainCamera()->IsEnabled());
}

// ---- Skills

TEST_F(RecordsTest, TheSkillButtonChargesToFullAndIsEmptiedByTheSkill)
{
    Start(BoardAround());
    IGSkillUI& button = *(Hud().UserSkillUI = &Make<IGSkillUI>());
    button.Refresh(1);
    button.PlayAnimator(IGSkillUI::PLAY_INTRO_ANIMATION);
    // Both charges fall into one frame and must add up: 30 + 40 = 70.
    Post(ChargeSkill(30));
    Post(ChargeSkill(40));
    Frames(60);
    // A tap before the button is full must not use the skill, so the label still reads 70%.
    hand.Tap(button.GetCenterPosition());
    EXPECT_THAT(Texts(button.GetObject()), Contains("70%"));

    // 70 + 40 would be 110; the ratio stops at 1.
    Post(ChargeSkill(40));
    Frames(300);
    EXPECT_EQ(button.Ratio(), 1);
    // The end of the skill empties the button, here posted directly without casting one.
    Post(FinishedSkill{});
    Frames(1);
    EXPECT_EQ(button.Ratio(), 0);
}

TEST_F(RecordsTest, ASkillIsAimedWithOneTapAndCastWithASecond)
{
    Start(BoardAround(), "collect 5 block 5");
    UseSkill("remove:select:liner:3:1");
    EXPECT_TRUE(Hud().BlindUI().IsActive());
    // The second tap falls on another cell, so it only moves the aim: the focus is shown, and the
    // block at (5, 5) is untouched.
    hand.Tap(At(2, 2));
    hand.Tap(At(4, 5));
    Frames(2);
    EXPECT_TRUE(Effects().FindEffect<IGSkillFocusEffect>());
    EXPECT_EQ(Block(At(5, 5))->TypeValue(), 5);

    // A repeated tap on the aimed cell casts the skill. Its effect reaches (5, 5), the cell to the
    // right of the aim.
    hand.Tap(At(4, 5));
    Settle();
    EXPECT_NE(Block(At(5, 5))->TypeValue(), 5);
    // The blind and the lock on touches must both be gone, or the player could not go on.
    EXPECT_FALSE(Hud().BlindUI().IsActive());
    EXPECT_TRUE(State::IsTouchableToUI());
}

TEST_F(RecordsTest, EverySkillGivesTheBoardBack)
{
    // The last skill is one that is aimed by tapping, but no tap follows. It must let go of the
    // board all the same.
    for (const char* id :
         {"plus:none:turn:2:0", "none:none:shuffle:0:0", "change:random:pin:2:0",
          "change:random:same_color:4:0", "remove:random:none:5:0", "remove:random:square:3:3",
          "create:random:rocket:2:0", "remove:select:rhombus:1:1"})
    {
        SCOPED_TRACE(id);
        Start(BoardAround("box 2"));
        UseSkill(id);
        Frames(300);
        Settle();
        // No skill may still be active and touches must be read again, whichever skill was used.
        EXPECT_EQ(game.Engine().SkillController()->ActiveId(), "");
        EXPECT_TRUE(game.Engine().TouchController()->IsActivated());
    }
}
}
}
