#pragma once

#include "platform/time/Timers.h"
#include "server/api/ApiSpec.h"
#include "server/api/Batch.h"
#include "server/api/calls/EServerMethod.h"
#include "server/api/transport/ServerLine.h"
#include "server/api/transport/ServerRequestManager.h"
#include "server/api/wire/CallPath.h"
#include "server/api/wire/RequestForm.h"

namespace game
{
// A game server without sockets, for as long as it lives; it needs a world. It reads each request as a
// real one would, writes it down, and answers in the next frame, or later.
//
//     FakeGameServer server;
//     server.answer = [](const FakeGameServer::Call&) { return FakeGameServer::Failure(404); };
//     ...
//     EXPECT_EQ(server.calls.at(0).ToText(), "stage/fail stage_id=20 attr_set=");
class FakeGameServer final : ServerLine
{
public:
    struct Call
    {
        EServerMethod method;
        platform::HttpForm parameters;

        // Empty if it has none of that name.
        std::string operator[](std::string_view name) const
        {
            const std::string* text = platform::FindField(parameters, name);
            return text ? *text : "";
        }
        // The calls that a batch carries.
        std::vector<Call> Entries() const
        {
            using platform::JsonNode;
            const JsonNode list = JsonNode::Parse((*this)["batch_list"], JsonNode::EmptyTexts::KEEP);
            std::vector<Call> entries;
            for (const JsonNode& entry : list.Items())
                entries.push_back(Of(entry));
            return entries;
        }
        // "stage/info user_id=7", "batch [stage/info user_id=7] [todo user_id=7]"
        std::string ToText() const
        {
            std::string text = ServerCall::Of(method).Path();
            if (method == EServerMethod::BATCH)
            {
                for (const Call& entry : Entries())
                    text += " [" + entry.ToText() + "]";
                return text;
            }
            for (const auto& [name, value] : parameters)
                text += " " + name + "=" + value;
            return text;
        }

        // Both throw for what a server would refuse.
        static Call Of(std::string_view path, std::string_view body)
        {
            return {CallPath::Parse(path).value().method,
                    RequestForm::Open(platform::DecodeForm(body)).value().parameters};
        }
        static Call Of(const platform::JsonNode& batchEntry)
        {
            const Batch batch = Batch::FromJson(batchEntry);
            return {CallPath::Parse(batch.api).value().method, batch.argDic};
        }
    };

    std::vector<Call> calls;
    // Gives the "data" of the answer as JSON text.
    std::function<std::string(const Call&)> answer = [](const Call&) { return "{}"; };
    float seconds = 0; // How long it thinks.
    // What a bad connection does to it on its way.
    std::function<void(platform::HttpAnswer&)> disturb = [](platform::HttpAnswer&) {};

    // Readies the transport, as start-up does.
    FakeGameServer()
    {
        ServerLine::Use({static_cast<ServerLine*>(this), [](ServerLine*) {}});
        ApiSpec::Instance().UseServerUrl("/");
        ServerRequestManager::Instance().Init(EDeploy::DEV, EOSKey::a, "device");
    }
    ~FakeGameServer() override
    {
        Cancel();
        ServerLine::Use(nullptr);
    }

    static std::string Failure(int code, const std::string& message = "")
    {
        return R"({"error": {"code": )" + std::to_string(code) + R"(, "msg": ")" + message + R"("}})";
    }

private:
    void Send(platform::HttpRequest request, Answered answered) override
    {
        calls.push_back(Call::Of(request.url, request.body));
        platform::HttpAnswer sent;
        sent.outcome = platform::HttpOutcome::ANSWER;
        sent.headers.Add("Content-Type", "application/json");
        sent.body = R"({"data": )" + answer(calls.back()) + "}";
        disturb(sent);
        const auto link = std::make_shared<platform::Subscription::Link>();
        _answering = platform::Subscription(link);
        platform::Timers::After(seconds, link, [sent, answered = std::move(answered)] { answered(sent); });
    }
    void Cancel() override { _answering.End(); }

    platform::Subscription _answering;
};
}
