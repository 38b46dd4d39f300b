/*
 * Tests the record store that passes typed records between parts of the puzzle, the pool of
 * reusable index lists, and the event chain. Records hang on entities and are polled by class into
 * two parallel lists, one of entities and one of shared records. The store is global, so the
 * fixture initializes it before each test and disposes of it afterwards. Refused calls are
 * reported through the log instead of exceptions, which is why the fixture collects log messages
 * for the tests to compare.
 */
#include "platform/device/Log.h"
#include "puzzle/model/IGEvent.h"
#include "puzzle/model/store/IComponentData.h"
#include "puzzle/model/store/IGEntityManager.h"
#include "puzzle/model/store/IGIndexBuffer.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

namespace game
{
namespace
{
using testing::ElementsAre;
using testing::HasSubstr;

struct Turn : IComponentData
{
    int Count = 0;
};
// Adds nothing to Turn; it exists to show that a derived class is filed separately.
struct PaidTurn : Turn
{
};

class Store : public testing::Test
{
protected:
    void SetUp() override
    {
        IGEntityManager::Initialize();
        // Listening starts after Initialize, so the messages hold what the test itself causes.
        _listener = platform::Log::Listen([this](const platform::LogLine& line)
                                          { messages.emplace_back(line.message); });
    }
    void TearDown() override
    {
        // The listener captures the fixture and must be gone before the fixture is destroyed.
        platform::Log::StopListening(_listener);
        IGEntityManager::Dispose();
    }

    // The empty braces initialize the base class, which comes first in the aggregate; the count
    // follows.
    static Entity Post(int count) { return EngineExtension::CreateEntityData(Turn{{}, count}); }

    // Refills both lists, so entities[i] is the owner of turns[i] until the next poll.
    std::vector<int> Poll()
    {
        IGEntityManager::GetEntityDataList(entities, turns);
        std::vector<int> counts;
        for (const auto& turn : turns)
            counts.push_back(turn->Count);
        return counts;
    }

    std::vector<Entity> entities;
    std::vector<std::shared_ptr<Turn>> turns;
    std::vector<std::string> messages;

private:
    int _listener = 0;
};

TEST_F(Store, FilesRecordsUnderTheirExactClass)
{
    EngineExtension::CreateEntityData(PaidTurn{});
    EXPECT_FALSE(IGEntityManager::HasData<Turn>());
    EXPECT_TRUE(IGEntityManager::HasData<PaidTurn>());
    // A PaidTurn is a Turn in C++, but polling for Turn does not find it.
    EXPECT_THAT(Poll(), ElementsAre());
}

TEST_F(Store, PollsInTheOrderOfSlotsWhichAreReused)
{
    Post(0);
    const Entity second = Post(1);
    Post(2);
    IGEntityManager::RemoveData<Turn>(second);
    Post(3);
    // Removing the second record frees slot 1 and the record 3 moves into it, hence 0, 3, 2.
    // GetDataList keeps the order of creation instead, 0, 2, 3.
    EXPECT_THAT(Poll(), ElementsAre(0, 3, 2));

    std::vector<int> byAge;
    for (const auto& turn : IGEntityManager::GetDataList<Turn>())
        byAge.push_back(turn->Count);
    EXPECT_THAT(byAge, ElementsAre(0, 2, 3));
}

TEST_F(Store, RecordsComeAndGoWhileTheyAreHandled)
{
    Post(1);
    Post(2);
    Poll();
    const std::shared_ptr<Turn> kept = turns[0];
    // The polled lists are a snapshot, so adding and removing here does not change the loop's
    // length. Record 11 takes a new slot, 1 is removed, and 12 takes its slot, so the next poll
    // may well yield 12 before 11.
    for (size_t i = 0; i < turns.size(); ++i)
    {
        Post(turns[i]->Count + 10);
        IGEntityManager::RemoveData<Turn>(entities[i]);
    }
    EXPECT_THAT(Poll(), testing::UnorderedElementsAre(11, 12));
    // The shared pointer keeps a removed record readable for whoever still holds it.
    EXPECT_EQ(kept->Count, 1);
}

TEST_F(Store, RefusesASecondRecordOfAClassOnOneEntity)
{
    const Entity entity = Post(1);
    IGEntityManager::AddData(entity, Turn{{}, 2});
    // The message says that the data already exists; the first record stays with its count of 1.
    EXPECT_THAT(messages, ElementsAre("Turn은 이미 존재하는 데이터입니다."));
    EXPECT_THAT(Poll(), ElementsAre(1));

    // The refused one keeps the entity alive: what is missing now is the record, not the entity.
    IGEntityManager::RemoveData<Turn>(entity);
    EXPECT_EQ(IGEntityManager::GetData<Turn>(entity), nullptr);
    EXPECT_THAT(messages.back(), HasSubstr("에는 Turn이 존재하지 않습니다!"));
}

TEST_F(Store, AnEntityGoesWithItsLastRecordOrAsAWhole)
{
    const Entity both = Post(1);
    IGEntityManager::AddData(both, PaidTurn{});
    IGEntityManager::RemoveData<Turn>(both);
    EXPECT_NE(IGEntityManager::GetData<PaidTurn>(both), nullptr);
    IGEntityManager::RemoveData<PaidTurn>(both);
    // The removal before this one took the last record and the entity with it, so this one is
    // reported as a missing entity, and it is the only call here that logs.
    IGEntityManager::RemoveData<PaidTurn>(both);
    EXPECT_THAT(messages, ElementsAre("Entity(" + std::to_string(both.id) + ")가 존재하지 않습니다!"));

    const Entity other = Post(2);
    IGEntityManager::AddData(other, PaidTurn{});
    Post(3);
    // Removes whole entities that carry the class, so the Turn with count 2 goes along with its
    // PaidTurn.
    IGEntityManager::RemoveDataToType<PaidTurn>();
    EXPECT_THAT(Poll(), ElementsAre(3));
}

TEST_F(Store, GoesOnCountingAfterClear)
{
    const Entity before = Post(1);
    IGEntityManager::Clear();
    EXPECT_FALSE(IGEntityManager::HasData<Turn>());
    // Ids go on rising after Clear, so an entity kept from before cannot be mistaken for a new
    // one.
    EXPECT_GT(Post(2).id, before.id);
    EXPECT_THAT(Poll(), ElementsAre(2));
}

using IndexBuffer = Store;

// Uses the store fixture under another name because the buffer reports through the same log.
TEST_F(IndexBuffer, LendsAndTakesBack)
{
    IGIndexBuffer buffer(3);
    const int cells[] = {4, 5};
    FixedArray<int> list;
    // Fills the caller's list and returns the id under which the same list is lent out.
    const uint32_t id = buffer.Create(list, cells);
    EXPECT_EQ(buffer.Get(id).ToArray(), (std::vector{4, 5}));
    buffer.Release(id);
    EXPECT_TRUE(messages.empty());
    // The caller's handle shares the block, so it sees the list emptied by the release.
    EXPECT_EQ(list.Length(), 0);

    // Four misuses give four messages in this order: reading a returned list, returning it twice,
    // returning id 0, and returning a list that was never created. None of them throws.
    EXPECT_FALSE(buffer.Get(id).IsCreated());
    buffer.Release(id);
    buffer.Release(0);
    buffer.Release(FixedArray<int>());
    EXPECT_THAT(messages, ElementsAre(HasSubstr("사용중이 아닙니다"), HasSubstr("이미 Release"),
                                      HasSubstr("유효하지 않은"), HasSubstr("초기화되지 않았습니다")));
}

TEST_F(IndexBuffer, ListsTakeEveryCellOfALargeView)
{
    IGIndexBuffer buffer(1);
    // 11 * 46 = 506 cells have to fit into a single lent list.
    EXPECT_EQ(buffer.Create(std::vector<int>(11 * 46)).Length(), 506);
}

TEST_F(IndexBuffer, DoublesWhenAllAreLentAndReportsWhatIsNotReturned)
{
    IGIndexBuffer buffer(2);
    std::vector<uint32_t> ids;
    // The third request finds both lists lent, so the pool grows by 2 to 4.
    for (int i = 0; i < 3; ++i)
        ids.push_back(buffer.Create().UID());
    EXPECT_THAT(messages, ElementsAre("IGIndexBuffer 메모리가 부족해 2만큼 증가해 4크기가 됩니다."));
    // Sorting puts equal ids side by side, so one search for neighbours proves that no list was
    // lent twice.
    std::ranges::sort(ids);
    EXPECT_EQ(std::ranges::adjacent_find(ids), ids.end());

    buffer.Clear();
    // Clear takes back lists that are still lent and reports how many, here 3.
    EXPECT_THAT(messages.back(), HasSubstr("버퍼 3개를"));
    EXPECT_EQ(buffer.UsedCount(), 0);
    buffer.Dispose();
    // After Dispose a Clear is ignored with a message.
    buffer.Clear();
    EXPECT_THAT(messages.back(), HasSubstr("무시됩니다"));
}

TEST(EventChain, CallsInOrderAndMayChangeMeanwhile)
{
    EventChain chain;
    std::string heard;
    int second = 0;
    chain.Add(
        [&](uint8_t event, auto)
        {
            heard += std::to_string(event);
            // The id is captured by reference because the second listener is added later; its
            // value is read when the event arrives.
            chain.Remove(second);
        });
    second = chain.Add([&](uint8_t, auto) { heard += "b"; });
    chain.Dispatch(1);
    chain.Dispatch(2);
    // A listener removed during a dispatch is still called in that round, which gives "1b", and is
    // left out of the next, which gives "2". Removing it again in the second round changes
    // nothing.
    EXPECT_EQ(heard, "1b2");
}
}
}
