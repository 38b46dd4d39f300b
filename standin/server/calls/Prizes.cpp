#include "standin/server/calls/Prizes.h"

#include "server/records/mail/EMessageType.h"
#include "standin/server/calls/Call.h"

namespace standin
{
namespace
{
std::vector<Prizes::Missed>& Families()
{
    static std::vector<Prizes::Missed> families;
    return families;
}
}

Prizes::Prizes(Missed missed)
{
    Families().push_back(missed);
}

void Prizes::SendMissed(Call& call)
{
    for (const Missed missed : Families())
        if (std::string goods = missed(call); !goods.empty())
            call.Me().Receive(
                {.kind = game::EEventMessageType::PRIZES, .sent = call.now.time, .goods = std::move(goods)});
}
}
