/*
 * Checks how the status of a chest follows from its server record, where several conditions may
 * hold at once and the first of them decides.
 */
#include "tests/server/ModelFixture.h"
#include "versus/league/RoyalChestItem.h"

namespace game
{
namespace
{
using EStatus = RoyalChestItem::EStatus;
using ChestsTest = ModelFixture;

TEST_F(ChestsTest, StatusIsTheFirstThatHolds)
{
    // The middle number is the one for the gold chest, so a count of 4 still waits and 5 is
    // enough.
    SetSystem("royal_chest_count", "3:5:3");
    for (const auto& [record, status] : {
             // This record is ready and has a count, but without its initialized time it is
             // NotReady. In the two after it, a rewarded time means Claimed whether it is later or
             // earlier than initialized.
             std::pair{"{ready: true, count: 3}", EStatus::NotReady},
             {"{initialized: 1000, rewarded: 2000}", EStatus::Claimed},
             {"{initialized: 2000, rewarded: 1000, ready: true, count: 5}", EStatus::Claimed},
             {"{initialized: 2000, ready: false}", EStatus::Timer},
             {"{initialized: 2000, rewarded: 0, ready: true, count: 4}", EStatus::RoyalCount},
             {"{initialized: 2000, rewarded: 0, ready: true, count: 5}", EStatus::RewardReady},
         })
    {
        const auto chest = Decode<ServerDatas::RoyalChest>(record);
        EXPECT_EQ(RoyalChestItem::StatusOf(chest.get(), RoyalChestItem::EType::gold), status) << record;
    }
    EXPECT_EQ(RoyalChestItem::StatusOf(nullptr, RoyalChestItem::EType::gold), EStatus::NotReady);
}
}
}
