#pragma once

#include "tests/kills/Moment.h"
#include "tests/kills/Report.h"
#include "tests/kills/Tally.h"
#include "tests/platform/ChildProcess.h"

#include <filesystem>
#include <map>
#include <set>

namespace kills
{
// He has a phone on which the real program runs, and remembers all that its screen has confirmed.
class Owner
{
public:
    Owner(std::filesystem::path home, Tally& tally); // empties the folder

    // Starts the program and kills it at that moment. Throws, with all that the program has written, if it
    // ends or hangs before, logs an error, or shows anything else than he remembers.
    // Gives the step in which the kill has fallen.
    std::string PlayUntil(const Moment& moment);

private:
    void Await(const ChildProcess& program, const Moment& moment);
    bool HearsBy(const ChildProcess& program, ChildProcess::Clock::time_point end);
    void Hear(const std::string& line);
    void Remember(const Report& report);
    [[noreturn]] void Fail(const std::string& why) const;

    const std::filesystem::path _home;
    Tally& _tally;
    std::map<std::string, std::set<int64_t>> _possible; // by topic: the confirmed value, and one under way
    std::string _step;
    int _saves = 0;
    std::string _transcript;
};
}
