#pragma once

#include "platform/data/JsonNode.h"
#include "platform/device/Port.h"

#include <functional>

namespace game::QELYAD::Ads
{
// The device's kit that watches the ads that are shown, and reports them to a service of its own.
class ImpressionKitPort : public platform::Port<ImpressionKitPort>
{
public:
    using Finished = std::function<void(bool success)>;
    // Asked at each impression; a node without a value adds nothing.
    using CustomData = std::function<platform::JsonNode(const std::string& adNetwork, int adType,
                                                        const platform::JsonNode& extra)>;
    struct Configuration
    {
        std::string userId;
        bool isTest = false;
        Finished finished; // Called once.
    };

    virtual void Start(const std::string& appKey, const Configuration& configuration)
    {
        configuration.finished(false);
    }
    virtual void ChangeUserId(const std::string& userId) {}
    virtual void AddExtraUserId(const std::string& userId) {}
    virtual void SetCustomData(const CustomData& provider) {}
};
}
