/*
 * Times the loading of the static tables from their cache file, and counts the allocations of two
 * lookups in them. For the loading, ManyStages enlarges the packaged tables, which are written to
 * a cache in a temporary home before the loop. The lookups work on the packaged tables as they
 * are.
 */
#include "bench/Allocations.h"
#include "platform/data/Files.h"
#include "platform/data/Paths.h"
#include "platform/device/Log.h"
#include "platform/scene/World.h"
#include "server/statics/PackagedStatics.h"
#include "server/statics/Statics.h"
#include "server/statics/StaticsHelper.h"
#include "server/statics/locale/LocaleUrl.h"
#include "server/statics/service/ESystem.h"
#include "server/statics/service/Systems.h"

#include <benchmark/benchmark.h>

#include <filesystem>

namespace game
{
namespace
{
using platform::JsonNode;
constexpr int STAGES = 2000;

// The packaged tables, their stages repeated under new numbers.
JsonNode ManyStages()
{
    JsonNode tables = PackagedStatics::Tables();
    for (const char* name : {"stage", "map_data"})
    {
        const JsonNode few = tables[name]["data"];
        // The few rows are used in turn: with 3 of them, stages 1, 2, 3 and 4 copy rows 1, 2, 0
        // and 1. Both tables get the same new numbers. At least one row is needed, since their
        // count is the divisor.
        JsonNode many = JsonNode::Array();
        for (int stage = 1; stage <= STAGES; ++stage)
            many.Add(JsonNode(few[stage % few.Size()]).Set("id", stage).Set("stage_id", stage));
        tables.Find(name)->Set("data", std::move(many));
    }
    return tables;
}

// The aim is 100 ms.
void LoadCachedTables(benchmark::State& state)
{
    platform::Log::SetConsole(platform::LogType::ERROR);
    const std::string home = std::filesystem::temp_directory_path() / "statics-bench";
    // Set before the cache is written, so that the benchmark works in a directory of its own,
    // which it removes at the end.
    platform::Paths::SetHome(home);
    const Bytes file = StaticsHelper::ToStream(ManyStages()).value();
    StaticsHelper::CacheFile(file);
    for (auto _ : state)
    {
        // Each round gets a fresh world, and the time includes setting it up and taking it down.
        const platform::World world;
        StaticsHelper::CacheLoad();
        if (Statics::Instance().GetStageCount() != STAGES)
            state.SkipWithError("the stages weren't loaded");
    }
    state.counters["file bytes"] = static_cast<double>(file.size());
    platform::Files::Remove(home);
}
BENCHMARK(LoadCachedTables)->Unit(benchmark::kMillisecond);

// The aim is no allocation. Both keys are too long to fit into a string without one.
void FindTextAndValue(benchmark::State& state)
{
    const platform::World world;
    PackagedStatics::Load();
    int64_t allocations = 0;
    for (auto _ : state)
    {
        // Read anew in each round, so that only the two lookups are counted.
        const int64_t before = Allocations();
        benchmark::DoNotOptimize(Statics::Instance().locale->FindText("POPUP_WEBVIEW_ERROR_MESSAGE"));
        benchmark::DoNotOptimize(ServerStatics::Systems::GetValue(ESystem::HEART_CHARGE_TIMER, 0));
        allocations += Allocations() - before;
    }
    state.counters["allocations"] = static_cast<double>(allocations);
}
BENCHMARK(FindTextAndValue);
}
}
