#pragma once

#include "platform/net/LocalServer.h"
#include "platform/net/Url.h"
#include "platform/scene/World.h"
#include "tests/platform/StepUntil.h"

#include <gtest/gtest.h>

// A world and a server on this machine, which development builds may call in the clear.
class NetTest : public testing::Test
{
protected:
    NetTest() { platform::NetRules::SetDevelopment(true); }
    ~NetTest() override { platform::NetRules::SetDevelopment(false); }

    // Frames run until the condition holds.
    template <class Condition>
    bool RunUntil(Condition condition)
    {
        return StepUntil(condition, [this] { world.Step(); });
    }

    platform::World world;
    platform::LocalServer server;
};
