/*
 * Passes the game's JSON requests to PhoneActions and sends the answers back through the receiver.
 * sendMessageToNative tries Do at once; what Do declines is counted as open and answered from a
 * call posted to the main thread. A timer looks for news every second and sends it through the
 * same receiver.
 */
#include "standin/phone/PhonePlugin.h"

#include "native/messages/QelNativeResults.h"
#include "platform/device/NetworkState.h"
#include "platform/time/MainThread.h"
#include "platform/time/Timers.h"
#include "standin/phone/PhoneActions.h"
#include "standin/phone/PhoneSettings.h"

namespace standin
{
using namespace game;
using platform::JsonNode;

namespace
{
constexpr float NEWS_INTERVAL = 1;
constexpr int FAILED = 1;

std::string AnswerText(EQelNativeAction action, JsonNode data, int code = 0, const char* message = "empty")
{
    JsonNode answer;
    answer.Set("action", platform::EnumName(action));
    answer.Set("error", code != 0);
    answer.Set("error_code", code);
    answer.Set("error_msg", message);
    answer.Set("data", std::move(data));
    return answer.ToText();
}

// Whatever goes wrong becomes an answer with error_code 1 and an empty data object, so the waiting
// game still gets a reply.
std::string AnswerTo(EQelNativeAction action, const JsonNode& request)
{
    try
    {
        return AnswerText(action, PhoneActions::Answer(action, request));
    }
    catch (const std::exception& error)
    {
        return AnswerText(action, JsonNode::Object(), FAILED, error.what());
    }
}
}

PhonePlugin::PhonePlugin(NativePluginPort::Receiver receiver)
    : _receiver(std::move(receiver)), _toldNetwork(platform::NetworkState::Current().Status())
{
    platform::Timers::Every(NEWS_INTERVAL, _alive, [this] { LookForNews(); });
}

PhonePlugin::~PhonePlugin()
{
    // The timer and the posted answers hold a bare `this`. Ending the link tells them that it is
    // gone.
    _alive->ended = true;
}

void PhonePlugin::sendMessageToNative(const std::string& json)
{
    const JsonNode request = JsonNode::Parse(json);
    const auto action =
        platform::EnumValue<EQelNativeAction>(request["action"].Text()).value_or(EQelNativeAction::UNKNOWN);
    try
    {
        // This can't wait: reminders are set as the game ends, and then no frame follows.
        if (PhoneActions::Do(action, request))
            return;
    }
    catch (const platform::FileError& error)
    {
        return platform::Log::Error(error.what());
    }
    ++_openRequests;
    // The call keeps its own copy of the link, so it can check that the plugin still lives before
    // it touches `this`.
    platform::MainThread::Post(
        [=, this, alive = _alive]
        {
            if (alive->IsOpen())
                Answer(action, request);
        });
}

void PhonePlugin::Answer(EQelNativeAction action, const JsonNode& request)
{
    // Counted down before the receiver runs, as that may send the next request from within the
    // call.
    --_openRequests;
    if (action == EQelNativeAction::INITIALIZE)
        _isDownloadTold = false;
    _receiver(AnswerTo(action, request));
}

// Tells one piece of news at a time: who hears it may make a request.
void PhonePlugin::LookForNews()
{
    if (_openRequests > 0)
        return;
    // A changed network goes first and leaves the download flag alone, so that news waits for a
    // later look. The flag is set whatever the update's state, so the state is checked once after
    // each INITIALIZE.
    if (const std::string network = platform::NetworkState::Current().Status(); network != _toldNetwork)
    {
        _toldNetwork = network;
        _receiver(
            AnswerText(EQelNativeAction::ON_CHANGED_NETWORK_STATUS, ToNode(NativeData::Network{network})));
    }
    else if (!std::exchange(_isDownloadTold, true) &&
             PhoneSettings::Load().update == EInAppUpdate::Downloaded)
        _receiver(
            AnswerText(EQelNativeAction::IN_APP_UPDATE_DOWNLOAD, ToNode(NativeData::UpdateDownload{true})));
}
}
