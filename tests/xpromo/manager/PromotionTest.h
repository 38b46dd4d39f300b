#pragma once

#include "server/api/wire/RequestForm.h"
#include "tests/assets/web/WebTest.h"
#include "xpromo/manager/Manager.h"

#include <gmock/gmock.h>

#include <mutex>

// App 1, version 1.2.3, for a player of 20 in Korea who has paid, and a promotion server that knows what the
// test tells it. Its clock begins at noon of 2026-01-01.
class PromotionTest : public WebTest
{
protected:
    using JsonNode = platform::JsonNode;
    using Manager = game::CrossPromotion::Manager;
    using Response = Server::Response;
    using Texts = std::vector<std::string>;

    PromotionTest()
    {
        platform::Log::SetConsole(platform::LogType::WARNING); // Each set-up has a line.
        platform::NetRules::SendPlaceholdersTo(server.Url());
        server.Route("/xpromo2entry/", [promotions = _server](const Server::Request& request)
                     { return promotions->Answer(request); });
        SetTable("system", "{key: enable_get_all_user_promo_v2, value: 1}");
    }
    ~PromotionTest() override { platform::NetRules::SendPlaceholdersTo(""); }

    static Manager& Promotions() { return Manager::Instance(); }

    void SetTable(const std::string& name, const std::string& rows)
    {
        const std::lock_guard lock(_server->mutex);
        _server->data.Set(
            name, JsonNode::Object().Set("version", 7).Set("data", JsonNode::ParseRelaxed("[" + rows + "]")));
    }
    // The promotions are open to everybody, unless they say something else.
    void SetPromotions(const Texts& rows)
    {
        std::string all;
        for (const std::string& row : rows)
            all += "{enabled: 1, src_app_id: 1, started: '2025-12-01', ended: '2026-02-01', google_chk: 1, "
                   "dest_google_chk: 1, " +
                   row + "},";
        std::ranges::replace(all, '\'', '"');
        SetTable("xpromo", all);
    }
    // The player's part in them: "1:2" is complete, "1:1" runs. Each has the id "u" and that of its
    // promotion.
    void SetProgress(const Texts& promotions, const std::string& more = "")
    {
        JsonNode set = JsonNode::Object();
        for (const std::string& promotion : promotions)
        {
            const std::string xpromo = promotion.substr(0, promotion.find(':'));
            const std::string status = promotion.substr(promotion.find(':') + 1);
            set.Set("u" + xpromo, JsonNode::ParseRelaxed("{id: u" + xpromo + ", promo_id: " + xpromo +
                                                         ", status: " + status + ", " + more + "}"));
        }
        const std::lock_guard lock(_server->mutex);
        _server->data.Set("xpromo_set", JsonNode::Object().Set("user_promo_set", std::move(set)));
    }
    // The responses take the place of the next answers, one after the other.
    void AnswerNext(std::deque<Response> responses)
    {
        const std::lock_guard lock(_server->mutex);
        _server->next = std::move(responses);
    }

    static Manager::Settings Player(const std::string& platformId = "p1")
    {
        return {.platformId = platformId,
                .appId = 1,
                .clientVersion = "1.2.3",
                .deviceId = "phone",
                .language = "ko"};
    }
    // Whether the promotions are ready after it.
    bool Load(const Manager::Settings& settings = Player())
    {
        std::optional<bool> isDone;
        Promotions().Init([&](bool result) { isDone = result; }, settings);
        Promotions().SetAge(20);
        Promotions().SetCountryCode("KR");
        Promotions().SetTiers("PU");
        return RunUntil([&] { return isDone.has_value(); }) && *isDone;
    }
    // The result of a request.
    template <class Call>
    bool Ask(Call ask)
    {
        std::optional<bool> result;
        ask([&](bool success) { result = success; });
        EXPECT_TRUE(RunUntil([&] { return result.has_value(); }));
        return result.value_or(false);
    }
    // What has been called since the last time, without what is the same in all calls.
    Texts TakeCalls()
    {
        // The end of one call begins the next.
        EXPECT_TRUE(RunUntil([] { return platform::HttpClient::CountUnderWay() == 0; }));
        const std::lock_guard lock(_server->mutex);
        return std::exchange(_server->calls, {});
    }

private:
    // The web server outlives this class's members, and may still be asked then: it holds a share of its own.
    struct PromotionServer
    {
        Response Answer(const Server::Request& request)
        {
            const std::lock_guard lock(mutex);
            const auto form = game::RequestForm::Open(platform::DecodeForm(request.body));
            std::string call = request.path.substr(request.path.find('/', 1) + 1);
            for (const auto& [name, value] : form.value().parameters)
                if (name != "app_id" && name != "c_v" && name != "platform_id")
                    call += " " + name + "=" + value;
            calls.push_back(call);

            Response response(JsonNode::Object().Set("data", data).ToText());
            if (!next.empty())
            {
                response = next.front();
                next.pop_front();
            }
            response.headers.Add("Content-Type", "application/json");
            return response;
        }

        std::mutex mutex;
        JsonNode data = JsonNode::Object();
        std::deque<Response> next;
        Texts calls;
    };
    const std::shared_ptr<PromotionServer> _server = std::make_shared<PromotionServer>();
};
