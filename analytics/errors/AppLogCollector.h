#pragma once

#include "analytics/errors/LogHook.h"

#include <array>
#include <set>
#include <string>

namespace game
{
// The game's own collector of logged errors. Each line of code is reported once a run: to the
// developers' chat, and in the build of the store to the error monitor.
class AppLogCollector
{
public:
    static AppLogCollector& Instance();

    // These are only kept: errors, asserts and exceptions are reported whatever they say.
    void Initialize(bool error, bool exception, bool asserts, bool warning, bool debug);
    void EnableRemoteReport(bool on) { _hook.Set(on); }

    // Reports it at once, whatever the filters say.
    static void ForceSendToSlack(std::string_view title, std::string_view content,
                                 std::string_view stackTrace);

    static bool IsIgnored(std::string_view content);
    bool RecordReport(int id) { return _reportedHashes.insert(id).second; } // True the first time.
    static std::string ParseOSVersion(std::string_view os);

    // ---- Given by the interface, not used by the game
    bool IsEnabled(platform::LogType type) const;

private:
    void OnApplicationLog(const platform::LogLine& line);
    static void SendToSlack(std::string_view title, std::string_view content, std::string_view stackTrace);
    static void SendToMonitor(const std::string& message, const std::string& subData);

    std::array<bool, 5> _logLevel{}; // Indexed by the number of the type.
    std::set<int> _reportedHashes;
    LogHook _hook{[this](const platform::LogLine& line) { OnApplicationLog(line); }};
};
}
