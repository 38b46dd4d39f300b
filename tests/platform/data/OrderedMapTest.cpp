/*
 * Checks that OrderedMap iterates in the order in which keys were first added, and that lookups
 * stay right through replacing and removing. The small case spells out the order, and the larger
 * ones aim at the lookup after many changes.
 */
#include "platform/data/OrderedMap.h"

using namespace platform;

namespace
{
std::string Keys(const OrderedMap<std::string, int>& map)
{
    std::string keys;
    for (const auto& [key, value] : map)
        keys += key + " ";
    return keys;
}
}

TEST(OrderedMap, ReplacingKeepsThePlace)
{
    OrderedMap<std::string, int> map;
    map.Set("c", 1);
    map.Set("a", 2);
    map.Set("b", 3);
    map.Set("c", 4);
    EXPECT_EQ(Keys(map), "c a b ");
    EXPECT_EQ(*map.Find("c"), 4);

    EXPECT_TRUE(map.Remove("c"));
    EXPECT_FALSE(map.Remove("c"));
    // A removed key has lost its place and returns at the end.
    map["c"] = 5;
    EXPECT_EQ(Keys(map), "a b c ");
}

// Big enough for the index; a plain list of pairs tells what is right.
TEST(OrderedMap, FindsEveryKeyThroughAddsAndRemoves)
{
    OrderedMap<int, int> map;
    std::vector<std::pair<int, int>> expected;
    for (int step = 0; step < 3000; ++step)
    {
        // 401 is prime and does not divide 7919, so 401 steps in a row visit each key from 0 to
        // 400 once. As 401 is no multiple of 3, a key meets a different action in the next round:
        // key 0 is set at step 0 and removed at step 401.
        const int key = step * 7919 % 401;
        const auto known = std::ranges::find(expected, key, &std::pair<int, int>::first);
        if (step % 3 == 2)
        {
            EXPECT_EQ(map.Remove(key), known != expected.end());
            if (known != expected.end())
                expected.erase(known);
            continue;
        }
        map.Set(key, step);
        if (known != expected.end())
            known->second = step;
        else
            expected.emplace_back(key, step);
    }
    ASSERT_TRUE(std::ranges::equal(map, expected));
    for (const auto& [key, value] : expected)
        EXPECT_EQ(*map.Find(key), value);
    EXPECT_EQ(map.Find(1000), nullptr);
}

TEST(OrderedMap, FindsWhatComesWhenMostKeysHaveGone)
{
    OrderedMap<int, int> map;
    for (int key = 0; key < 20; ++key)
        map.Set(key, key);
    for (int key = 0; key < 18; ++key)
        map.Remove(key);
    map.Set(100, 1);
    // The second Set must find the key just added; if it missed it, the size would be 4.
    map.Set(100, 2);
    EXPECT_EQ(map.Size(), 3u);
    EXPECT_EQ(*map.Find(100), 2);
}
