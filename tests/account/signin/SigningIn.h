/*
 * The common ground of the sign-in tests: a link server, a scripted host and a fixture that drives
 * the AccountManager with both. Init and Login run the manager's tasks frame by frame to their end
 * and answer its questions from picked and choice. LinkServer keeps the links in a map and reports
 * them through the server model, as the manager reads them there. Tests steer it with failing and
 * read calls to see the order of requests.
 */
#pragma once

#include "account/AccountManager.h"
#include "framework/core/files/LocalCache.h"
#include "platform/data/Format.h"
#include "server/api/IQelServerBase.h"
#include "server/model/ServerModel.h"
#include "tests/account/signin/ScriptedHost.h"
#include "tests/platform/FreshStart.h"
#include "tests/server/FillModel.h"

#include <gmock/gmock.h>
#include <set>

namespace game::QelAccount
{
// The game server's links: the platform's name and the player, by the user's id. It answers into the model.
class LinkServer final : public IQelServerBase
{
public:
    std::map<std::string, std::pair<std::string, std::string>> links;
    // Holds the short names that also go into calls, such as "get" or "add". It is looked at with
    // each call, so a test can change it between two logins.
    std::set<std::string> failing;
    std::vector<std::string> calls;

    void YadGetPlatform(Done done, Text, Text id) override
    {
        Answer(done, "get", [&] { Tell(*id.text); });
    }
    void YadGetPlatformsByServerPID(Done done, Text pid) override
    {
        // Several ids can belong to one player, as while a guest's link and the new account's both
        // exist; each is told to the model.
        const auto list = [&]
        {
            for (const auto& [id, link] : links)
                if (link.second == *pid.text)
                    Tell(id);
        };
        Answer(done, "list", list);
    }
    void YadNewPlatform(Done done, Text name, Text id, Text) override
    {
        // Counts up before use, so the first player is "s1". A call set to fail uses up no number.
        Answer(done, "new", [&] { Link(name, id, "s" + std::to_string(++_players)); });
    }
    void YadAddPlatform(Done done, Text name, Text id, Text, Text, Text oldId) override
    {
        // The new id gets the player of the old one. The old link has to exist still, as at()
        // throws without it.
        Answer(done, "add", [&] { Link(name, id, links.at(*oldId.text).second); });
    }
    void YadGetUserInfo(Done done, Text, Text) override
    {
        // Changes nothing; it is there to be recorded and to fail on demand.
        Answer(done, "info", [] {});
    }
    void YadDelGuest(Done done, Text, Text id) override
    {
        Answer(done, "del", [&] { links.erase(*id.text); });
    }

    void Init(Done, Text) override {}
    void InitRe(Done) override {}
    void UserProfile(Done) override {}
    void UserProfileUpdate(Done, Text, Text, Text, Text, Number, Number, Text, Number) override {}
    void RegisterPushtoken(Done, Text, Text) override {}
    void RegisterPushtokenDisable(Done, Flag, Flag) override {}

private:
    void Answer(const Done& done, const std::string& call, const std::function<void()>& effect)
    {
        // Recorded even if it is going to fail. The effect comes before done, so that the callback
        // finds the model already filled; a failing call has no effect at all.
        calls.push_back(call);
        if (!failing.contains(call))
            effect();
        done(!failing.contains(call));
    }
    void Link(const Text& name, const Text& id, const std::string& pid)
    {
        links[*id.text] = {*name.text, pid};
        Tell(*id.text);
    }
    void Tell(const std::string& id)
    {
        // An unknown id leaves the model alone, yet the call succeeds: that is how a free account
        // looks. It also keeps links[id] below from adding an empty link.
        if (!links.contains(id))
            return;
        // Doubled braces come out single. For id 42 the text is yad_platform_set: {"42":
        // {platform_id: "42", platform: PLUMO, server_pid: s1}}.
        FillModel(platform::Format(
            R"(yad_platform_set: {{"{0}": {{platform_id: "{0}", platform: {1}, server_pid: {2}}}}})", id,
            links[id].first, links[id].second));
    }

    int _players = 0;
};

class SigningIn : public FreshStart
{
protected:
    SigningIn() { platform::Log::SetConsole(platform::LogType::ERROR); }

    static AccountManager& Account() { return AccountManager::Instance(); }
    // The saved login. Tests delete it, put an older one back or set a folder in its place to see
    // what the next start does.
    static std::string CachePath() { return LocalCache::Instance().App.GetFullPath("qel_act_mgnol"); }

    template <class T>
    T Await(platform::Task<T> task)
    {
        // Gives up after 600 frames, so that a task waiting for an answer that never comes fails
        // the test instead of hanging it.
        for (int frame = 0; frame < 600 && !task.IsDone(); ++frame)
            Frames(1);
        if (!task.IsDone())
            throw std::runtime_error("It never ends");
        return task.Result();
    }

    // The player picks that type, if he is asked.
    PlatformInitResult Init(EAccountType picked)
    {
        // Done at each Init, together with the host, so that a test can call Init again after a
        // Restart without further steps.
        LocalCache::Instance().Init("app", EPlatformType::Android, EDeploy::DEV);
        HostKit::Use(host);
        param.ServerModel = &ServerModel::Instance();
        wasAsked = false;
        const auto pick = [this, picked](const auto& answer)
        {
            wasAsked = true;
            answer(picked);
        };
        const auto choose = [this](const IUserInfo&, const auto& answer)
        {
            // Kept even if it is answered at once, so that a test can leave choice at NONE and
            // answer later, or after a new start.
            openQuestion = answer;
            if (choice != EDiffPIDChoice::NONE)
                answer(choice);
        };
        return Await(Account().Init(param, pick, choose));
    }
    ResultData Login(EAccountType type, bool useCache = false)
    {
        return Await(Account().Login(type, useCache));
    }
    void StartWithHostAccount()
    {
        host->player = ScriptedHost::Account();
        // A failed ASSERT leaves this method only; the test that called it goes on.
        ASSERT_TRUE(Init(EAccountType::PLUMO).IsSuccess);
    }

    LinkServer server;
    // The fixture keeps the host, so its player, script and record are the same at a second Init.
    const std::shared_ptr<ScriptedHost> host = std::make_shared<ScriptedHost>();
    // The device's id becomes part of the guest's user id, QEL_0123456789abcdef. Fixtures for
    // other platforms change param before they call Init.
    InitParam param{
        .Server = &server, .DeviceUniqueId = "0123456789abcdef", .PlatformType = EPlatformType::Android};
    EDiffPIDChoice choice = EDiffPIDChoice::NONE; // none leaves the question open
    std::function<void(EDiffPIDChoice)> openQuestion;
    bool wasAsked = false;
};
}
