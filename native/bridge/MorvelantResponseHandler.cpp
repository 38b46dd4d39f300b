#include "native/bridge/MorvelantResponseHandler.h"

#include "native/IMorvelantNativeExtension.h"
#include "native/bridge/MorvelantPluginAndroid.h"
#include "native/bridge/MorvelantPluginForEditor.h"
#include "native/bridge/NamedSingleton.h"
#include "native/bridge/NativeLog.h"
#include "platform/data/Format.h"
#include "platform/scene/Guard.h"
#include "platform/time/Time.h"

#include <limits>

namespace game
{
using platform::Log;
using QelNativeExtention::IMorvelantNativeExtension;

namespace
{
void Verbose(std::string_view function, std::string_view message)
{
    NativeLog::Verbose(function, message, "ResponseHandler");
}
}

MorvelantResponseHandler& MorvelantResponseHandler::Instance()
{
    return NamedSingleton<MorvelantResponseHandler>();
}

bool MorvelantResponseHandler::InitPlugin(EPlatformType platform)
{
    if (_plugin)
        return true;
    if (platform == EPlatformType::Editor)
        _plugin = std::make_unique<MorvelantPluginForEditor>();
    else if (platform == EPlatformType::Android)
        _plugin = std::make_unique<MorvelantPluginAndroid>();
    else
        Log::Error("[MorvelantResponseHandler.InitPlugin] Invalid platform.");
    return _plugin != nullptr;
}

std::string MorvelantResponseHandler::GetNetworkStatus() const
{
    return _plugin ? _plugin->GetNetworkStatus() : platform::NetworkState::NOT_CONNECTED;
}

bool MorvelantResponseHandler::CanSend(std::string_view busyError)
{
    GiveUpSilentRequest();
    if (!_plugin)
        Log::Error("[MorvelantResponseHandler.SendRequest] MorvelantResponseHandler is not initialized.");
    else if (_pending)
        Log::Error(busyError);
    return _plugin && !_pending;
}

void MorvelantResponseHandler::GiveUpSilentRequest()
{
    if (!_pending || platform::Time::UnscaledNow() < _pendingUntil)
        return;
    Log::Error("[MorvelantResponseHandler] The phone hasn't answered " + _pendingAction);
    _givenUp.insert(_pendingAction);
    const auto silent = std::exchange(_pending, nullptr);
    platform::Guarded(*this, "GiveUpSilentRequest", [&] { silent->Invoke(); });
}

bool MorvelantResponseHandler::BelongsToGivenUp(const std::string& json)
{
    const auto answer = ReadNativeResult<QelNativeResult_Base>(json);
    return answer && answer->action != _pendingAction && _givenUp.erase(answer->action) > 0;
}

void MorvelantResponseHandler::SendRequest(const IQelNativeCall& call,
                                           const std::function<void(bool)>& doneCallback)
{
    Verbose("SendRequest", "Begin. action: " + call.GetAction());
    const bool isAccepted =
        CanSend("[MorvelantResponseHandler.SendRequest] Already request action. Please try after responsed.");
    if (isAccepted)
    {
        _plugin->request(call);
        Verbose("SendRequest", "End. action: " + call.GetAction() + ", result: TRUE");
    }
    if (doneCallback)
        doneCallback(isAccepted);
}

bool MorvelantResponseHandler::Await(const IQelNativeCall& call, const std::type_info& answer,
                                     std::unique_ptr<IResponseHandle> handle)
{
    const std::string function = "SendRequest<" + ShortClassName(answer) + ">";
    Verbose(function, "Begin. action: " + call.GetAction());
    if (!CanSend("[MorvelantResponseHanler.SendRequest] Already request action. Please try after responsed."))
        return false;
    _pending = std::move(handle);
    _pendingFunction = function;
    _pendingAction = call.GetAction();
    _pendingUntil = platform::Time::UnscaledNow() + IMorvelantNativeExtension::PATIENCE;
    _plugin->request(call);
    return true;
}

void MorvelantResponseHandler::AddListener(EQelNativeAction action, ResponseDelegate listener)
{
    _listeners[std::string(platform::EnumName(action))] = std::move(listener);
}

void MorvelantResponseHandler::RemoveListener(EQelNativeAction action)
{
    _listeners.erase(std::string(platform::EnumName(action)));
}

void MorvelantResponseHandler::OnResponseCallback(const std::string& json)
{
    if (_pending && !BelongsToGivenUp(json))
        TakeAwaited(json);
    else
        TellListener(json);
}

void MorvelantResponseHandler::TakeAwaited(const std::string& json)
{
    if (const QelNativeResult_Base* result = _pending->Parse(json))
    {
        if (result->HasError())
            Log::Error(platform::Format(
                "[MorvelantResponseHandler.ResponseHandle.Parse] Has Error. code: {0},  msg: {1}",
                result->ErrorCode(), result->ErrorMsg()));
        Verbose(_pendingFunction, "End. " + result->ToString());
        _lastError.Set(*result);
    }
    else
        Log::Error("[MorvelantResponseHandler.ResponseHandle.Parse] The answer is no JSON object.");

    _pendingUntil = std::numeric_limits<double>::infinity(); // Its callback may ask for more.
    // A callback that throws must not leave the channel shut.
    platform::Guarded(*this, "OnResponseCallback", [this] { _pending->Invoke(); });
    _pending->Clear();
    _pending.reset();
}

void MorvelantResponseHandler::TellListener(const std::string& json)
{
    const auto result = ReadNativeResult<QelNativeResult_Base>(json);
    const auto found = result ? _listeners.find(result->action) : _listeners.end();
    if (found == _listeners.end() || !found->second)
        return;
    const ResponseDelegate listener = found->second; // It may remove itself.
    listener(json);
}
}
