/*
 * Checks GetData and GetTexture against the local server. Both return a task whose result is empty
 * on failure, so a test awaits it and looks for a value.
 */
#include "assets/web/WebRequestHelper.h"

#include "tests/assets/web/WebTest.h"

using namespace game::WebRequestHelper;
using namespace platform;

namespace
{
using WebRequestTest = WebTest;
constexpr int PATIENT = 30'000;

// An empty body is still an answer with a value. A status of 500, a path without a route and a
// malformed address give none.
TEST_F(WebRequestTest, GivesTheBodyOrNone)
{
    server.Route("/empty", [](const Server::Request&) { return ""; });
    server.Route("/broken", [](const Server::Request&) { return Server::Response(500, "Sorry"); });

    EXPECT_EQ(Await(GetData(server.Url("/text"), PATIENT)).value().text, "Hello");
    EXPECT_EQ(Await(GetData(server.Url("/empty"), PATIENT)).value().text, "");
    for (const std::string& url : {server.Url("/broken"), server.Url("/nowhere"), std::string("no address")})
        EXPECT_FALSE(Await(GetData(url, PATIENT))) << url;
}

TEST_F(WebRequestTest, TheTimeOutCountsWaitsNotTime)
{
    server.Route("/never",
                 [](const Server::Request&)
                 {
                     Server::Response response;
                     response.delay = std::chrono::minutes(1);
                     return response;
                 });
    // The numbers fit a count of 33 per wait that ends the request once it exceeds the timeout: 32
    // ends after one wait, 33 needs a second, and 30,000 / 33 = 909.09 gives 910. A negative
    // timeout ends it before the first wait.
    for (const auto& [timeout, expectedWaits] : {std::pair{-1, 0}, {0, 1}, {32, 1}, {33, 2}, {30'000, 910}})
    {
        auto request = GetData(server.Url("/never"), timeout);
        int waits = 0;
        // The cap lies above 910, so a request that never ends fails the comparison instead of
        // hanging the test.
        for (; !request.IsDone() && waits < 1000; ++waits)
            Frames(1, 5);
        EXPECT_EQ(waits, expectedWaits) << timeout;
        EXPECT_FALSE(Await(std::move(request)));
    }
}

TEST_F(WebRequestTest, ATextureComesOnlyOfAPictureAndOfNoPrivateFile)
{
    const auto picture = Await(GetTexture(PictureUrl(7), PATIENT)).value();
    EXPECT_EQ(picture.Texture.Size(), Vec2(7, 4));
    EXPECT_FALSE(Await(GetTexture(server.Url("/text"), PATIENT)));
    // The picture is the one accepted above; 9 << 20 spaces after it make the difference.
    server.Route("/huge", [&](const Server::Request&) { return picture.text + std::string(9 << 20, ' '); });
    EXPECT_FALSE(Await(GetTexture(server.Url("/huge"), PATIENT)));

    Files::Write(home + "/private.jpg", picture.text);
    // This path begins with the resources directory and then climbs out of it, so comparing
    // beginnings would not be enough to refuse it.
    const std::string climbing = Paths::Resources() + "/../../../../../../../.." + home + "/private.jpg";
    EXPECT_FALSE(Await(GetTexture(Url::OfFile(home + "/private.jpg"), PATIENT)));
    EXPECT_FALSE(Await(GetTexture("file://" + climbing, PATIENT)));
}
}
