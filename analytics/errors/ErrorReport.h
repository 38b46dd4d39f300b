#pragma once

#include "platform/device/Log.h"
#include "platform/net/HttpForm.h"

#include <initializer_list>
#include <string>

// The pieces of which both collectors make their reports.
namespace game::ErrorReport
{
struct Attachment
{
    std::string_view color;
    std::string_view title;
    std::string_view text;
};

std::string_view TypeName(platform::LogType type);
std::string RunningTime(); // "01:02:03", "2.01:02:03"

// ---- JSON texts
std::string ChatText(std::string_view headline, std::initializer_list<Attachment> attachments);
std::string MonitorMessage(std::string_view content, std::string_view stackTrace);
std::string MonitorSubData(platform::LogType type);

// Posts to the usual monitor where `url` is empty. The answer is not read.
void PostToMonitor(const std::string& url, const platform::HttpForm& form);
}
