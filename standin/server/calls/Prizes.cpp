#include "standin/server/calls/Prizes.h"

#include "framework/ui/rewards/RewardData.h"
#include "server/records/mail/EMessageType.h"
#include "standin/server/calls/Records.h"

using game::RewardData;

namespace standin
{
namespace
{
std::vector<Prizes::Missed>& PrizeKinds()
{
    static std::vector<Prizes::Missed> kinds;
    return kinds;
}

// Each thing once, for the mail lists them: "1:0:20,1:0:50" becomes "1:0:70".
std::string Together(const std::string& goods)
{
    std::vector<RewardData> sums;
    for (const RewardData& one : RewardData::ParseItemIDs(goods, true))
    {
        const auto isSame = [&](const RewardData& other)
        { return other.reward_type == one.reward_type && other.reward_sub == one.reward_sub; };
        if (const auto sum = std::ranges::find_if(sums, isSame); sum != sums.end())
            sum->reward_count += one.reward_count;
        else
            sums.push_back(one);
    }
    return ListOf(std::views::transform(sums, &RewardData::GetRewardString));
}
}

Prizes::Prizes(Missed missed)
{
    PrizeKinds().push_back(missed);
}

void Prizes::SendMissed(Call& call)
{
    for (const Missed missed : PrizeKinds())
        if (const std::string goods = missed(call); !goods.empty())
            call.Me().Receive(
                {.kind = game::EEventMessageType::PRIZES, .sent = call.now.time, .goods = Together(goods)});
}
}
