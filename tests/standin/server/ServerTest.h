/*
 * Gives a test a GameServer in a folder below home and a guest who talks to it through a Caller.
 * Requests go through phone, while Books and Change reach the same player's data directly, under
 * the id that signing in gave the phone.
 */
#pragma once

#include "platform/time/PhoneTime.h"
#include "standin/server/GameServer.h"
#include "standin/server/books/Refusal.h"
#include "standin/server/books/Tables.h"
#include "tests/platform/FreshStart.h"
#include "tests/standin/server/Caller.h"

#include <gmock/gmock.h>

// A server on the test's clock, and a guest who has just signed in.
class ServerTest : public FreshStart
{
protected:
    using JsonNode = platform::JsonNode;
    using Player = standin::Player;
    using Refusal = standin::Refusal;

    static constexpr double MINUTE = 60;
    static constexpr double DAY = 24 * 60 * MINUTE;

    ServerTest()
    {
        platform::Log::SetConsole(platform::LogType::WARNING); // Each refusal is logged.
        Pass(0);
        phone.SignIn("QEL_GUEST", "guest");
    }

    void Pass(double seconds)
    {
        // The clock moves first, or the server would be told the old time.
        clock->Advance(seconds);
        server.SetTime(platform::PhoneTime::Now().Utc());
    }
    Player Books() const { return server.Books(std::stoll(phone.userId)); }
    void Change(const standin::GameServer::Change& change)
    {
        server.ChangeBooks(std::stoll(phone.userId), change);
    }
    static int ErrorOf(const JsonNode& data) { return data.IsObject() ? data["error"]["code"].Int() : -1; }

    // The phone is built from the server's address, so the server has to be declared before it and
    // is destroyed after it.
    standin::GameServer server{home + "/server"};
    Caller phone{server.Url()};
    const standin::Tables tables;
};
