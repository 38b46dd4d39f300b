/*
 * Runs four sample templates in two languages, each for 1000 frames in a new world, and fails with
 * the template's name if a line other than information or a warning was logged. The sample
 * resources stay in place until the last run ends.
 */
#include "platform/device/Log.h"
#include "platform/scene/World.h"
#include "platform/scene/template/Template.h"
#include "server/statics/PackagedStatics.h"
#include "tests/samples/SampleResources.h"

#include <gmock/gmock.h>

using namespace game;
using platform::Log;
using platform::LogLine;
using platform::LogType;

// Each sample plays by itself for a while, in both languages, without an error.
TEST(SamplesTest, PlayWithoutErrors)
{
    const SampleResources samples;
    for (const char* name : {"Sample/Popups", "Sample/Ranking", "Sample/Rewards", "Sample/Widgets"})
    {
        for (const ELocaleCode language : {ELocaleCode::ko, ELocaleCode::en})
        {
            std::vector<std::string> errors;
            // Listening starts before the world exists, so errors from loading count too.
            const int listening = Log::Listen(
                [&](const LogLine& line)
                {
                    if (line.type != LogType::INFO && line.type != LogType::WARNING)
                        errors.emplace_back(line.message);
                });
            platform::World world;
            PackagedStatics::Load(language);
            platform::Instantiate(name);
            for (int frame = 0; frame < 1000; ++frame)
                world.Step();
            // The listener refers to errors, so it must go before that vector does.
            Log::StopListening(listening);
            EXPECT_THAT(errors, testing::IsEmpty()) << name;
        }
    }
}
