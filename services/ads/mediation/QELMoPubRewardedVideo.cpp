/*
 * Keeps a video in stock and notes whether the one shown has earned its reward, which decides the
 * result when the scheduled end comes.
 */
#include "services/ads/mediation/QELMoPubRewardedVideo.h"

namespace game::QELYAD::Ads
{
void QELMoPubRewardedVideo::RequestAd()
{
    if (IsAdLoaded())
        return Log("[RequestAd] ad is already loaded.");
    RequestFromKit(ELogState::REWARDED_VIDEO_FILL_REQUEST);
}

void QELMoPubRewardedVideo::OnEvent(AdKitPort::Step step)
{
    using enum AdKitPort::Step;
    switch (step)
    {
    case FAILED:
        SendAdLogToServer(ELogState::REWARDED_VIDEO_FAILED);
        RequestAd(false, A_MOMENT);
        break;
    case EXPIRED:
        _adRewarded = false;
        RequestAd(true, A_MOMENT);
        break;
    case FAILED_TO_PLAY:
        SendAdLogToServer(ELogState::REWARDED_VIDEO_FAILED_TO_PLAY);
        _adRewarded = false;
        EndAfter(A_MOMENT);
        break;
    case RECEIVED_REWARD:
        SendAdLogToServer(ELogState::REWARDED_VIDEO_REWARDED);
        _adRewarded = true;
        break;
    case CLOSED:
        SendAdLogToServer(ELogState::REWARDED_VIDEO_CLOSED);
        // The reward may arrive after the closing. The end waits LATE_REWARD_SECONDS, so that a
        // RECEIVED_REWARD within that time still makes the result SHOWN_SUCCESS.
        EndAfter(LATE_REWARD_SECONDS);
        break;
    default:
        break;
    }
}
}
