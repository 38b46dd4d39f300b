/*
 * Sorts the plugin's answers, which arrive as JSON text: a token goes to the waiting delegate, an
 * error to the log.
 */
#include "native/push/MorvelantFcmHandler.h"

#include "native/bridge/NamedSingleton.h"
#include "native/push/QelAndroidFcmCall.h"
#include "platform/data/Format.h"
#include "platform/device/Log.h"

namespace game
{
using platform::JsonNode;
namespace Params = QelFcmStringKeys::Params;

MorvelantFcmHandler& MorvelantFcmHandler::Instance()
{
    return NamedSingleton<MorvelantFcmHandler>();
}

void MorvelantFcmHandler::OnFcmResponseComplete(const std::string& raw)
{
    // Text that can't be parsed becomes an empty node, whose action doesn't match, so the method
    // returns below.
    const JsonNode answer = JsonNode::TryParse(raw).value_or(JsonNode());
    if (platform::EnumValue<EQelFcmAction>(answer[Params::action].Text()) != EQelFcmAction::GET_FCM_TOKEN)
        return;
    const JsonNode& result = answer[Params::result];
    // The delegate is taken out before it is called. It can therefore set a new one for another
    // request without having it wiped afterwards.
    if (const CompleteDelegate complete = std::exchange(getFcmTokenComplete, nullptr))
        complete(result[Params::statusCode].Text(), result);
}

void MorvelantFcmHandler::OnFcmResponseError(const std::string& raw)
{
    const JsonNode answer = JsonNode::TryParse(raw).value_or(JsonNode());
    const JsonNode& error = answer[Params::error];
    platform::Log::Error(platform::Format("{0} : {1} : {2}", error[Params::statusCode].Text(),
                                          error[Params::statusMessage].Text(),
                                          answer[Params::action].Text()));
}
}
