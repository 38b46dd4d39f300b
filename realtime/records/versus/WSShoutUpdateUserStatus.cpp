/*
 * Reads which players were knocked out and who damaged whom. Create checks the type, copies the id
 * lists and passes each entry of `damages` through ReadDamage, which adds the player's own bonus
 * to the damage that he dealt himself. The amounts in the finished record can therefore be higher
 * than those in the message.
 */
#include "realtime/records/versus/WSShoutUpdateUserStatus.h"

#include "account/profile/PlayersOwn.h"
#include "framework/core/text/QelExtensionMethod.h"
#include "realtime/frame/PacketMessageExtension.h"
#include "realtime/ports/ContributionPort.h"

#include <algorithm>

namespace game
{
using namespace PacketMessageExtension;
using Damage = WSShoutUpdateUserStatus::Damage;

namespace
{
// A missing list gives no ids. Repeated ids are kept, in the order of the message.
std::vector<std::string> ReadIds(const MsgMap& payload, std::string_view key)
{
    std::vector<std::string> ids;
    if (const MsgList* values = GetArray(payload, key))
        std::ranges::transform(*values, std::back_inserter(ids), &MsgValue::Text);
    return ids;
}

// What the player's talent and boost add to the damage that he deals, in milliseconds.
int64_t OwnBonus()
{
    // The cast cuts off fractions of a millisecond: 1.5 seconds become 1500.
    const auto milliseconds = [](float seconds) { return static_cast<int64_t>(seconds * 1000); };
    const ContributionPort& port = ContributionPort::Current();
    const ContributionPort::Talent talent = port.AdditionalContributePoint();
    // The two parts are independent. A talent of level 1 worth 1.5 seconds and an enabled boost of
    // 0.5 give 2000; at level 0 the boost alone counts, which gives 500.
    return (talent.level >= 1 ? milliseconds(talent.value) : 0) +
           (port.IsRoyalBoostEnable() ? milliseconds(port.BoostValue()) : 0);
}

// From [who, {attacker: damage}]. None if it is anything else.
std::optional<Damage> ReadDamage(const MsgValue& said)
{
    const MsgList* pair = said.AsList();
    // The size is checked before the second element is read, and this also makes front() below
    // valid.
    const MsgMap* attackers = pair && pair->size() >= 2 ? (*pair)[1].AsMap() : nullptr;
    if (!attackers)
        return std::nullopt;

    Damage damage;
    damage.UserId = pair->front().Text();
    for (const auto& [attacker, value] : *attackers)
    {
        const int64_t dealt = QelExtensionMethod::LongValue(value.Text());
        const int64_t bonus = attacker == PlayersOwnId() ? OwnBonus() : 0;
        // Capping the damage before adding keeps the sum from overflowing, provided that the bonus
        // isn't negative. With a bonus of 2000, a damage of INT64_MAX is first cut by 2000 and
        // ends at INT64_MAX again.
        damage.AddDealingData(attacker, std::min(dealt, INT64_MAX - bonus) + bonus);
    }
    return damage;
}
}

std::optional<WSShoutUpdateUserStatus> WSShoutUpdateUserStatus::Create(const MsgMap& payload)
{
    if (GetString(payload, "m_type") != TYPE_NAME)
        return std::nullopt;

    WSShoutUpdateUserStatus status;
    status.SetTm(GetLong(payload, "tm")).SetBonusTime(GetLong(payload, "bonus_time"));
    status.bonus_target = ReadIds(payload, "bonus_target");
    status.finish_target = ReadIds(payload, "finish_target");
    const MsgList* damages = GetArray(payload, "damages");
    if (!damages)
        return status;
    for (const MsgValue& said : *damages)
    {
        // An entry of the wrong shape discards the whole message, unlike one without a victim or
        // attackers, which is merely left out.
        std::optional<Damage> damage = ReadDamage(said);
        if (!damage)
            return std::nullopt;
        if (!damage->IsNull())
            status.AddDamage(std::move(*damage));
    }
    return status;
}

WSShoutUpdateUserStatus& WSShoutUpdateUserStatus::AddBonusTarget(std::string userId)
{
    bonus_target.push_back(std::move(userId));
    return *this;
}

WSShoutUpdateUserStatus& WSShoutUpdateUserStatus::AddFinishTarget(std::string userId)
{
    finish_target.push_back(std::move(userId));
    return *this;
}

WSShoutUpdateUserStatus& WSShoutUpdateUserStatus::AddDamage(Damage damage)
{
    damages.push_back(std::move(damage));
    return *this;
}

Damage& Damage::AddDealingData(const std::string& attacker, int64_t damage)
{
    // Looked up first because a second value for the same attacker must not replace the one
    // already held.
    if (!DealingData.Contains(attacker))
        DealingData.Set(attacker, damage);
    return *this;
}

bool Damage::IsNull() const
{
    return QelExtensionMethod::IsNullOrEmpty(UserId) || DealingData.IsEmpty();
}
}
