#include "native/actions/NativeAction.h"

#include "native/QelNativeNotSupportException.h"

namespace game
{
NativeAction::NativeAction(const char* function, const std::string& details) : _function(function)
{
    Log(details.empty() ? "Begin" : "Begin. " + details);
}

const NativeAction& NativeAction::Require(bool isOffered, std::string_view only) const
{
    if (!isOffered)
        throw QelNativeNotSupportException(platform::Format("{0}. function: \"{1}\"", only, _function));
    return *this;
}

void NativeAction::Send(const IQelNativeCall& call, Done callback) const
{
    MorvelantResponseHandler::Instance().SendRequest(call,
                                                     [&](bool isAccepted) { End(callback, isAccepted); });
}

void NativeAction::End(const Done& callback, bool success, const std::string& details) const
{
    Log(std::string("End. result: ") + (success ? "TRUE" : "FALSE") +
        (details.empty() ? "" : ", " + details));
    if (callback)
        callback(success);
}
}
