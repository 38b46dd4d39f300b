#pragma once

#include "platform/data/Format.h"

#include <string>
#include <string_view>

// A text file for testers beside the player's data, a line for each message. Any thread may write.
namespace game::QELFileLog
{
std::string GetLogFilePath(std::string_view name);
std::string FilePath(); // The file is named after the product.

// Empties the file, and heads it with the product's name and the time.
void Initialize();

void Write(std::string_view kind, std::string_view message);

// Without arguments the format is the message as it stands, braces and all.
template <class... Arguments>
    requires(sizeof...(Arguments) > 0)
void Write(std::string_view kind, std::string_view format, const Arguments&... arguments)
{
    Write(kind, platform::Format(format, arguments...));
}

void Log(std::string_view format, const auto&... arguments)
{
    Write("Log", format, arguments...);
}

void Warning(std::string_view format, const auto&... arguments)
{
    Write("Warning", format, arguments...);
}

void Error(std::string_view format, const auto&... arguments)
{
    Write("Error", format, arguments...);
}
}
