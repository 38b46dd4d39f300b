#pragma once

#include "services/ads/ImpressionKitPort.h"

namespace game::QELYAD::Ads
{
// What the game adds to each impression.
class QelSoomlaAdsCustomData
{
public:
    void SetImpressionCustomDataEvent(ImpressionKitPort::CustomData provider)
    {
        _provider = std::move(provider);
    }
    platform::JsonNode getImpressionCustomData(const std::string& adNetwork, int adType,
                                               const platform::JsonNode& extra) const
    {
        return _provider ? _provider(adNetwork, adType, extra) : platform::JsonNode();
    }

private:
    ImpressionKitPort::CustomData _provider;
};

// Starts the tracker of ad impressions and tells it who plays.
class QelSoomlaTracebackHelper
{
public:
    static QelSoomlaTracebackHelper& Instance();

    // Always calls back. Once the tracker runs it only changes the user, and does so at once.
    static void Initialize(const std::string& appKey, const std::string& userId, bool isTest,
                           const ImpressionKitPort::Finished& callback = {});
    // Both do nothing unless the tracker runs.
    static void SetRegisteredTime(const std::string& userId, const std::string& timeStamp);
    static void ChangeUserId(const std::string& userId);
    // The provider takes the place of the last one.
    void SetImpressionCustomDataEvent(ImpressionKitPort::CustomData provider);

private:
    void onInitFinished(bool success);

    std::vector<ImpressionKitPort::Finished> _callbacks;
    QelSoomlaAdsCustomData _qelSoomlaAdsCustomData;
    bool _initialized = false;
};
}
