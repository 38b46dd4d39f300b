#include "shell/features/RetryPause.h"

#include "server/api/Server.h"
#include "server/api/calls/Unseen.h"
#include "tests/platform/FreshStart.h"
#include "tests/server/FakeGameServer.h"

namespace game
{
namespace
{
class RetryPauseTest : public FreshStart
{
protected:
    void Ask()
    {
        std::optional<bool> answer;
        Server::Instance().todo(request::Unseen([&](bool success) { answer = success; }));
        while (!answer)
            Frames(1);
        pause.OnAnswer(*answer);
    }
    int SecondsToWait()
    {
        int seconds = 0;
        for (; !pause.IsOver(); ++seconds)
            Frames(60);
        return seconds;
    }

    FakeGameServer server;
    RetryPause pause;
};

TEST_F(RetryPauseTest, OnlyASilentOrAnUnwillingServerIsAskedEverMoreSeldom)
{
    using platform::HttpAnswer;
    const auto lose = [](HttpAnswer& answer, bool isSilent)
    {
        answer = HttpAnswer();
        answer.error = "lost";
        answer.timedOut = isSilent;
    };
    const auto breakOff = [lose](HttpAnswer& answer) { lose(answer, false); };
    const auto keepSilent = [lose](HttpAnswer& answer) { lose(answer, true); };
    const auto refuse = [](HttpAnswer& answer)
    { answer.body = "{data: " + FakeGameServer::Failure(1) + "}"; };
    const std::pair<std::function<void(HttpAnswer&)>, int> EVENINGS[] = {
        {breakOff, 5}, {breakOff, 5}, {keepSilent, 60},        {keepSilent, 120}, {refuse, 240},
        {breakOff, 5}, {refuse, 60},  {[](HttpAnswer&) {}, 5}, {keepSilent, 60}};
    EXPECT_TRUE(pause.IsOver());
    for (const auto& [disturbance, seconds] : EVENINGS)
    {
        server.disturb = disturbance;
        Ask();
        EXPECT_NEAR(SecondsToWait(), seconds, 1);
    }
}
}
}
