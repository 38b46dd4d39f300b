// What the game tells the server without asking anything, also before it has signed in.
#include "standin/server/calls/Handlers.h"
#include "standin/server/calls/Records.h"

using namespace platform;

namespace standin
{
namespace
{
using enum game::EServerMethod;

void Keep(Call& call)
{
    JsonNode parameters = JsonNode::Object();
    for (const auto& [name, value] : call.Asked().parameters)
        if (name != "token") // Nothing is pushed from here, and a report is no place for a key.
            parameters.Set(name, value);
    call.books.ledger.KeepReport(call.now.time, call.Asked().name, parameters.ToText());
}

const Handlers REPORTS{
    {LOGS_STATS, Keep},         {LOGS_AD, Keep},         {LOGS_NOTICE, Keep},
    {LOGS_ACTION, Keep},        {LOGS_ERROR, Keep},      {LOGS_WARNING, Keep},
    {MONITOR_REPORT, Keep},     {YAD_SESSIONTIME, Keep}, {INIT_INSTALL_REFERRER, Keep},
    {REGISTER_PUSHTOKEN, Keep},
};
}
}
