#include "platform/data/Files.h"
#include "standin/server/GameServer.h"
#include "tests/standin/server/Caller.h"

#include <benchmark/benchmark.h>

#include <unistd.h>

#include <filesystem>

namespace standin
{
namespace
{
// Declared before the server in both benchmarks, so it is destroyed after it, and the directory
// goes last. The process id keeps runs at the same time apart.
struct Home
{
    ~Home() { platform::Files::Remove(path); }

    const std::string path =
        std::filesystem::temp_directory_path() / ("standin-bench-" + std::to_string(getpid()));
};

// The aim is 100 ms, with new books and with old ones.
void Start(benchmark::State& state)
{
    const Home home;
    for (auto _ : state)
    {
        // With 1 every round starts without books. With 0 only the first does, and the later ones
        // find what it left.
        if (state.range(0))
            platform::Files::Remove(home.path);
        const GameServer server(home.path);
    }
}
BENCHMARK(Start)->ArgName("first")->Arg(1)->Arg(0)->Unit(benchmark::kMillisecond)->UseRealTime();

// There and back, for a player who has cleared all stages. The aim is 2 ms.
void Answer(benchmark::State& state, const std::vector<Caller::Entry>& calls)
{
    const Home home;
    GameServer server(home.path);
    server.StartPlayersWith(
        [](Player& player)
        {
            player.SkipTo(61);
            // As much as fits, because the same purchase or the loss of a heart is repeated in
            // every round.
            player.coins = player.hearts = INT32_MAX;
        });
    Caller phone(server.Url());
    phone.SignIn("QEL_GUEST", "guest");
    for (auto _ : state)
        if (!phone.Batch(calls).Has("adventure_user_attr"))
            state.SkipWithError("The call was refused");
}
// The calls contain commas, at which the preprocessor splits arguments, so the macro takes any
// number and puts them back together as one list.
#define ANSWER(name, ...)                                                                                    \
    BENCHMARK_CAPTURE(Answer, name, {__VA_ARGS__})->Unit(benchmark::kMillisecond)->UseRealTime()

ANSWER(Reading, {"message/stat"});
ANSWER(Buying, {"apayment/package", {{"package_id", "301"}, {"count", "1"}}});
ANSWER(Ranking, {"ranking/get/all/user/stage/ranking"}, {"userattr"});
ANSWER(AStage, {"userattr/heart/decr", {{"count", "1"}}},
       {"stage/attr/set", {{"stage", "60"}, {"attr_set", R"({"star_cnt": "3", "score": "900"})"}}},
       {"stage/info/set", {{"stage", "61"}}}, {"logs/stats", {{"msg", "clear"}}});
}
}
