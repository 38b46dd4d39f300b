#pragma once

#include "platform/data/Files.h"
#include "platform/data/Paths.h"
#include "platform/device/Log.h"
#include "platform/scene/Global.h"
#include "platform/scene/World.h"
#include "platform/time/Clock.h"
#include "platform/time/Random.h"

#include <gtest/gtest.h>

// A test that starts from nothing, as the program does on a new phone: no files, no globals, an
// empty world, the same random numbers, and a clock that moves only with the frames.
class FreshStart : public testing::Test
{
protected:
    FreshStart()
    {
        platform::Globals::EndAll(); // Tests that ran without a world may have left some.
        platform::Files::Remove(home);
        platform::Paths::SetHome(home);
        platform::Random::Seed(1);
        Start();
    }
    ~FreshStart() override
    {
        world.reset();
        platform::Log::StopListening(_listener);
        platform::Ports::Reset();
        platform::Paths::SetHome("");
    }

    // The program ends and starts again: only its files stay.
    void Restart()
    {
        world.reset();
        Start();
    }

    void Frames(int count, double seconds = 1.0 / 60)
    {
        for (int i = 0; i < count; ++i)
        {
            clock->Advance(seconds);
            world->Step(seconds);
        }
    }

    const std::string home = testing::TempDir() + "home";
    const std::shared_ptr<platform::ManualClock> clock = std::make_shared<platform::ManualClock>();
    std::optional<platform::World> world;
    std::vector<std::string> errors; // The log's errors, exceptions included.

private:
    void Start()
    {
        platform::Clock::Use(clock);
        world.emplace();
    }

    const int _listener = platform::Log::Listen(
        [this](const platform::LogLine& line)
        {
            if (line.type != platform::LogType::INFO && line.type != platform::LogType::WARNING)
                errors.emplace_back(line.message);
        });
};
