// What the framework, a floor below, reads of the player's data.
#include "framework/core/ports/PlayerPort.h"
#include "framework/core/ports/ServerClockPort.h"
#include "framework/ui/ports/GrantedRewardsPort.h"
#include "server/model/ServerModel.h"
#include "server/model/time/TimeSimulator.h"
#include "server/records/guild/FamilyInfo.h"
#include "server/records/identity/AdventureUserProfile.h"
#include "server/records/rewards/Reward.h"

namespace game
{
namespace
{
// Holds no time of its own: each call asks the model, so a restarted or corrected clock shows at
// once.
struct SimulatedClock final : ServerClockPort
{
    ServerTime Now() const override { return ServerModel::Instance().serverTime(); }
    platform::TimeSpan AheadOfUtc() const override
    {
        // A GMT of 9 gives a span of plus nine hours.
        return platform::TimeSpan::FromHours(ServerModel::Instance().timeSimulator().GMT());
    }
};

// Looks the records up anew on each call instead of keeping them, so a record that the model
// replaces is not read any more.
struct ModelPlayer final : PlayerPort
{
    // Empty while the model has no user id.
    std::string UserId() const override { return ServerModel::Instance().user_id().value_or(""); }
    std::string Nickname() const override
    {
        return ServerModel::Instance().adventure_user_profile()->nickname();
    }
    std::string ProfileName() const override
    {
        // A field apart from the nickname, though both come from the same profile record.
        return ServerModel::Instance().adventure_user_profile()->name();
    }
    std::string GuildName() const override { return ServerModel::Instance().family_info()->name(); }
};

struct RewardList final : GrantedRewardsPort
{
    std::vector<std::string> Granted() const override
    {
        std::vector<std::string> texts;
        // Rewards without item ids are skipped, so the result can be shorter than reward_list()
        // and its positions need not match.
        for (const auto& reward : ServerModel::Instance().reward_list())
        {
            if (!reward->item_ids().empty())
                texts.push_back(reward->item_ids());
        }
        return texts;
    }
};
}

ANSWERS(ServerClockPort, SimulatedClock)
ANSWERS(PlayerPort, ModelPlayer)
ANSWERS(GrantedRewardsPort, RewardList)
}
