/*
 * Asks for the next ad and schedules the end of a shown one, in answer to the kit's events.
 */
#include "services/ads/mediation/QELMoPubInterstitialAd.h"

namespace game::QELYAD::Ads
{
void QELMoPubInterstitialAd::RequestAd()
{
    RequestFromKit(ELogState::INTERSTITIAL_AD_FILL_REQUEST);
}

void QELMoPubInterstitialAd::OnEvent(AdKitPort::Step step)
{
    using enum AdKitPort::Step;
    switch (step)
    {
    case FAILED:
        SendAdLogToServer(ELogState::INTERSTITIAL_AD_FAILED);
        RequestAd(false, A_MOMENT);
        break;
    case DISMISSED:
        SendAdLogToServer(ELogState::INTERSTITIAL_AD_DISMISSED);
        RequestAd(true, A_MOMENT);
        break;
    case EXPIRED:
        RequestAd(true, A_MOMENT);
        break;
    case SHOWN:
        SendAdLogToServer(ELogState::INTERSTITIAL_AD_SHOWN);
        // The end is set here and not at DISMISSED, so the caller goes on without waiting for the
        // dismissal.
        EndAfter(A_MOMENT);
        break;
    default:
        break;
    }
}
}
