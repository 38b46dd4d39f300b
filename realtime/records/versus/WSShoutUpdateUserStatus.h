#pragma once

#include "platform/data/OrderedMap.h"
#include "realtime/frame/MsgValue.h"
#include "realtime/records/Setter.h"
#include "realtime/records/versus/IWSRoyalModel.h"

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace game
{
// Who was knocked out of a running game, and who has damaged whom.
struct WSShoutUpdateUserStatus : IWSRoyalModel
{
    static constexpr std::string_view TYPE_NAME = "UPDATED_USER_STATUS";

    struct Damage
    {
        // The first of each attacker stays.
        Damage& AddDealingData(const std::string& attacker, int64_t damage);
        bool IsNull() const;

        std::string UserId;                                     // Who was damaged.
        platform::OrderedMap<std::string, int64_t> DealingData; // Milliseconds of play time, by attacker.
    };

    static std::optional<WSShoutUpdateUserStatus> Create(const MsgMap& payload);

    SETTER(SetTm, tm)
    SETTER(SetBonusTime, bonus_time)
    WSShoutUpdateUserStatus& AddFinishTarget(std::string userId);
    WSShoutUpdateUserStatus& AddDamage(Damage damage);

    std::string m_type{TYPE_NAME};
    int64_t tm = 0; // By the server's clock, in milliseconds since 1970.
    int64_t bonus_time = 0;
    std::vector<std::string> bonus_target;
    std::vector<std::string> finish_target; // Who was knocked out.
    std::vector<Damage> damages;

    // ---- Given by the interface, not used by the game
    WSShoutUpdateUserStatus& AddBonusTarget(std::string userId);
    const std::vector<std::string>& GetBonusTarget() const { return bonus_target; }
    const std::vector<std::string>& GetFinishTarget() const { return finish_target; }
    const std::vector<Damage>& GetDamages() const { return damages; }
};
}
