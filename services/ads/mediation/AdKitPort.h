#pragma once

#include "platform/device/Port.h"
#include "services/ads/mediation/AdTypes.h"

#include <map>
#include <optional>
#include <string>
#include <vector>

namespace game::QELYAD::Ads
{
// The device's kit that fetches ads from the networks and shows them. Each call may throw.
// It tells what happens on the message bus: Started, Event and QELMoPubImpressionData.
class AdKitPort : public platform::Port<AdKitPort>
{
public:
    struct MediatedNetwork
    {
        std::string name;
        std::map<std::string, std::string> configuration;
    };
    struct Configuration
    {
        std::string adUnitId;
        bool logsDebug = false;
        bool allowsLegitimateInterest = false;
        std::vector<MediatedNetwork> networks;
    };

    struct Started
    {
        std::string adUnitId;
    };
    // A rewarded video is CLOSED, an interstitial DISMISSED.
    NAMED_MEMBER_ENUM(Step, int, LOADED, FAILED, EXPIRED, SHOWN, CLICKED, FAILED_TO_PLAY, RECEIVED_REWARD,
                      CLOSED, DISMISSED, LEAVING_APPLICATION);
    struct Event
    {
        EMoPubAdType type;
        Step step;
        std::string adUnitId;
        std::string detail = {}; // The error, or the reward's label and amount.
    };

    virtual void Initialize(const Configuration& configuration) {}
    virtual bool IsInitialized() const { return false; }
    virtual void LoadPlugins(EMoPubAdType type, const std::vector<std::string>& adUnitIds) {}

    // Whether the player lives where the law wants his consent; none if the kit can't tell.
    virtual std::optional<bool> IsGdprApplicable() const { return false; }
    virtual void LoadConsentDialog() {}
    virtual bool IsConsentDialogReady() const { return false; }
    virtual void ShowConsentDialog() {}

    // The networks learn nothing of the player: no keywords, no location, no id.
    virtual void Request(EMoPubAdType type, const std::string& adUnitId) {}
    virtual bool IsReady(EMoPubAdType type, const std::string& adUnitId) const { return false; }
    virtual void Show(EMoPubAdType type, const std::string& adUnitId) {}
};
}
