#pragma once

#include "services/ads/mediation/QELMoPubBase.h"

namespace game::QELYAD::Ads
{
// A video that pays. Its reward may come up to a second after it was closed.
class QELMoPubRewardedVideo final : public QELMoPubBase
{
public:
    using QELMoPubBase::QELMoPubBase;

private:
    static constexpr float LATE_REWARD_SECONDS = 1;

    void RequestAd() override;
    bool ShowAd() override { return ShowByKit(ELogState::REWARDED_VIDEO_PLAYED); }
    void OnEvent(AdKitPort::Step step) override;

    using QELMoPubBase::RequestAd;
};
}
