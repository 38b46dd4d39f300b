#pragma once

#include <cstdint>
#include <cstdio>
#include <optional>
#include <sstream>
#include <string>

#include <unistd.h>

namespace kills
{
// A line that the stowaway writes to the program's output, for whoever has started it.
struct Report
{
    static constexpr const char* SENDER = "stowaway";

    enum Kind : char
    {
        BEGINS = '>',   // a step of the journey
        SAVES = '.',    // some thread of the program flushes a file
        FINDS = '?',    // what the screen shows of a topic after the start
        INTENDS = '~',  // he is about to give a topic this value
        CONFIRMS = '!', // the screen has shown that it has
    };

    Kind kind;
    std::string topic{};
    int64_t value = 0;

    // From any thread. It is not buffered, so it outlasts a kill.
    void Send() const { dprintf(STDOUT_FILENO, "%s %c %jd %s\n", SENDER, kind, value, topic.c_str()); }

    // None for any other line of the program.
    static std::optional<Report> Read(const std::string& line)
    {
        std::istringstream words(line);
        std::string sender;
        char kind = 0;
        Report report{};
        if (!(words >> sender >> kind >> report.value) || sender != SENDER)
            return std::nullopt;
        report.kind = static_cast<Kind>(kind);
        std::getline(words >> std::ws, report.topic);
        return report;
    }
};
}
