#pragma once

#include "ApiTest.h"

#include "framework/ui/popups/PopupManager.h"
#include "platform/net/LocalServer.h"
#include "platform/net/Url.h"
#include "server/api/transport/HttpServerLine.h"
#include "server/model/ServerModel.h"
#include "tests/platform/StepUntil.h"

#include <deque>
#include <mutex>

// The transport, a scripted server on this machine, and real HTTP between them.
class HttpApiTest : public ApiTest
{
protected:
    using Response = platform::LocalServer::Response;

    // Writes down what leaves, and may cut the time that it has.
    struct Line : game::HttpServerLine
    {
        std::vector<platform::HttpRequest> sent;
        int hurry = 1;

        void Send(platform::HttpRequest request, Answered answered) override
        {
            sent.push_back(request);
            request.timeout /= hurry;
            HttpServerLine::Send(std::move(request), std::move(answered));
        }
    };

    HttpApiTest()
    {
        platform::NetRules::SetDevelopment(true);
        _http.Route("/", [this](const platform::LocalServer::Request& request) { return Serve(request); });
        game::ServerLine::Use(line);
        game::ApiSpec::Instance().UseServerUrl(_http.Url());
        popups.Initialize();
        Init();
    }
    ~HttpApiTest() override { platform::NetRules::SetDevelopment(false); }

    void Init(game::EDeploy deploy = game::EDeploy::DEV) { transport.Init(deploy, game::EOSKey::a, "d1"); }

    static Response Data(const std::string& data = "{}")
    {
        Response response(R"({"data": )" + data + "}");
        response.headers.Add("Content-Type", "application/json");
        return response;
    }
    static Response Late(Response response, int milliseconds)
    {
        response.delay = std::chrono::milliseconds(milliseconds);
        return response;
    }
    // The answers to the next requests; all after them succeed.
    void Script(std::initializer_list<Response> responses)
    {
        const std::lock_guard lock(_lock);
        _script.insert(_script.end(), responses);
    }
    // All that the server has read.
    std::vector<std::string> Received()
    {
        const std::lock_guard lock(_lock);
        return _received;
    }
    std::vector<int> TimeOuts() const
    {
        std::vector<int> seconds;
        for (const platform::HttpRequest& request : line->sent)
            seconds.push_back(static_cast<int>(request.timeout / std::chrono::seconds(1)));
        return seconds;
    }

    // The game's time stands still meanwhile, so that only Frames ends a retry's delay.
    void RunUntil(const std::function<bool()>& condition)
    {
        if (!StepUntil(condition, [this] { Frames(1, 0); }))
            throw std::runtime_error("What the test waits for has not happened");
    }
    void RunUntilIdle()
    {
        RunUntil([this] { return !transport.IsWaitingForServerResponse(); });
    }
    void RunUntilError()
    {
        model.SetError(std::nullopt);
        RunUntil([this] { return model.error().has_value(); });
    }

    const std::shared_ptr<Line> line = std::make_shared<Line>();
    game::ServerModel& model = game::ServerModel::Instance();
    game::PopupManager& popups = game::PopupManager::Instance();

private:
    Response Serve(const platform::LocalServer::Request& request)
    {
        const std::lock_guard lock(_lock);
        _received.push_back(Call::Of(request.path, request.body).ToText());
        if (_script.empty())
            return Data();
        const Response response = std::move(_script.front());
        _script.pop_front();
        return response;
    }

    std::mutex _lock;
    std::deque<Response> _script;
    std::vector<std::string> _received;
    platform::LocalServer _http; // Its thread ends before what it uses.
};
