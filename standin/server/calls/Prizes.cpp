#include "standin/server/calls/Prizes.h"

#include "server/records/mail/EMessageType.h"
#include "standin/server/calls/Call.h"

namespace standin
{
namespace
{
std::vector<Prizes::Missed>& PrizeKinds()
{
    static std::vector<Prizes::Missed> kinds;
    return kinds;
}
}

Prizes::Prizes(Missed missed)
{
    PrizeKinds().push_back(missed);
}

void Prizes::SendMissed(Call& call)
{
    for (const Missed missed : PrizeKinds())
        if (std::string goods = missed(call); !goods.empty())
            call.Me().Receive(
                {.kind = game::EEventMessageType::PRIZES, .sent = call.now.time, .goods = std::move(goods)});
}
}
