/*
 * Plays the phone's push service from the settings and from a registration kept in a file. Each
 * change of the token or the topics goes through an edit of that registration, and the answers
 * reach the game by its callbacks.
 */
#include "standin/phone/PushService.h"

#include "platform/device/DeviceInfo.h"
#include "platform/time/MainThread.h"
#include "standin/phone/PhoneSettings.h"

namespace standin
{
void PushService::Listen(Listener listener)
{
    if (!PhoneSettings::Load().hasPushService)
        return;
    PushRegistration::Edit(
        [&](PushRegistration& device)
        {
            // Made once and then kept, so later calls hand out the same token.
            if (device.token.empty())
                device.token = "desktop:" + platform::DeviceInfo::Current().uniqueId;
            // The token is copied, as the posted task may run after `device` is gone.
            platform::MainThread::Post([listener, token = device.token] { listener.onToken(token); });
        });
}

void PushService::CheckAndFixDependencies(std::function<void(game::EPushDependencies)> done)
{
    using enum game::EPushDependencies;
    done(PhoneSettings::Load().hasPushService ? Available : Missing);
}

void PushService::Subscribe(const std::string& topic)
{
    PushRegistration::Edit(
        [&](PushRegistration& device)
        {
            // Subscribing twice keeps one entry.
            if (std::ranges::count(device.topics, topic) == 0)
                device.topics.push_back(topic);
        });
}

void PushService::Unsubscribe(const std::string& topic)
{
    PushRegistration::Edit([&](PushRegistration& device) { std::erase(device.topics, topic); });
}
}
