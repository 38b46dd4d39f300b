/*
 * Runs the game's own client code, from its Server calls through HttpClient to ServerModel,
 * against the server that ServerTest provides. The constructor switches the network layer to
 * development and sends its placeholder addresses to that server before the game's singletons are
 * set up. Init and Send then play frames after their call, because answers are taken in while
 * frames run.
 */
#pragma once

#include "framework/ui/popups/PopupManager.h"
#include "platform/net/HttpClient.h"
#include "platform/net/Url.h"
#include "server/api/ApiSpec.h"
#include "server/api/Server.h"
#include "server/api/transport/ServerRequestManager.h"
#include "server/model/ServerModel.h"
#include "server/statics/PackagedStatics.h"
#include "tests/standin/server/ServerTest.h"

#include <thread>

// The game's own transport and model against the server, at the addresses that the game knows.
class GameTest : public ServerTest
{
protected:
    GameTest()
    {
        platform::NetRules::SetDevelopment(true);
        platform::NetRules::SendPlaceholdersTo(server.Url());
        platform::HttpClient::TimeOutByFrames();
        game::PackagedStatics::Load();
        game::PopupManager::Instance().Initialize();
        game::ApiSpec::SetServerUrl(game::EDeploy::DEV, game::EMarket::google, game::EBuildGroup::KR);
        game::ServerRequestManager::Instance().Init(game::EDeploy::DEV, game::EOSKey::a, "phone");
    }
    ~GameTest() override
    {
        // NetRules holds these settings statically, so they would outlast the fixture and reach
        // the next test.
        platform::NetRules::SendPlaceholdersTo("");
        platform::NetRules::SetDevelopment(false);
    }

    // Time stands still while the server answers.
    void Play(double seconds)
    {
        // A part of a frame counts as a whole one: 0.1 seconds give 6 frames, 0.01 seconds give 1.
        for (int frame = 0; frame < seconds * 60; ++frame)
        {
            for (; server.IsAnswering(); Frames(1, 0))
                std::this_thread::yield();
            Pass(1.0 / 60);
            world->Step(1.0 / 60);
        }
    }
    void Init(const JsonNode& versions = JsonNode::Object())
    {
        calls.QelServer::init({}, versions, "1.0.0", phone.pid, {}, {}, {}, {}, {}, "a", "phone", {}, {}, {},
                              {}, {}, true, {}, true, {});
        Play(0.1);
    }
    platform::HttpAnswer Send(platform::HttpRequest request)
    {
        const platform::HttpCall call = platform::HttpClient::Send(std::move(request));
        Play(0.1);
        return call.Answer();
    }

    game::Server& calls = game::Server::Instance();
    game::ServerModel& model = game::ServerModel::Instance();
};
