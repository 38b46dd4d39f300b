#pragma once

#include "realtime/frame/MsgValue.h"
#include "realtime/records/Setter.h"
#include "realtime/records/versus/IWSRoyalModel.h"

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

namespace game
{
// What a player does to others, or for himself, in a running game.
struct WSBattleData : IWSRoyalModel
{
    static constexpr std::string_view BATTLE_TYPE_ADD_BLOCK = "add_block";
    static constexpr std::string_view BATTLE_TYPE_ATTACK = "attack";
    static constexpr std::string_view BATTLE_TYPE_ATTACK_POINT = "attack_point";
    static constexpr std::string_view BATTLE_TYPE_BOMB_EXPLOSION = "bomb_explosion";
    static constexpr std::string_view BATTLE_TYPE_EMOJI = "emoji";

    WSBattleData(std::string_view type, std::string userId);
    static std::optional<WSBattleData> Create(const MsgMap& payload);

    SETTER(SetTarget, target)
    SETTER(SetValue, value)
    SETTER(SetCount, count)
    SETTER(SetChatValue, chat_value)

    std::string type;
    std::string target;  // Whom an attack hits; empty for none.
    std::string user_id; // The player who does it.
    // The attack's block type, below 0 for a counter attack; else milliseconds or a block type.
    int32_t value = 0;
    std::string chat_value; // The emoji.
    int32_t count = 0;      // How many bombs an attack has.
};
}
