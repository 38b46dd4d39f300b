/*
 * Stands in for both event kits while a test runs: the constructor plugs the object into the two
 * ports, the code under test logs through them, and the test reads the lines back. One list serves
 * both kits, so the order of events between them can be checked too.
 */
#pragma once

#include "analytics/ports/AttributionKitPort.h"
#include "native/push/MorvelantFcmExtension.h"

namespace game
{
// Both kits for events, ready, for as long as it lives. It writes each event down as "name a=1 b=2".
class HeardEvents final : EventKitPort, AttributionKitPort
{
public:
    std::vector<std::string> lines;

    HeardEvents()
    {
        // The empty deleters keep the ports from deleting an object they do not own. In return the
        // destructor must unplug it, or the ports would keep dangling pointers.
        EventKitPort::Use({static_cast<EventKitPort*>(this), [](EventKitPort*) {}});
        AttributionKitPort::Use({static_cast<AttributionKitPort*>(this), [](AttributionKitPort*) {}});
        SetReady(true);
    }
    ~HeardEvents() override
    {
        EventKitPort::Use(nullptr);
        AttributionKitPort::Use(nullptr);
    }

    static void SetReady(bool isReady)
    {
        MorvelantFcmExtension::Instance().firebaseStatus =
            isReady ? EFirebaseAvaiable::AVAIABLE : EFirebaseAvaiable::NONE;
    }
    std::vector<std::string> Names() const
    {
        std::vector<std::string> names;
        names.reserve(lines.size());
        // An event without fields has no space in its line: find gives npos, and substr then takes
        // the whole line.
        for (const std::string& line : lines)
            names.push_back(line.substr(0, line.find(' ')));
        return names;
    }

private:
    void LogEvent(std::string_view name, const EventFields& fields) override
    {
        std::string& line = lines.emplace_back(name);
        for (const auto& [field, value] : fields)
            line.append(" ").append(field).append("=").append(value);
    }
    void TrackEvent(std::string_view name, const EventFields& fields) override { LogEvent(name, fields); }
    void RequestAdvertisingId(const std::function<void(const AdvertisingId&)>& answer) override
    {
        answer({"ad-id", true, ""});
    }
};
}
