/*
 * Runs the app's samples in a world of their own and gathers what they log, failing for a sample
 * that logs anything but information and warnings.
 */
#include "app/Samples.h"
#include "platform/device/Log.h"
#include "platform/scene/World.h"
#include "server/statics/PackagedStatics.h"

#include <gmock/gmock.h>

using namespace game;
using platform::Log;
using platform::LogLine;
using platform::LogType;

// Each sample plays by itself for a while, in both languages, without an error.
TEST(SamplesTest, PlayWithoutErrors)
{
    for (const auto& [name, sample] : Sample::All())
    {
        for (const ELocaleCode language : {ELocaleCode::ko, ELocaleCode::en})
        {
            std::vector<std::string> errors;
            // Listens before the world and the texts are made, so that errors while loading count
            // too. The listener writes to errors, so it has to be stopped before that list goes
            // out of scope.
            const int listening = Log::Listen(
                [&](const LogLine& line)
                {
                    if (line.type != LogType::INFO && line.type != LogType::WARNING)
                        errors.emplace_back(line.message);
                });
            platform::World world;
            PackagedStatics::Load(language);
            sample->show();
            for (int frame = 0; frame < 1000; ++frame)
                world.Step();
            Log::StopListening(listening);
            EXPECT_THAT(errors, testing::IsEmpty()) << name;
        }
    }
}
