/*
 * Checks that singletons end on RemoveAll and with the world, and start afresh when next asked
 * for.
 */
#include "framework/core/behaviours/Singletons.h"

#include "tests/platform/FreshStart.h"

namespace game
{
namespace
{
using SingletonsTest = FreshStart;

template <bool SIDE>
struct Partner : platform::Behaviour
{
    // Asking for the partner during destruction could bring it back without end, each one's end
    // calling up the other.
    void OnDestroyed() override { QelSingletonManager::Get<Partner<!SIDE>>(); }
};

struct Purse
{
    int coins = 0;
};

TEST_F(SingletonsTest, AllEndWithTheWorldAlsoThoseThatAskForEachOther)
{
    QelSingletonManager::Get<Partner<true>>();
    QelSingletonManager::RemoveAll();
    QelSingletonManager::Get<Purse>().coins = 5;
    Restart();
    EXPECT_TRUE(world->Roots().empty());
    EXPECT_EQ(QelSingletonManager::Get<Purse>().coins, 0);
}
}
}
