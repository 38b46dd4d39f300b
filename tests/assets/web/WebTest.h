/*
 * Base fixture for tests that load from the web. It routes addresses to handlers of a local
 * server, replaces the network state by one the test can switch, and lets frames run until an
 * answer has arrived.
 */
#pragma once

#include "assets/webimage/UrlImageLoader.h"
#include "platform/device/NetworkState.h"
#include "platform/draw/pictures/Image.h"
#include "platform/net/LocalServer.h"
#include "platform/net/Url.h"
#include "tests/platform/FreshStart.h"
#include "tests/platform/StepUntil.h"

#include <atomic>

// A server of pictures on this machine. /pictures/7 is a red JPEG that is 7 pixels wide, whatever
// follows the number; /slow/7 is the same after a fifth of a second; /text is no picture.
class WebTest : public FreshStart
{
protected:
    using Server = platform::LocalServer;

    WebTest()
    {
        platform::NetRules::SetDevelopment(true);
        platform::NetworkState::Use(network);
        server.Route("/pictures/", [this](const Server::Request& request) { return Serve(request, 0); });
        server.Route("/slow/", [this](const Server::Request& request) { return Serve(request, 200); });
        server.Route("/text", [](const Server::Request&) { return "Hello"; });
    }
    // The rule is global and would otherwise reach into the tests that follow.
    ~WebTest() override { platform::NetRules::SetDevelopment(false); }

    static game::UrlImageLoader& Loader() { return game::UrlImageLoader::Instance(); }
    std::string PictureUrl(int width) const { return server.Url("/pictures/" + std::to_string(width)); }
    void GoOffline() { network->status = platform::NetworkState::NOT_CONNECTED; }

    // Frames run until the condition holds.
    template <class Condition>
    [[nodiscard]] bool RunUntil(Condition condition)
    {
        return StepUntil(condition, [this] { Frames(1, 0.001); });
    }

    // A task that doesn't end becomes an exception, which fails the test instead of blocking it.
    template <class T>
    T Await(platform::Task<T> task)
    {
        if (!RunUntil([&] { return task.IsDone(); }))
            throw std::runtime_error("the task doesn't end");
        return task.Result();
    }

    const std::shared_ptr<platform::FixedNetworkState> network =
        std::make_shared<platform::FixedNetworkState>();
    // Declared before the server and therefore destroyed after it, since the server's handlers
    // count up here.
    std::atomic<int> downloads = 0;
    Server server;

private:
    Server::Response Serve(const Server::Request& request, int delayMilliseconds)
    {
        ++downloads;
        // The number starts after the last slash, and stoi stops at the first character that is no
        // digit: "/slow/12.jpg" gives 12. Without a leading number it throws.
        platform::Image image(std::stoi(request.path.substr(request.path.rfind('/') + 1)), 4);
        // A pixel takes four bytes, so steps of four touch the red channel alone. JPEG keeps no
        // alpha, which can stay 0.
        for (size_t i = 0; i < image.pixels.size(); i += 4)
            image.pixels[i] = 255;
        const std::vector<uint8_t> file = image.EncodeJpeg(95);
        Server::Response response(std::string(file.begin(), file.end()));
        response.delay = std::chrono::milliseconds(delayMilliseconds);
        return response;
    }
};
