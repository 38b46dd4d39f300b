/*
 * Times the check of one chat line against 10,000 banned words. The words are made up, written as
 * files to a temporary home and left alone during the loop, which checks the same line again and
 * again.
 */
#include "platform/data/Files.h"
#include "platform/data/Paths.h"
#include "platform/scene/World.h"
#include "platform/time/Random.h"
#include "services/words/Checker.h"
#include "tools/words/WordFiles.h"

#include <benchmark/benchmark.h>

#include <filesystem>

namespace
{
using namespace game::QelBannedWords;
using namespace platform;

// Half of Latin letters, half of Hangul syllables.
std::vector<std::string> MadeUpWords(int count)
{
    // The fixed seed gives the same words in every run, so that results can be compared.
    Generator random(1);
    std::vector<std::string> words;
    for (int i = 0; i < count; ++i)
    {
        std::u16string word(random.Range(5, 9), 0);
        // Hangul syllables stand in groups of 28 that differ only in the final consonant, so steps
        // of 28 give syllables without one. There are 19 * 21 = 399 groups.
        for (char16_t& letter : word)
            letter =
                static_cast<char16_t>(i % 2 ? u'a' + random.Range(0, 26) : u'가' + 28 * random.Range(0, 399));
        words.push_back(ToUtf8(word));
    }
    return words;
}

void ChatLineAgainstTenThousandWords(benchmark::State& state, const char* line)
{
    const std::string home = std::filesystem::temp_directory_path() / "bench_words";
    Paths::SetHome(home);
    {
        // The inner block ends the world before its files are removed and the home is changed.
        const World world;
        Checker::Instance().Init({.WordStyle = EWordStyle::GLOBAL});
        const tools::WordFiles files(MadeUpWords(10'000));
        Files::Write(Paths::PersistentData() + "/bw_w_df_gb.meta", files.meta);
        Files::Write(Paths::PersistentData() + "/bw_w_df_gb.token", files.token);
        std::string output;
        for (auto _ : state)
            benchmark::DoNotOptimize(
                Checker::Instance().CheckAndReplace(ECheckStyle::CAREFULLY, false, line, "*", output));
    }
    Files::Remove(home);
    Paths::SetHome("");
}
BENCHMARK_CAPTURE(ChatLineAgainstTenThousandWords, English,
                  "Thanks for the hearts, everybody! I finally cleared stage 120 just now.");
BENCHMARK_CAPTURE(ChatLineAgainstTenThousandWords, Korean,
                  "하트 보내 주셔서 고마워요! 드디어 120 스테이지를 깼어요. 다들 오늘도 파이팅");
}
