#pragma once

#include "account/host/HostCode.h"
#include "account/host/HostPlayer.h"
#include "platform/device/Port.h"

#include <functional>
#include <map>
#include <optional>

namespace game::QelAccount
{
struct HostResult
{
    int32_t code = HostCode::SUCCESS;
    std::string message{};
    std::string description{};

    bool IsSuccess() const { return code == HostCode::SUCCESS; }
};

// The host platform's kit on the device. It keeps the session, also from one start to the next. Each
// request is answered once, on the main thread, at once or later.
class HostKit : public platform::Port<HostKit>
{
public:
    static constexpr double PATIENCE = 10; // Seconds after which a silent host has failed.

    struct Configuration
    {
        std::string appId;
        std::string appSecret;
        std::string appVersion;
        std::string market;
        std::string debugLevel;
        std::string serverType;
    };
    enum class IdpCode
    {
        GUEST,
        ACCOUNT,
    };

    // A kit may answer without a result.
    using Result = std::optional<HostResult>;
    struct Started
    {
        Result result;
        bool isAuthorized = false;
    };
    struct Players
    {
        Result result;
        std::vector<HostPlayer> players{};
    };
    struct Page
    {
        Result result;
        int totalCount = 0;
        std::vector<HostAccountProfile> profiles{};
    };
    template <class Answer>
    using Answered = std::function<void(const Answer&)>;
    using Arguments = std::map<std::string, std::string>;

    virtual void Configure(const Configuration& configuration) = 0;
    virtual void SetLanguageCode(const std::string& code) = 0;
    virtual void SetCountryCode(const std::string& code) = 0;

    // ---- The session
    virtual void Start(const Answered<Started>& answered) = 0;
    virtual void Resume(const Answered<Result>& answered) = 0;
    virtual void Pause(const Answered<Result>& answered) = 0;
    virtual void Login(IdpCode idpCode, const Answered<Result>& answered) = 0; // May show its own screen.
    virtual void Logout(const Answered<Result>& answered) = 0;
    virtual bool IsLoggedIn() const = 0;
    virtual std::optional<HostPlayer> CurrentPlayer() const = 0;
    virtual std::string MemberKey() const = 0; // The current player's key.

    // ---- His friends
    virtual void LoadFriendPlayers(const Answered<Players>& answered) = 0;
    virtual void LoadInvitableFriendProfiles(int recommendLimit, int offset, int limit,
                                             const Answered<Page>& answered) = 0;
    virtual void SendNewInviteMessage(const HostAccountProfile& receiver, const std::string& templateId,
                                      const Arguments& arguments, const Answered<Result>& answered) = 0;
    virtual void SendNewGameMessage(const HostAccountProfile& receiver, const std::string& templateId,
                                    const Arguments& arguments, const Answered<Result>& answered) = 0;
};
}
