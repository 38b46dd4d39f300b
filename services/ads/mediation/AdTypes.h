#pragma once

#include "platform/data/NamedEnum.h"

#include <functional>

namespace game::QELYAD::Ads
{
NAMED_ENUM(EMoPubAdType, int, UNKNOWN, REWARDED_VIDEO, INTERSTITIAL_AD);

// How a request to show an ad has ended.
NAMED_ENUM(EResult, int, UNKNOWN = 0, SHOWN_SUCCESS = 1, SHOWN_FAILED = -1, ALREADY_RUNNING = -2,
           NO_FILLED = -3, CUSTOME_CONDITION_FALSE = -4, NO_INITIALIZED_SDK = -5, WRONG_AD_TYPE = -6,
           WRONG_PLACEMENT_ID = -7);
using Completion = std::function<void(EResult)>; // May be none.

// The steps of an ad that the server hears of.
enum class ELogState
{
    UNKNOWN,
    REWARDED_VIDEO_EXPOSED,
    REWARDED_VIDEO_PLAYED,
    REWARDED_VIDEO_CLOSED,
    REWARDED_VIDEO_REWARDED,
    REWARDED_VIDEO_FAILED,
    REWARDED_VIDEO_FAILED_TO_PLAY,
    REWARDED_VIDEO_FILL_REQUEST,
    INTERSTITIAL_AD_EXPOSED,
    INTERSTITIAL_AD_PLAYED,
    INTERSTITIAL_AD_SHOWN,
    INTERSTITIAL_AD_DISMISSED,
    INTERSTITIAL_AD_FAILED,
    INTERSTITIAL_AD_FILL_REQUEST,
};
}
