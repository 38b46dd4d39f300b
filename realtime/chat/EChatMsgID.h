#pragma once

#include <cstdint>

// The kinds of lines in the guild's chat.
namespace game::EChatMsgID
{
constexpr int32_t EMPTY_MESSAGE = -1;
constexpr int32_t GEN_MESSAGE = 10001;   // A member's text.
constexpr int32_t EMOJI_MESAAGE = 10002; // A member's emoji.
constexpr int32_t FRIENDLY_STATUS_UPDATE_MESSAGE = 15;

// Written by the game server. Each has a row in the table `chat_msg`.
constexpr int32_t FP_RANK_MESSAGE = 1;
constexpr int32_t STAR_RANK_MESSAGE = 2;
constexpr int32_t FAMILY_TOURNAMENT_MESSAGE = 3;
constexpr int32_t STAR_TOINAMENT_MESSAGE = 4;
constexpr int32_t MESSAGE_APPLY_MESSAGE = 5; // Somebody asks to join.
constexpr int32_t COME_TEXT_MESSAGE = 6;
constexpr int32_t FAMILY_POCKET_MESSAGE = 7;
constexpr int32_t BLITZ_RANK_MESSAGE = 8;
constexpr int32_t BLITZ_MISSION_MESSAGE = 9;
constexpr int32_t BUY_PACK_MESSAGE = 10;
constexpr int32_t ALLCLEAR_MESSAGE = 11;
constexpr int32_t HEART_SEND_MESSAGE = 14; // A member asks for hearts.

constexpr int32_t BLITZ_SEND_MESSAGE = 10003; // A member opens a friendly game.

// Written by the game server, too.
constexpr int32_t THREE_STAR_MESSAGE = 16;
constexpr int32_t FAM_OUT_MESSAGE = 17;
constexpr int32_t FAM_IN_MESSAGE = 18;
constexpr int32_t WINNING_MESSAGE = 19;
constexpr int32_t FIFTY_STAGE_MESSAGE = 20;
constexpr int32_t HARD_STAGE_MESSAGE = 21;

// Pockets, which have rows as well.
constexpr int32_t GEN_RANDOM_POCKET_MESSAGE = 31;
constexpr int32_t GEN_FIXED_POCKET_MESSAGE = 32;
constexpr int32_t INSTANT_RANDOM_POCKET_MESSAGE = 33;
constexpr int32_t INSTANT_FIXED_POCKET_MESSAGE = 34;

bool IsRewardMessage(int32_t kind); // Who answers gets something, and so does the sender.
bool IsPocektMessage(int32_t kind);
constexpr bool IsHeartRequestMessage(int32_t kind)
{
    return kind == HEART_SEND_MESSAGE;
}
}
