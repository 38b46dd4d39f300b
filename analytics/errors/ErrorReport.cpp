/*
 * Builds the texts of error reports as JSON and posts the monitor's form. ObjectOf makes each flat
 * object of named texts; ChatText puts a list of them under the headline, and the monitor texts
 * are one object each. Nothing is kept between calls.
 */
#include "analytics/errors/ErrorReport.h"

#include "framework/core/text/QelExtensionMethod.h"
#include "platform/data/Format.h"
#include "platform/data/JsonNode.h"
#include "platform/data/TimeSpan.h"
#include "platform/net/HttpClient.h"
#include "platform/time/Time.h"

namespace game::ErrorReport
{
using platform::JsonNode;

namespace
{
constexpr const char* USUAL_MONITOR_URL = "https://monitor.example.com/prod/reportV1";

JsonNode ObjectOf(std::initializer_list<std::pair<const char*, std::string_view>> members)
{
    JsonNode object;
    for (const auto& [name, text] : members)
        object.Set(name, text);
    return object;
}
}

std::string_view TypeName(platform::LogType type)
{
    // Listed in the order of LogType's numbers, so a new type needs its name here at the matching
    // position.
    constexpr std::string_view NAMES[] = {"Error", "Assert", "Warning", "Log", "Exception"};
    return NAMES[static_cast<int>(type)];
}

std::string RunningTime()
{
    const auto span = platform::TimeSpan::FromSeconds(platform::Time::UnscaledNow());
    // The days are passed in either case and simply not used by the shorter pattern: 3723 seconds
    // give 01:02:03, and 176523 give 2.01:02:03.
    return platform::Format(span.Days() > 0 ? "{0}.{1:00}:{2:00}:{3:00}" : "{1:00}:{2:00}:{3:00}",
                            span.Days(), span.Hours(), span.Minutes(), span.Seconds());
}

std::string ChatText(std::string_view headline, std::initializer_list<Attachment> attachments)
{
    JsonNode list = JsonNode::Array();
    for (const Attachment& one : attachments)
        list.Add(ObjectOf({{"color", one.color}, {"title", one.title}, {"text", one.text}}));
    JsonNode report = ObjectOf({{"text", headline}});
    // ObjectOf takes texts only, so the list is set separately.
    report.Set("attachments", std::move(list));
    return report.ToText();
}

std::string MonitorMessage(std::string_view content, std::string_view stackTrace)
{
    return ObjectOf({{"content", content}, {"stack_trace", stackTrace}}).ToText();
}

std::string MonitorSubData(platform::LogType type)
{
    return ObjectOf({{"type", TypeName(type)}}).ToText();
}

void PostToMonitor(const std::string& url, const platform::HttpForm& form)
{
    const bool isUsual = QelExtensionMethod::IsNullOrEmpty(url);
    platform::HttpClient::Send(platform::HttpRequest::Post(isUsual ? USUAL_MONITOR_URL : url, form));
}
}
