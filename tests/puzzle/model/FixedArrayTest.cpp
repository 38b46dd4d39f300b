/*
 * Holds the inline and the heap-allocated list to one contract by running the same typed tests on
 * both, each with room for 32 ints. The plain tests after them cover what belongs to the heap list
 * alone: the size limit, the block shared by copies, and the default-constructed list without a
 * block.
 */
#include "puzzle/model/containers/FixedArray.h"
#include "puzzle/model/containers/InlineFixedArray.h"

#include <gtest/gtest.h>

#include <numeric>

namespace game
{
namespace
{
// Both kinds of list keep the same promises.
template <class List>
class FixedLists : public testing::Test
{
public:
    List list = Make();

private:
    // The heap list needs its capacity passed in, while the inline one has it in its type: 128
    // bytes hold 32 ints of 4 bytes. Both must come out at 32 for the shared expectations to fit.
    static List Make()
    {
        if constexpr (std::is_constructible_v<List, int>)
            return List(32);
        else
            return List();
    }
};
using Lists = testing::Types<FixedArray128<int>, FixedArray<int>>;
TYPED_TEST_SUITE(FixedLists, Lists);

TYPED_TEST(FixedLists, SettingLengthensWhereWritingInPlaceDoesNot)
{
    auto& list = this->list;
    // Setting index 5 of an empty list makes its length 6 and leaves zeros in the gap.
    EXPECT_TRUE(list.Set(5, 50));
    EXPECT_EQ(list.ToArray(), (std::vector{0, 0, 0, 0, 0, 50}));
    list.Set(2, 20);
    list[3] = 30;
    // Index 9 lies within the capacity but past the length of 6, so the write does not show in
    // ToArray.
    list[9] = 90;
    EXPECT_EQ(list.ToArray(), (std::vector{0, 0, 20, 30, 0, 50}));
}

TYPED_TEST(FixedLists, RefusesWhatHasNoRoom)
{
    auto& list = this->list;
    std::vector<int> numbers(32);
    std::iota(numbers.begin(), numbers.end(), 0);
    EXPECT_TRUE(list.FromArray(numbers));
    EXPECT_FALSE(list.Add(32));
    EXPECT_FALSE(list.Set(-1, 0));
    numbers.push_back(32);
    // 33 numbers do not fit, and the refusal leaves the former 32 in place instead of copying a
    // part.
    EXPECT_FALSE(list.FromArray(numbers));
    EXPECT_EQ(list.Length(), 32);
    EXPECT_EQ(list[31], 31);
}

TYPED_TEST(FixedLists, RemovesTheFirstOfEqualElements)
{
    auto& list = this->list;
    for (int item : {7, 8, 7, 9})
        list.Add(item);
    EXPECT_EQ(list.IndexOf(7), 0);
    list.Remove(7);
    list.Remove(100);
    EXPECT_EQ(list.ToArray(), (std::vector{8, 7, 9}));
    list.RemoveByIndex(2);
    // The first call took out the 9 and left two elements, so index 2 is now out of range and
    // ignored.
    list.RemoveByIndex(2);
    EXPECT_EQ(list.ToString(), "Length = 2, Capacity = 32, [8, 7]");
    list.Clear();
    EXPECT_FALSE(list.Contains(0));
}

TYPED_TEST(FixedLists, ShufflesOnlyWhatIsInUse)
{
    auto& list = this->list;
    list.RandomShuffle(5);
    std::vector<int> numbers(20);
    // Counting from 1 makes a zero from the 12 unused places visible if the shuffle ever reached
    // them.
    std::iota(numbers.begin(), numbers.end(), 1);
    list.FromArray(numbers);
    list.RandomShuffle(5);
    std::vector<int> shuffled = list.ToArray();
    EXPECT_NE(shuffled, numbers);
    std::ranges::sort(shuffled);
    EXPECT_EQ(shuffled, numbers);
}

TYPED_TEST(FixedLists, FillsARowOfItsOwnLengthOnly)
{
    auto& list = this->list;
    list.FromArray(std::vector{4, 5, 6});
    std::vector<int> row(3), longer(4);
    list.ToArray(row);
    EXPECT_EQ(row, (std::vector{4, 5, 6}));
    // The row must match the length exactly; a longer one is refused before anything is written to
    // it.
    EXPECT_THROW(list.ToArray(longer), std::invalid_argument);
    EXPECT_EQ(longer, std::vector<int>(4));
}

TEST(FixedArray, NoBlockIsLargerThanAnIntCanCount)
{
    // 2^29 ints of 4 bytes take 2^31 bytes, one more than the largest int.
    EXPECT_THROW(FixedArray<int>(1 << 29), std::length_error);
    EXPECT_THROW(FixedArray<int>(-1), std::length_error);
}

TEST(FixedArray, CopiesShareTheBlockAndClonesDoNot)
{
    FixedArray<int> list(100);
    for (int item : {1, 2, 3})
        list.Add(item);
    FixedArray<int> same = list;
    FixedArray<int> clone = list.Clone();
    list.Add(4);
    // The length lives in the shared block, so an element added through one copy is seen by the
    // other.
    EXPECT_EQ(same.Length(), 4);
    EXPECT_EQ(same.UID(), list.UID());
    EXPECT_EQ(clone.ToArray(), (std::vector{1, 2, 3}));
    // A clone is cut to the length in use, 3, and does not inherit the capacity of 100.
    EXPECT_EQ(clone.Capacity(), 3);
    EXPECT_NE(clone.UID(), list.UID());

    list.Dispose();
    EXPECT_FALSE(list.IsCreated());
    // Disposing one handle leaves the block alive for the other.
    EXPECT_EQ(same[3], 4);
}

TEST(FixedArray, NoneIsAnEmptyListThatTakesNothing)
{
    FixedArray<int> none;
    EXPECT_EQ(none.UID(), 0u);
    EXPECT_FALSE(none.Add(1));
    EXPECT_EQ(none.IndexOf(0), -1);
    none.Clear();
    none.Dispose();
    EXPECT_EQ(none.Clone().Length(), 0);
}
}
}
