/*
 * Links the push service with what the app stores about it. Initialize registers the listeners,
 * and a token that arrives goes into Preferences, where GetFcmToken reads it. CheckFirebase has to
 * end well before SubscribeAllUser or UnsubscribeAllUser do anything, because both look at the
 * firebaseStatus it leaves. The player's choice is kept apart from that status, under names that
 * UserConfig provides.
 */
#include "native/push/MorvelantFcmExtension.h"

#include "framework/core/files/UserConfig.h"
#include "framework/core/settings/QelBuildSettings.h"
#include "native/DevicePlatform.h"
#include "native/bridge/NativeLog.h"
#include "native/push/PushServicePort.h"
#include "platform/data/Format.h"
#include "platform/data/Preferences.h"
#include "platform/data/Text.h"
#include "platform/device/Log.h"
#include "platform/scene/Global.h"
#include "platform/time/MainThread.h"

#include <algorithm>

namespace game
{
using platform::Format;
using platform::Log;
using platform::Preferences;

namespace
{
void OnTokenReceived(const std::string& token)
{
    // The log gets a placeholder, not the token.
    Log::Info(Format("QelFcmInit::OnTokenReceived()->token:{0}", NativeLog::HIDDEN));
    // Stored, so that GetFcmToken can return it in later runs before the service reports one
    // again.
    Preferences::Current().Set(MorvelantFcmExtension::PRF_TOKEN_KEY, token);
}

void OnMessageReceived(const std::string& sender)
{
    Log::Info("QelFcmInit::OnReceived a new message from: " + sender);
}

void OnChecked(EPushDependencies dependencies, const std::function<void(EFirebaseAvaiable)>& doneCallback)
{
    Log::Info(Format("QelFcmInit::Prepare()->dependencyStatus:{0}", dependencies));
    // Missing and Outdated both end as NOT_AVAIABLE; only the log tells them apart.
    const bool canRun = dependencies == EPushDependencies::Available;
    if (!canRun)
        Log::Error(Format("QelFcmInit::Prepare()->The push service can't run: {0}", dependencies));
    const auto status = canRun ? EFirebaseAvaiable::AVAIABLE : EFirebaseAvaiable::NOT_AVAIABLE;
    // Set before the callback runs, so that the callback can call SubscribeAllUser at once.
    MorvelantFcmExtension::Instance().firebaseStatus = status;
    if (doneCallback)
        doneCallback(status);
}
}

MorvelantFcmExtension& MorvelantFcmExtension::Instance()
{
    static platform::Global<MorvelantFcmExtension> instance;
    return *instance;
}

std::string MorvelantFcmExtension::TOPIC_ALL()
{
    const EPlatformType kind = DevicePlatform();
    if (kind != EPlatformType::Android && kind != EPlatformType::iOS)
    {
        Log::Error(Format("MorvelantFcmExtension::TOPIC_ALL()-> platform {0} is not support.", kind));
        return {};
    }
    // Each system and each deployment has a topic of its own, so a message to one of them doesn't
    // reach the others. The sender must use the same lower-case names.
    const char* prefix = kind == EPlatformType::Android ? "all_aos_" : "all_ios_";
    return prefix + platform::ToLower(platform::EnumName(QelBuildSettings::Deploy()));
}

void MorvelantFcmExtension::Initialize()
{
    PushServicePort::Current().Listen({.onToken = OnTokenReceived, .onMessage = OnMessageReceived});
}

void MorvelantFcmExtension::CheckFirebase(std::function<void(EFirebaseAvaiable)> doneCallback)
{
    // The check may end on another thread after this method has returned. So the callback is
    // captured by copy, and OnChecked is posted to the main thread, where firebaseStatus is then
    // written.
    PushServicePort::Current().CheckAndFixDependencies(
        [=](EPushDependencies found)
        { platform::MainThread::Post([=] { OnChecked(found, doneCallback); }); });
}

void MorvelantFcmExtension::SubscribeAllUser()
{
    Log::Info(Format("QelFcmInit::SubscribeAllUser(1)->SubscribedStatus:{0}", SubscribedStatus()));
    // A player who has never chosen has the status NONE and is subscribed like one who agreed.
    // Before the check has ended, firebaseStatus is NONE as well, and nothing happens.
    if (firebaseStatus != EFirebaseAvaiable::AVAIABLE || SubscribedStatus() == ESubscribed::UNSUBSCRIBED)
        return;
    const std::string topic = TOPIC_ALL();
    Log::Info("QelFcmInit::SubscribeAllUser()->TOPIC:" + topic);
    PushServicePort::Current().Subscribe(topic);
}

void MorvelantFcmExtension::UnsubscribeAllUser()
{
    // Leaves the stored choice alone, so a later SubscribeAllUser can join the topic again.
    if (firebaseStatus == EFirebaseAvaiable::AVAIABLE)
        PushServicePort::Current().Unsubscribe(TOPIC_ALL());
}

std::string MorvelantFcmExtension::GetFcmToken() const
{
    Log::Info("[Morvelant] GetFcmToken");
    return Preferences::Current().Text(PRF_TOKEN_KEY);
}

MorvelantFcmExtension::ESubscribed MorvelantFcmExtension::SubscribedStatus() const
{
    const Preferences& preferences = Preferences::Current();
    // The choice may be stored under one of several names. The first one that exists wins, so
    // their order matters.
    const std::vector<std::string> names = UserConfig::Instance().NamesOf(PRF_SUBSCRIBED_KEY);
    const auto name = std::ranges::find_if(names, [&](const auto& each) { return preferences.Has(each); });
    return name == names.end() ? ESubscribed::NONE : static_cast<ESubscribed>(preferences.Int(*name));
}

void MorvelantFcmExtension::SetSubscribedStatus(ESubscribed value)
{
    if (value == ESubscribed::UNSUBSCRIBED)
    {
        const std::string topic = TOPIC_ALL();
        Log::Info("QelFcmInit::UnsubscribeAllAos()->TOPIC:" + topic);
        PushServicePort::Current().Unsubscribe(topic);
    }
    // Goes under the first name, which SubscribedStatus tries first, so it outweighs a value under
    // a later name. The number itself is stored, so the values of ESubscribed must keep theirs.
    Preferences::Current().Set(UserConfig::Instance().NamesOf(PRF_SUBSCRIBED_KEY).front(),
                               static_cast<int>(value));
}
}
