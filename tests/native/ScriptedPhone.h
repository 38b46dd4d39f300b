/*
 * Stands in for the phone's side of the native bridge. Initialize makes the handler ask
 * PluginClass for a plugin; that hands over the receiver, and from then on requests collect in one
 * list while Say plays the phone's answers.
 */
#pragma once

#include "native/MorvelantNativeExtension.h"
#include "native/bridge/NativePluginPort.h"
#include "platform/data/Format.h"
#include "tests/platform/FreshStart.h"

#include <gmock/gmock.h>

namespace game
{
// A test on a phone whose plugin writes down its requests and says only what the test makes it say.
class ScriptedPhone : public FreshStart
{
protected:
    ScriptedPhone() { NativePluginPort::Use(std::make_shared<PluginClass>(*this)); }

    static MorvelantNativeExtension& Phone() { return MorvelantNativeExtension::Instance(); }

    // Answers the INITIALIZE request itself and then empties the list, so a test counts only its
    // own requests. The data becomes the device data.
    void Open(std::string_view deviceData = "{}", EPlatformType platform = EPlatformType::Android)
    {
        Phone().Initialize({}, "Main", platform);
        Say("INITIALIZE", deviceData);
        requests.clear();
    }
    // Needs a receiver, which is there only once createInstance has run. The data goes in unquoted
    // and has to be JSON itself.
    void Say(std::string_view action, std::string_view data, int code = 0)
    {
        receiver(platform::Format(R"({{"action":"{0}","error_code":{1},"error_msg":"empty","data":{2} }})",
                                  action, code, data));
    }

    std::vector<std::string> requests;
    NativePluginPort::Receiver receiver;

private:
    struct Plugin final : AndroidPlugin
    {
        explicit Plugin(ScriptedPhone& owner) : test(owner) {}
        void sendMessageToNative(const std::string& json) override { test.requests.push_back(json); }
        ScriptedPhone& test;
    };
    struct PluginClass final : NativePluginPort
    {
        explicit PluginClass(ScriptedPhone& owner) : test(owner) {}
        std::unique_ptr<AndroidPlugin> createInstance(Receiver given) override
        {
            test.receiver = std::move(given);
            return std::make_unique<Plugin>(test);
        }
        std::string getNetworkStatus() const override { return "MOBILE"; }
        ScriptedPhone& test;
    };
};
}
