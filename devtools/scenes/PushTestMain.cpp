#include "devtools/scenes/PushTestMain.h"

#include "devtools/apitest/ApiTestEditor.h"
#include "native/MorvelantNativeExtension.h"
#include "native/NativeSettings.h"
#include "native/push/PushServicePort.h"
#include "platform/data/Format.h"
#include "platform/device/Log.h"

namespace game::TestScene
{
using Morvelant::ApiTestEditor;
using platform::Log;

namespace
{
constexpr const char* TOPIC = "dog";

void InitQelCommon()
{
    Log::Info("TestPlugins::InitQelCommon()->begin");
    MorvelantNativeExtension::Instance().Initialize(
        [](bool success) { Log::Info(platform::Format("Main::InitQelCommon()->success:{0}", success)); },
        NativeSettings::Instance().mainActivity, EPlatformType::Android);
    Log::Info("TestPlugins::InitQelCommon()->end");
}

void InitFcm()
{
    Log::Info("InitFcm");
    PushServicePort::Current().Listen(
        {.onToken = [](const std::string& token)
         { Log::Info("QelFcmInit::OnTokenReceived()->token:" + token); },
         .onMessage = [](const std::string& sender)
         { Log::Info("QelFcmInit::OnReceived a new message from: " + sender); }});
}

void Subscribe()
{
    Log::Info("SubscribeFcm");
    PushServicePort::Current().Subscribe(TOPIC);
}

void Unsubscribe()
{
    Log::Info("UnsubscribeFcm");
    PushServicePort::Current().Unsubscribe(TOPIC);
}

void TellMissingKit()
{
    Log::Info("The app has no kit for this network.");
}
}

void Main::OnFirstFrame()
{
    ApiTestEditor::Begin("FCM")
        .SetDataAction("InitQelCommon", InitQelCommon)
        .SetDataAction("InitFcm", InitFcm)
        .SetDataAction("Subscribe", Subscribe)
        .SetDataAction("Unsubscribe", Unsubscribe)
        .End();
    ApiTestEditor::Begin("Facebook")
        .SetDataAction("Init", TellMissingKit)
        .SetDataAction("Login", TellMissingKit)
        .SetDataAction("GetFriends", TellMissingKit)
        .End();
    ApiTestEditor::UpdateUI();
}
}
