/*
 * Checks the helpers for maps, lists, hashtables, flags and single values. Most tests run a helper
 * on a small collection and look at both the usual result and the edges: missing keys, empty
 * lists, values of another kind. Where chance plays a part, they check what must hold for any
 * draw, or allow for some repeats.
 */
#include "framework/core/collections/CollectionExtension.h"
#include "framework/core/collections/Flags.h"
#include "framework/core/collections/MultiKeyDictionary.h"
#include "framework/core/collections/ScopeFunctions.h"
#include "framework/core/text/QELExtension.h"
#include "framework/core/text/QelExtensionMethod.h"
#include "platform/data/OrderedMap.h"

#include <numeric>

using namespace game;

namespace
{
// Runs the same test on the standard map and on the ordered one, so the helpers must not rely on
// what only one of them offers.
template <class Map>
class MapHelpers : public testing::Test
{
};
using Maps = testing::Types<std::map<std::string, int>, platform::OrderedMap<std::string, int>>;
TYPED_TEST_SUITE(MapHelpers, Maps);

TYPED_TEST(MapHelpers, AddAndRead)
{
    TypeParam map;
    EXPECT_TRUE(QelCollectionExtension::TryAdd(map, "a", 1));
    // The key is taken, so the value stays 1; only AddOrAssign below replaces it.
    EXPECT_FALSE(QelCollectionExtension::TryAdd(map, "a", 2));
    EXPECT_EQ(QelCollectionExtension::GetOrDefault(map, "a", 7), 1);
    EXPECT_EQ(QelCollectionExtension::GetOrDefault(map, "b", 7), 7);
    QelCollectionExtension::AddOrAssign(map, "a", 3);
    EXPECT_EQ(*QelCollectionExtension::GetOrNull(map, "a"), 3);
    EXPECT_EQ(QelCollectionExtension::GetOrNull(map, "b"), nullptr);
    // With a single entry left, the random pick can only be this one.
    EXPECT_EQ(CollectionExtension::GetRandom(map), (std::pair<std::string, int>("a", 3)));
}

TEST(CollectionExtension, PicksAreSpread)
{
    const std::vector<int> list{1, 2, 3, 4};
    for (int round = 0; round < 50; ++round)
    {
        // Three picks out of four must all differ. Fifty rounds make it unlikely that a repeat
        // slips through by luck.
        const auto picks = CollectionExtension::GetSpreadRandom(list, 3);
        EXPECT_EQ(QelCollectionExtension::ToHashSet(picks).size(), 3u);
    }
    EXPECT_EQ(CollectionExtension::GetSpreadRandom(list, 50).size(), 50u);
    // Asked for more than the list holds, it still gives the full count, here with a 0 in the
    // middle that is no element. A negative count gives an empty list.
    EXPECT_EQ(CollectionExtension::GetSpreadRandom(std::vector<int>{5, 5}, 3), (std::vector<int>{5, 0, 5}));
    EXPECT_TRUE(CollectionExtension::GetSpreadRandom(list, -1).empty());
    EXPECT_EQ(CollectionExtension::GetRandom(std::vector<int>{}), 0);
}

TEST(CollectionExtension, PicksFollowEachOtherWithoutRepeatingTheGenerator)
{
    std::vector<int> list(1000);
    std::iota(list.begin(), list.end(), 0);
    std::set<int> picks;
    // A generator made anew with the same seed on each call would pick one number twenty times.
    // Asking for more than 10 different ones leaves room for chance repeats.
    for (int i = 0; i < 20; ++i)
        picks.insert(CollectionExtension::GetRandom(list));
    EXPECT_GT(picks.size(), 10u);
}

TEST(Shuffles, KeepAllElements)
{
    std::vector<int> list{0, 1, 2, 3, 4, 5, 6};
    QELExtension::ShuffleList(list);
    // Still seven different values, so none was lost or doubled by the swaps.
    EXPECT_EQ(QelCollectionExtension::ToHashSet(list).size(), 7u);

    list = {0, 1, 2, 3, 4, 5, 6};
    QelExtensionMethod::ShuffleList(list);
    EXPECT_EQ(QelCollectionExtension::ToHashSet(list).size(), 7u);
    EXPECT_EQ(list.back(), 6); // If the count is odd, the last never moves.
    std::vector<int> one{1};
    QelExtensionMethod::ShuffleList(one);
    EXPECT_EQ(one, std::vector<int>{1});
}

TEST(Hashtable, ReadsValuesByTheirKind)
{
    Hashtable table;
    table.Set("number", 5);
    table.Set("text", "12");
    table.Set("word", "True");
    table.Set("fraction", 1.5f);
    table.Set("nothing", nullptr);
    // AddSafely leaves a present key alone, so number stays 5. The key late is added as 3 and then
    // replaced by 4.
    QELExtension::AddSafely(table, "number", 6);
    QELExtension::AddSafely(table, "late", "3");
    QelExtensionMethod::AddOrAssign(table, "late", "4");

    // Text is read as a number and gives 0 if it is none, like the word True. A fraction, a null
    // and a missing key give -1.
    const std::pair<const char*, int> numbers[] = {{"number", 5},  {"text", 12},     {"late", 4},
                                                   {"word", 0},    {"fraction", -1}, {"nothing", -1},
                                                   {"missing", -1}};
    for (const auto& [key, number] : numbers)
        EXPECT_EQ(QELExtension::CheckAsInt(table, key), number) << key;
    EXPECT_TRUE(QELExtension::CheckAsBoolean(table, "word"));
    EXPECT_FALSE(QELExtension::CheckAsBoolean(table, "number"));
    EXPECT_FALSE(QELExtension::CheckAsBoolean(table, "missing"));

    std::string text = "old";
    EXPECT_TRUE(CollectionExtension::TryGetValue(table, "text", text));
    EXPECT_EQ(text, "12");
    // A value of another kind counts as not found, and the old text is cleared, not kept.
    EXPECT_FALSE(CollectionExtension::TryGetValue(table, "number", text));
    EXPECT_EQ(text, "");
}

TEST(Flags, HasNeedsAllBits)
{
    Flags flags;
    EXPECT_TRUE(flags.Has(0));
    // 6 sets the bits 2 and 4. Has(3) asks for 1 and 2 and fails for want of 1; with 4 removed, 2
    // is left. Asking for no bits at all is always met.
    flags.Add(6);
    EXPECT_FALSE(flags.Has(3));
    flags.Remove(4);
    EXPECT_EQ(flags.value(), 2u);
    EXPECT_TRUE(flags.Has(2));
}

TEST(MultiKeyDictionary, MakesInnerMapsOnDemand)
{
    MultiKeyDictionary<int, std::string, int> map;
    // Asking must work even if the outer key has no inner map yet. The index operator below makes
    // one.
    EXPECT_FALSE(map.ContainsKey(1, "a"));
    map[1]["a"] = 5;
    EXPECT_TRUE(map.ContainsKey(1, "a"));
    EXPECT_FALSE(map.ContainsKey(1, "b"));
}

TEST(ScopeFunctions, PassValuesOn)
{
    // Let gives back what the function returns, even of another type, while Also gives back the
    // value it was handed.
    EXPECT_EQ(ScopeFunctions::Let(2, [](int n) { return n * 1.5; }), 3.0);
    int seen = 0;
    EXPECT_EQ(ScopeFunctions::Also(2, [&](int n) { seen = n; }), 2);
    EXPECT_EQ(seen, 2);
    const auto isEven = [](int n) { return n % 2 == 0; };
    EXPECT_EQ(ScopeFunctions::TakeIf(2, isEven), 2);
    EXPECT_EQ(ScopeFunctions::TakeUnless(2, isEven), std::nullopt);
}
}
