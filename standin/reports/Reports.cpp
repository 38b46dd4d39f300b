/*
 * Stands in for three kits by writing what they are told into journals named "analytics",
 * "attribution" and "crashes". UseReports hands the kits to their ports, and from then on each
 * event passes through Write, which turns its fields into one JSON object.
 */
#include "standin/reports/Reports.h"

#include "analytics/ports/AttributionKitPort.h"
#include "analytics/ports/CrashKitPort.h"
#include "platform/time/MainThread.h"
#include "standin/reports/Journal.h"

namespace standin
{
namespace
{
using game::EventFields;

void Write(const std::string& journal, std::string_view event, const EventFields& fields)
{
    platform::JsonNode object = platform::JsonNode::Object();
    for (const auto& [name, value] : fields)
        object.Set(name, value);
    // A journal holds only its name, so making one for each event costs little and leaves no file
    // open.
    Journal(journal).Add(event, std::move(object));
}

struct EventKit final : game::EventKitPort
{
    void LogEvent(std::string_view name, const EventFields& parameters) override
    {
        Write("analytics", name, parameters);
    }
};

struct AttributionKit final : game::AttributionKitPort
{
    // The start is kept as an ordinary event, so it stands in the same journal ahead of what is
    // tracked later.
    void Start(const Setup& setup) override { TrackEvent("start", {{"app_id", setup.appId}}); }
    void TrackEvent(std::string_view name, const EventFields& fields) override
    {
        Write("attribution", name, fields);
    }
    // A phone whose owner allows no tracking answers so.
    void RequestAdvertisingId(const std::function<void(const AdvertisingId&)>& answer) override
    {
        // The callback is copied into the task, since the reference may be gone by the time it
        // runs.
        platform::MainThread::Post([answer] { answer({"00000000-0000-0000-0000-000000000000", false, ""}); });
    }
};

struct CrashKit final : game::CrashKitPort
{
    void RecordCustomException(std::string_view name, std::string_view message,
                               std::string_view stackTrace) override
    {
        Write("crashes", name, {{"message", std::string(message)}, {"trace", std::string(stackTrace)}});
    }
};
}

void UseReports()
{
    // The ports share ownership of the kits, so nothing here has to keep them alive.
    game::EventKitPort::Use(std::make_shared<EventKit>());
    game::AttributionKitPort::Use(std::make_shared<AttributionKit>());
    game::CrashKitPort::Use(std::make_shared<CrashKit>());
}
}
