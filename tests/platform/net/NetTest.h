#pragma once

#include "platform/net/LocalServer.h"
#include "platform/net/Url.h"
#include "platform/scene/World.h"

#include <gtest/gtest.h>

#include <chrono>
#include <thread>

// A world and a server on this machine, which development builds may call in the clear.
class NetTest : public testing::Test
{
protected:
    NetTest() { platform::NetRules::SetDevelopment(true); }
    ~NetTest() override { platform::NetRules::SetDevelopment(false); }

    // Frames run until the condition holds; fails after ten seconds.
    template <class Condition>
    bool RunUntil(Condition condition)
    {
        const auto end = std::chrono::steady_clock::now() + std::chrono::seconds(10);
        while (!condition())
        {
            if (std::chrono::steady_clock::now() > end)
                return false;
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
            world.Step();
        }
        return true;
    }

    platform::World world;
    platform::LocalServer server;
};
