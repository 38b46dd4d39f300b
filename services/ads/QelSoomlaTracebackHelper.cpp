/*
 * Starts the impression tracker and holds the callers that wait for its answer, on one shared
 * instance. The outcome goes to those who wait, and after a success later calls just change the
 * user. The data that the game adds is fetched through the same instance.
 */
#include "services/ads/QelSoomlaTracebackHelper.h"

#include "platform/scene/Global.h"

namespace game::QELYAD::Ads
{
QelSoomlaTracebackHelper& QelSoomlaTracebackHelper::Instance()
{
    static platform::Global<QelSoomlaTracebackHelper> instance;
    return *instance;
}

void QelSoomlaTracebackHelper::Initialize(const std::string& appKey, const std::string& userId, bool isTest,
                                          const ImpressionKitPort::Finished& callback)
{
    if (Instance()._initialized)
    {
        ChangeUserId(userId);
        if (callback)
            callback(true);
        return;
    }
    // Queued before the start, since a kit may answer within Start, as the port's default does.
    if (callback)
        Instance()._callbacks.push_back(callback);
    ImpressionKitPort::Current().Start(
        appKey, {userId, isTest, [](bool success) { Instance().onInitFinished(success); }});
}

void QelSoomlaTracebackHelper::onInitFinished(bool success)
{
    _initialized = success;
    ImpressionKitPort::Current().SetCustomData(
        [](const std::string& adNetwork, int adType, const platform::JsonNode& extra)
        { return Instance()._qelSoomlaAdsCustomData.getImpressionCustomData(adNetwork, adType, extra); });
    // The list is emptied first, so a callback that calls Initialize again doesn't change the one
    // being walked.
    for (const auto& callback : std::exchange(_callbacks, {}))
        callback(success);
}

void QelSoomlaTracebackHelper::SetRegisteredTime(const std::string& userId, const std::string& timeStamp)
{
    // User 42 with time 1700 becomes 42_1700.
    if (Instance()._initialized)
        ImpressionKitPort::Current().AddExtraUserId(userId + "_" + timeStamp);
}

void QelSoomlaTracebackHelper::ChangeUserId(const std::string& userId)
{
    if (Instance()._initialized)
        ImpressionKitPort::Current().ChangeUserId(userId);
}

void QelSoomlaTracebackHelper::SetImpressionCustomDataEvent(ImpressionKitPort::CustomData provider)
{
    _qelSoomlaAdsCustomData.SetImpressionCustomDataEvent(std::move(provider));
}
}
