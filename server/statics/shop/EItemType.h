#pragma once

namespace game
{
// The items that the code knows, by their ids in the table `item`.
struct EItemType
{
    // ---- Brought into a stage
    static constexpr int ROCKET = 1003;
    static constexpr int PASSIVE_ITEM_3001 = 3001; // Two more turns.
    static constexpr int PASSIVE_ITEM_3002 = 3002; // A cross and a bomb.
    static constexpr int PASSIVE_ITEM_3003 = 3003; // A mirror ball.

    // ---- Used during a stage
    static constexpr int INGAME_ITEM_4001 = 4001; // A missile for one cell.
    static constexpr int INGAME_ITEM_4002 = 4002; // Clears a row.
    static constexpr int INGAME_ITEM_4003 = 4003; // Clears a column.
    static constexpr int EXTEND_TURN_TICKET = 5101;
    static constexpr int ROYAL_BOOST = 9001;
    static constexpr int EVENT_ATTEND_COUPON = 20001;
    static constexpr int EVENT_RECOMMEND_POINT = 20002;

    // ---- Unlimited for a while: all between the first and the last of these
    static constexpr int INFINITE_START = 8000;
    static constexpr int INFINITE_HEART = 8001;
    static constexpr int INFINITE_PAWN = 8002;
    static constexpr int INFINITE_SUN_STAR = 8003;
    static constexpr int INFINITE_MIRROR_BALL = 8004;
    static constexpr int INFINITE_END = 8999;

    // ---- What dresses a profile
    static constexpr int CUSTOMIZE_FRAME_2 = 10002;
    static constexpr int CUSTOMIZE_SPEECH_BALLOON_2 = 11002;
    static constexpr int CUSTOMIZE_NICKNAME_2 = 12002;
};
}
