#pragma once

namespace game
{
enum class ERewardBoxType
{
    STAR,
    SNS,
    FAM_CHEST,
    ATTENDANCE,
    ROYAL,
};

namespace RoyalChestItem
{
// The grades of the league's chests.
enum class EType
{
    silver,
    gold,
    platinum,
};
}
}
