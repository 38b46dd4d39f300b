#include "server/api/QelServer.h"

#include "server/api/calls/EServerMethod.h"
#include "server/api/calls/EServerRequestParameter.h"
#include "server/api/transport/ServerRequestManager.h"

using namespace platform;

namespace game
{
namespace
{
// The arguments fill the parameters of the call's line in their order, around the player's id.
JsonNode Build(EServerMethod method, request::Callback callback, bool isBatch,
               std::initializer_list<request::Value> arguments)
{
    ServerRequestManager& transport = ServerRequestManager::Instance();
    transport.ClearParam();
    const request::Value* argument = arguments.begin();
    for (const EServerRequestParameter name : ServerCall::Of(method).parameters)
        transport.AddParam(name,
                           name == EServerRequestParameter::USER_ID ? transport.userId() : argument++->text);
    return transport.RequestAPI(std::move(callback), method, isBatch);
}
}

// request::Number(STAGE) declares the argument in a builder's head, and passes it on in its body.
#define USER
#define PARAMETER(kind, name) request::kind(name),
#define CALL(method, builder, parameters)                                                                    \
    JsonNode QelServer::builder(Callback callback, parameters request::Flag isBatch)                         \
    {                                                                                                        \
        return Build(EServerMethod::method, std::move(callback), isBatch.isSet, {parameters});               \
    }
#include "server/api/calls/Calls.def"
}
