/*
 * Offers calls to start attribution, report events and ask for the advertising id; their bodies
 * here are empty, so they do nothing until overridden.
 */
#pragma once

#include "analytics/ports/EventKitPort.h"

#include <functional>

namespace game
{
// The device's kit that tells where players come from.
class AttributionKitPort : public platform::Port<AttributionKitPort>
{
public:
    struct Setup
    {
        std::string developerKey;
        bool isDebug = false;
        std::string appId;
    };
    struct AdvertisingId
    {
        std::string id;
        bool isTrackingEnabled = false;
        std::string error;
    };

    virtual void Start(const Setup& setup) {}
    virtual void TrackEvent(std::string_view name, const EventFields& fields) {}
    // The id arrives through the callback, which this body never calls.
    virtual void RequestAdvertisingId(const std::function<void(const AdvertisingId&)>& answer) {}
};
}
