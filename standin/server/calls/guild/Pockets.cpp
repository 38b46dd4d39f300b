// Pockets of coins, which a member buys for the others.
#include "framework/ui/rewards/RewardData.h"
#include "realtime/chat/EChatMsgID.h"
#include "server/statics/shop/Pocket.h"
#include "standin/server/calls/guild/GuildRecords.h"

namespace standin
{
using game::ServerStatics::Pocket;

bool IsPocket(const Call& call, const std::string& item)
{
    return !call.tables.Find("pocket", "item_id", item).IsNone();
}

void SharePocket(Call& call, const std::string& item)
{
    const Guild guild = OwnGuild(call);
    const int64_t id = platform::ParseNumber<int64_t>(item).value_or(0);
    const auto pocket = call.tables.Get<Pocket>("pocket", id, "item_id");
    const int64_t receivers = call.Json("etc")["member_count"].Long();
    Require(receivers >= pocket.min_recipient_cnt && receivers <= pocket.max_recipient_cnt,
            "that pocket isn't for so many");
    // The giver takes none, so a share for which there is no other member would reach nobody.
    const int64_t others = std::ssize(GuildMembers(call, guild.id)) - 1;
    Require(others > 0, "nobody else is there to take it", Refusal::NOBODY_TO_SHARE_WITH);
    call.books.guilds.Say(
        {.guild = guild.id,
         .kind = game::EChatMsgID::GEN_RANDOM_POCKET_MESSAGE,
         .value = game::RewardData(game::ERewardType::ITEM, 1, pocket.item_id).GetRewardString(),
         .limit = std::min(receivers, others),
         .coins = pocket.pocket_reward_num + pocket.pocket_reward_bonus},
        call.Me());
}
}
