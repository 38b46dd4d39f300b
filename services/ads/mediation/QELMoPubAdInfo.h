#pragma once

#include "services/ads/mediation/AdTypes.h"

#include <string>
#include <vector>

namespace game::QELYAD::Ads
{
// The set-up of one kind of ad. The hooks take the placement, and each may be none.
struct QELMoPubAdInfo
{
    QELMoPubAdInfo() = default;
    QELMoPubAdInfo(EMoPubAdType type, std::vector<std::string> adUnitIds)
        : MopubAdType(type), AdUnitIds(std::move(adUnitIds))
    {
        std::erase(AdUnitIds, "");
    }

    std::string GetRepresentedAdUnitId() const { return AdUnitIds.empty() ? "" : AdUnitIds.front(); }

    EMoPubAdType MopubAdType = EMoPubAdType::UNKNOWN;
    std::vector<std::string> AdUnitIds;
    std::function<bool(int)> SatisfyCondition;
    std::function<void(int)> RunBeforeShown;
    std::function<void(int)> RunOnceOpened;
    std::function<void(int)> RunAfterShown;
};
}
