/*
 * Kinds of reward boxes, numbered by their order from STAR = 0 to ROYAL = 4.
 */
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
}
