/*
 * Reads one action of a battle from live news. The type and the user decide whether there is a
 * record, and the other fields are added as far as they are there, without regard to the type.
 */
#include "realtime/records/versus/WSBattleData.h"

#include "framework/core/text/QelExtensionMethod.h"
#include "realtime/frame/PacketMessageExtension.h"

#include <algorithm>

namespace game
{
using namespace PacketMessageExtension;
using QelExtensionMethod::IsNullOrEmpty;

namespace
{
// Create refuses a type that isn't listed here, so a new one has to be added to this table as
// well.
constexpr std::string_view BATTLE_TYPES[] = {
    WSBattleData::BATTLE_TYPE_ADD_BLOCK, WSBattleData::BATTLE_TYPE_ATTACK,
    WSBattleData::BATTLE_TYPE_ATTACK_POINT, WSBattleData::BATTLE_TYPE_BOMB_EXPLOSION,
    WSBattleData::BATTLE_TYPE_EMOJI};
}

// In type(type) the outer name is the member and the inner one the parameter.
WSBattleData::WSBattleData(std::string_view type, std::string userId) : type(type), user_id(std::move(userId))
{
}

std::optional<WSBattleData> WSBattleData::Create(const MsgMap& payload)
{
    WSBattleData action(GetString(payload, "type"), GetString(payload, "user_id"));
    if (std::ranges::find(BATTLE_TYPES, action.type) == std::end(BATTLE_TYPES) ||
        IsNullOrEmpty(action.user_id))
        return std::nullopt;

    // An empty target or chat_value is not set, so the member keeps its initial state. An action
    // without them is still accepted.
    if (std::string target = GetString(payload, "target"); !IsNullOrEmpty(target))
        action.SetTarget(std::move(target));
    if (std::string emoji = GetString(payload, "chat_value"); !IsNullOrEmpty(emoji))
        action.SetChatValue(std::move(emoji));
    return action.SetValue(GetInt(payload, "value")).SetCount(GetInt(payload, "count"));
}
}
