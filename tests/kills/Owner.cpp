/*
 * Starts the program on the same folder time after time, follows its output up to the wanted
 * moment and kills it. Every line heard goes through Hear, which counts saves, follows the step
 * and hands values to Remember. What is known of the values outlives the single run, so a start is
 * checked against what earlier ones confirmed.
 */
#include "tests/kills/Owner.h"

namespace kills
{
using Clock = ChildProcess::Clock;

namespace
{
constexpr std::chrono::minutes LONGEST_SILENCE{10};
constexpr const char* WINDOW = "180x320"; // small, so that many can be drawn side by side

std::vector<std::string> Command(const std::string& home)
{
    const std::filesystem::path build = std::filesystem::read_symlink("/proc/self/exe").parent_path();
    const std::string preload = "LD_PRELOAD=" + (build / "libstowaway.so").string();
    return {"env", preload, build / "game", "--home", home, "--language", "en", "--size", WINDOW};
}

Clock::time_point After(double seconds)
{
    return Clock::now() + std::chrono::duration_cast<Clock::duration>(std::chrono::duration<double>(seconds));
}
}

Owner::Owner(std::filesystem::path home, Tally& tally) : _home(std::move(home)), _tally(tally)
{
    std::filesystem::remove_all(_home);
}

std::string Owner::PlayUntil(const Moment& moment)
{
    const ChildProcess program(Command(_home));
    _transcript += "---- starts\n";
    _step = "start";
    Await(program, moment);
    program.Kill();
    // What was written before the kill may still wait to be read. A confirmation lost here would
    // leave the next start compared with old knowledge.
    while (const std::optional<std::string> line = program.ReadLine())
        Hear(*line);
    return _step == "start" && _possible.empty() ? "first start" : _step;
}

// Waits in three stages: for the step, for the saves counted from there, and then for the seconds.
// The program goes on meanwhile, so the kill may fall in a later step than the one asked for.
void Owner::Await(const ChildProcess& program, const Moment& moment)
{
    const auto hearNext = [&]
    {
        if (!HearsBy(program, Clock::now() + LONGEST_SILENCE))
            Fail("hangs");
    };
    while (_step != moment.step)
        hearNext();
    // The count runs on through all starts, so the goal is relative: at 130 saves, 8 more means
    // 138.
    for (const int last = _saves + moment.saves; _saves < last;)
        hearNext();
    for (const Clock::time_point end = After(moment.seconds); HearsBy(program, end);)
        continue;
}

bool Owner::HearsBy(const ChildProcess& program, Clock::time_point end)
{
    if (!program.AwaitOutput(end))
        return false;
    const std::optional<std::string> line = program.ReadLine();
    if (!line)
        Fail("has ended by itself");
    Hear(*line);
    return true;
}

void Owner::Hear(const std::string& line)
{
    const std::optional<Report> report = Report::Read(line);
    if (report && report->kind == Report::SAVES)
        return void(++_saves);
    _transcript += line + '\n';
    if (report)
        Remember(*report);
    else if (line.starts_with("error: "))
        Fail("has logged an error");
}

// Keeps the values that the next start may show. With stage 7 confirmed and 8 intended, both 7 and
// 8 will do; once 8 is found or confirmed, it alone remains, and 7 would fail. The first finding
// of a topic is accepted as it is.
void Owner::Remember(const Report& report)
{
    if (report.kind == Report::BEGINS)
        return void(_step = report.topic);

    std::set<int64_t>& possible = _possible[report.topic];
    if (report.kind == Report::FINDS && !possible.empty() && !possible.contains(report.value))
        Fail("shows " + std::to_string(report.value) + " for " + report.topic +
             ", and had confirmed otherwise");
    if (report.kind == Report::CONFIRMS)
        _tally.Add("confirmed: " + report.topic);
    if (report.kind != Report::INTENDS)
        possible.clear();
    possible.insert(report.value);
}

void Owner::Fail(const std::string& why) const
{
    throw std::runtime_error("The program in " + _home.string() + " " + why + ".\n" + _transcript);
}
}
