#pragma once

#include "services/ads/mediation/QELMoPubBase.h"

namespace game::QELYAD::Ads
{
// An ad between two screens. It pays nothing, so it ends as SHOWN_FAILED, and does so as soon as it shows.
class QELMoPubInterstitialAd final : public QELMoPubBase
{
public:
    using QELMoPubBase::QELMoPubBase;

private:
    void RequestAd() override;
    bool ShowAd() override { return ShowByKit(ELogState::INTERSTITIAL_AD_PLAYED); }
    void OnEvent(AdKitPort::Step step) override;

    using QELMoPubBase::RequestAd;
};
}
