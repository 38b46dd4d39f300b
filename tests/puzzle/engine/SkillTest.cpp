/*
 * Checks how skills turn into requests for the rest of the engine and how long they hold the
 * board. Most tests hand a SkillData straight to the controller's method for its kind and read the
 * posted records, without running the removal rules, so the board stays as it was built. The
 * others first go through Cast(), which stops touch and movement until the skill has fired or
 * ended. A skill that finds nothing to do must still post its end, or the board would stay held.
 */
#include "EngineFixture.h"

#include "puzzle/engine/movement/IGMovementController.h"
#include "puzzle/engine/removal/IGRemoveController.h"
#include "puzzle/engine/skills/IGSkillController.h"
#include "puzzle/engine/touch/IGTouchController.h"
#include "puzzle/model/records/Change.h"
#include "puzzle/model/records/Removal.h"
#include "puzzle/model/records/Skill.h"
#include "puzzle/model/records/Turn.h"
#include "puzzle/model/store/ConsumeRecords.h"

#include <gmock/gmock.h>

namespace game
{
namespace
{
using Method = SkillMethodType;
using testing::ElementsAre;

class SkillTest : public EngineFixture
{
protected:
    static constexpr int CENTER = At(5, 5);

    template <class Record>
    static std::vector<std::shared_ptr<Record>> Posted()
    {
        // Reads without consuming, so records pile up until the store is cleared, and a second
        // skill in the same test adds to the list.
        return IGEntityManager::GetDataList<Record>();
    }
    std::vector<int> Cells(uint32_t id) { return indexBuffer.Get(id).ToArray(); }
    bool IsBoardHeld()
    {
        // Touch and movement must be stopped and released together. A difference between them
        // fails the test wherever this is called.
        EXPECT_EQ(engine.TouchController()->IsActivated(), engine.MovementController()->IsActivated());
        return !engine.TouchController()->IsActivated();
    }
    void Cast()
    {
        // The skill is named first and used second, and a single advance handles both records.
        EngineExtension::CreateEntityData(RequestActiveSkill("pig"));
        EngineExtension::CreateEntityData(RequestUseSkill(0, 0));
        skills.AdvanceTime(0);
    }

    // Bound once for the whole test; rounds that clear the engine go on using the same controller.
    IGSkillController& skills = *engine.SkillController();
};

// Follows one skill through its life: cast, effect requested, effect finished. The board is
// released at the last step and not before.
TEST_F(SkillTest, HoldsTheBoardFromTheCastToTheEnd)
{
    Build();
    EXPECT_FALSE(IsBoardHeld());
    Cast();
    EXPECT_EQ(skills.ActiveId(), "pig");
    EXPECT_TRUE(IsBoardHeld());
    EXPECT_EQ(Posted<ShowSkillCastEffect>().size(), 1u);

    skills.OnNoneTypeSkill({.Method = Method::TURN, .Value1 = 3});
    ASSERT_EQ(Posted<SkillTurnEffect>().size(), 1u);
    EXPECT_EQ(Posted<SkillTurnEffect>()[0]->Count, 3);
    EXPECT_FALSE(Posted<SkillTurnEffect>()[0]->SubSkill);
    // Asking for the effect is not the end; the skill is still running until the view reports
    // back.
    EXPECT_TRUE(IsBoardHeld());

    // Takes the view's part. The controller clears the active name, releases the board and posts
    // FinishedSkill for the others.
    EngineExtension::CreateEntityData(FinishedSkillEffect());
    skills.AdvanceTime(0);
    EXPECT_FALSE(IsBoardHeld());
    EXPECT_EQ(skills.ActiveId(), "");
    EXPECT_EQ(Posted<FinishedSkill>().size(), 1u);
}

// The first call shows the shape, the second with IsSelected removes it. Both must name the same
// cells, since the player confirms what was shown.
TEST_F(SkillTest, RemovesItsShape)
{
    struct Case
    {
        const char* method;
        int center, value1, value2;
        std::vector<int> cells;
    };
    // Value1 is the width and Value2 the height; for the X they are the lengths of its two
    // diagonals. An even size has no middle: the 1 x 4 line covers rows 4 to 7 around row 5, and
    // the 2 x 2 square takes columns 4 and 5 with rows 5 and 6. Cells beyond the edge are dropped,
    // so a width of 3 at column 0 leaves two.
    const Case cases[] = {
        {Method::LINER, CENTER, 3, 1, {At(5, 5), At(4, 5), At(6, 5)}},
        {Method::LINER, CENTER, 1, 4, {At(5, 5), At(5, 6), At(5, 4), At(5, 7)}},
        {Method::SQUARE, CENTER, 2, 2, {At(5, 5), At(4, 5), At(5, 6), At(4, 6)}},
        {Method::SQUARE, At(0, 1), 3, 1, {At(0, 1), At(1, 1)}},
        {Method::X, CENTER, 3, 2, {At(5, 5), At(6, 6), At(4, 4), At(4, 6)}},
    };
    for (const Case& shape : cases)
    {
        SCOPED_TRACE(shape.method);
        engine.ClearController();
        IGEntityManager::Clear();
        Build();
        SkillData skill{.Method = shape.method, .Value1 = shape.value1, .Value2 = shape.value2};
        skill.SelectIndex = shape.center;
        skills.OnRemoveTypeSkill(skill);
        EXPECT_TRUE(Posted<RequestRemove>().empty()) << "not confirmed yet";
        const auto focus = Posted<RequestSkillFocusEffect>();
        ASSERT_EQ(focus.size(), 1u);
        EXPECT_EQ(focus[0]->Index, shape.center);
        // The order of the cells is left open, as the spread is decided later by distance from the
        // centre.
        EXPECT_THAT(Cells(focus[0]->IndexBufferId), testing::UnorderedElementsAreArray(shape.cells));

        skill.IsSelected = true;
        skills.OnRemoveTypeSkill(skill);
        const auto removals = Posted<RequestRemove>();
        ASSERT_EQ(removals.size(), 1u);
        // Posted() doesn't consume, so a single removal here also means that the first call posted
        // none.
        EXPECT_THAT(Cells(removals[0]->IndexBufferId), testing::UnorderedElementsAreArray(shape.cells));
        EXPECT_EQ(removals[0]->RemoveInfo->CenterIndex, shape.center);
        EXPECT_TRUE(removals[0]->RemoveInfo->UseSkill && removals[0]->RemoveInfo->SequenceRemove);
    }
}

// The two methods go opposite ways. COLOR changes blocks of the chosen colour into another one,
// and SAME_COLOR changes blocks of other colours into the chosen one.
TEST_F(SkillTest, ChangesColours)
{
    Build();
    // Read from the board, so the test holds for any colour that the centre was built with.
    const int colour = Block(CENTER)->TypeValue();
    SkillData skill{.Method = Method::COLOR, .Value1 = 4};
    skill.SelectIndex = CENTER;
    skill.SelectTypeValue = colour;
    skill.IsSelected = true;
    skills.OnChangeTypeSkill(skill);
    skill.Method = Method::SAME_COLOR;
    skills.OnChangeTypeSkill(skill);

    const auto changes = Posted<RequestChangeType>();
    ASSERT_EQ(changes.size(), 2u);
    const auto others = Cells(changes[0]->IndexBufferId);
    ASSERT_EQ(others.size(), 4u);
    // Value1 asks for 4 blocks in all, and the selected one is counted among them and comes first.
    EXPECT_EQ(others[0], CENTER);
    for (const int cell : others)
        EXPECT_EQ(Block(cell)->TypeValue(), colour);
    EXPECT_NE(changes[0]->ChangeInfo->ChangeTypeValue, colour);
    for (const int cell : Cells(changes[1]->IndexBufferId))
        EXPECT_NE(Block(cell)->TypeValue(), colour);
    EXPECT_EQ(changes[1]->ChangeInfo->ChangeTypeValue, colour);
}

// Neither skill needs a selected cell, so one call is enough. The cells are left to chance, and
// the test checks their number rather than their places.
TEST_F(SkillTest, MakesSpecialBlocksAndRemovesByChance)
{
    Build();
    skills.OnChangeTypeSkill({.Method = Method::PIN, .Value1 = 3});
    const auto changes = Posted<RequestChangeType>();
    ASSERT_EQ(changes.size(), 1u);
    EXPECT_EQ(Cells(changes[0]->IndexBufferId).size(), 3u);
    EXPECT_EQ(changes[0]->ChangeInfo->ChangeType, EBlockObjectType::SPECIAL);
    EXPECT_EQ(changes[0]->ChangeInfo->ChangeTypeValue, EBlockObjectTypeValue::Special::SPECIAL_4L);

    skills.OnRemoveTypeSkill({.Method = Method::NONE, .Value1 = 5});
    const auto removals = Posted<RequestRemove>();
    ASSERT_EQ(removals.size(), 1u);
    const auto removed = Cells(removals[0]->IndexBufferId);
    ASSERT_EQ(removed.size(), 5u);
    // With no cell chosen by the player, the first one picked becomes the centre from which the
    // removal spreads.
    EXPECT_EQ(removals[0]->RemoveInfo->CenterIndex, removed[0]);
}

// Each of the two shots gets a target cell, which is noted as used so that other projectiles can
// leave it out.
TEST_F(SkillTest, FiresProjectiles)
{
    Build();
    Cast();
    skills.OnCreateTypeSkill({.Method = Method::BOMB_ROCKET, .Value1 = 2});
    const auto shots = Posted<RequestRemoveRangeEffect>();
    ASSERT_EQ(shots.size(), 2u);
    EXPECT_EQ(shots[0]->CombineTypeValue, EBlockObjectTypeValue::Special::SPECIAL_5TL);
    EXPECT_THAT(engine.RemoveController()->ProjectileUsedList(),
                ElementsAre(shots[0]->TargetIndex, shots[1]->TargetIndex));
    // The board is released as soon as the shots are fired, without waiting for a finishing
    // record.
    EXPECT_FALSE(IsBoardHeld());
}

// The board has no blocks, so none of the three skills finds a cell. All of them are passed to
// OnRemoveTypeSkill(), the one with the colour method too.
TEST_F(SkillTest, EndsAtOnceWithoutATarget)
{
    const SkillData nothingToDo[] = {
        {.Method = Method::LINER, .Value1 = 3, .Value2 = 3},
        {.Method = Method::NONE, .Value1 = 3},
        {.Method = Method::COLOR, .Value1 = 3},
    };
    for (const SkillData& skill : nothingToDo)
    {
        SCOPED_TRACE(skill.Method);
        engine.ClearController();
        IGEntityManager::Clear();
        Build(
            [](ViewData& view)
            {
                for (int i = 0; i < SIZE * SIZE; ++i)
                    view.SetBlockType(i, EBlockObjectType::NONE);
            });
        // The cast holds the board first; without it the check that the board is free would prove
        // nothing.
        Cast();
        skills.OnRemoveTypeSkill(skill);
        // The end is posted directly, with no effect to play and no record from the view.
        EXPECT_EQ(Posted<FinishedSkill>().size(), 1u);
        EXPECT_FALSE(IsBoardHeld());
    }
}

// One block is left and its colour is the only one that can respawn, so there is nothing to change
// it into. The skill must end instead of asking for a change to the same colour.
TEST_F(SkillTest, EndsWhenThereIsNoOtherColour)
{
    Build(
        [](ViewData& view)
        {
            view.SpawnData->RespawnTypes = {1};
            for (int i = 0; i < SIZE * SIZE; ++i)
                view.SetBlockType(i, EBlockObjectType::NONE);
            view.SetBlockType(CENTER, EBlockObjectType::NORMAL);
            view.SetBlockTypeValue(CENTER, 1);
        });
    SkillData skill{.Method = Method::COLOR, .Value1 = 1};
    skill.SelectTypeValue = 1;
    skills.OnChangeTypeSkill(skill);
    EXPECT_TRUE(Posted<RequestChangeType>().empty());
    EXPECT_EQ(Posted<FinishedSkill>().size(), 1u);
}
}
}
