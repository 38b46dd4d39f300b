/*
 * Checks small records of the puzzle: lists held by id in a shared IGIndexBuffer, an answer built
 * from its request, and entities looked up by class. The entity test works on a static manager, so
 * it initializes it first and clears it at the end.
 */
#include "puzzle/model/records/Removal.h"
#include "puzzle/model/records/Score.h"
#include "puzzle/model/records/Swap.h"
#include "puzzle/model/store/IGEntityManager.h"
#include "puzzle/model/store/IGIndexBuffer.h"

using namespace game;

TEST(Records, GiveBackTheListsTheyNameOnce)
{
    IGIndexBuffer buffer(4);
    FixedArray<int> cells;
    FixedArray<int> layers;
    RemoveList list;
    list.IndexBufferId = buffer.Create(cells, std::vector{7, 8});
    list.AttributeBufferId = buffer.Create(layers);
    EXPECT_EQ(list.GetIndices(buffer).ToArray(), (std::vector{7, 8}));

    list.Dispose(buffer);
    EXPECT_EQ(buffer.UsedCount(), 0);
    // Another list is now in use. A second Dispose that still held its old ids could give this one
    // back; the count staying at 1 shows that it doesn't.
    buffer.Create(cells);
    list.Dispose(buffer);
    RequestRemoveEffect().Dispose(buffer);
    EXPECT_EQ(buffer.UsedCount(), 1);
}

TEST(Records, AnswerASwapWithItsOwnFields)
{
    RequestSwapStartEffect request;
    request.PrevIndex = 12;
    request.SingleSwap = true;
    const FinishedSwapStartEffect answer(&request);
    EXPECT_EQ(answer.PrevIndex, 12);
    EXPECT_TRUE(answer.SingleSwap);
    EXPECT_EQ(FinishedSwapStartEffect(nullptr).PrevIndex, 0);
}

TEST(Records, AreFoundByTheirOwnClassOnly)
{
    IGEntityManager::Initialize();
    EngineExtension::CreateEntityData(ChangedScore(300));
    EXPECT_FALSE(IGEntityManager::HasData<Score>());
    EXPECT_EQ(IGEntityManager::GetDataList<ChangedScore>().at(0)->Amount, 300);
    IGEntityManager::Clear();
}
