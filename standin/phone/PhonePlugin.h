#pragma once

#include "native/bridge/NativePluginPort.h"
#include "native/messages/EQelNativeAction.h"
#include "platform/data/JsonNode.h"
#include "platform/scene/Ref.h"
#include "platform/time/Subscription.h"

namespace standin
{
// The plugin of an Android phone, played by this machine.
//
// The game takes whatever comes next for the answer that it awaits. So requests that it doesn't wait for
// get no answer, and news is held back while a request is open.
class PhonePlugin final : public game::AndroidPlugin
{
public:
    explicit PhonePlugin(game::NativePluginPort::Receiver receiver);
    ~PhonePlugin() override;

    void sendMessageToNative(const std::string& json) override;

private:
    void Answer(game::EQelNativeAction action, const platform::JsonNode& request);
    void LookForNews();

    game::NativePluginPort::Receiver _receiver;
    const platform::Subscription::LinkPtr _alive = std::make_shared<platform::Subscription::Link>();
    int _openRequests = 0;
    std::string _toldNetwork;
    bool _isDownloadTold = true; // There is nobody to tell before INITIALIZE.
};
}
