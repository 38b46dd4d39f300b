#include "standin/host/HostPlatform.h"

#include "platform/data/Format.h"
#include "platform/device/DeviceInfo.h"
#include "platform/device/NetworkState.h"
#include "standin/host/HostState.h"
#include "standin/host/SignInSheet.h"

#include <algorithm>

namespace standin
{
using namespace game::QelAccount;

namespace
{
constexpr int NOT_AUTHORIZED = 3002;
constexpr Person ACCOUNTS[] = {
    {"600001", "Clover", 3, 0, false},
    {"600002", "도토리", 190, 0, false},
    {"600003", "Juniper", 377, 0, false},
};

HostKit::Result Outcome(std::string_view request)
{
    const HostState state = HostFile::Load();
    if (const auto failure = state.failures.find(request); failure != state.failures.end())
    {
        if (failure->second == HostState::NO_RESULT)
            return std::nullopt;
        return HostResult{failure->second, platform::Format("{0} was told to fail", request)};
    }
    return HostResult();
}

HostKit::Result OutcomeOnline(std::string_view request)
{
    if (platform::NetworkState::Current().Status() == platform::NetworkState::NOT_CONNECTED)
        return HostResult{HostCode::NETWORK_FAILURE, "no network"};
    return Outcome(request);
}

bool Succeeds(const HostKit::Result& result)
{
    return result && result->IsSuccess();
}

HostAccountProfile ProfileOf(const Person& person)
{
    return {.serviceUserId = std::stoll(std::string(person.hostId)),
            .nickname = std::string(person.name),
            .thumbnailImageUrl = person.PictureUrl(),
            .uuid = platform::Format("uuid-{0}", person.hostId),
            .memberKey = platform::Format("member-9{0}", person.hostId)};
}

HostPlayer PlayerOf(const Person& person)
{
    return {platform::Format("9{0}", person.hostId), ProfileOf(person)};
}

// Twelve digits that stay the same on a device.
std::string GuestNumberOf(std::string_view device)
{
    constexpr size_t LENGTH = 12;
    std::string number = "8";
    for (const unsigned char letter : device.substr(0, LENGTH - 1))
        number += std::to_string(letter % 10);
    return number;
}

std::optional<HostPlayer> PlayerOfSession(std::string_view session)
{
    const std::string& device = platform::DeviceInfo::Current().uniqueId;
    if (session == HostState::GUEST)
        return HostPlayer{GuestNumberOf(device), HostGuestProfile{"guest-" + device}};
    const Person* account = std::ranges::find(ACCOUNTS, session, &Person::hostId);
    return account == std::end(ACCOUNTS) ? std::nullopt : std::optional(PlayerOf(*account));
}

HostKit::Result Deliver(std::string_view request, const HostAccountProfile& receiver)
{
    HostKit::Result result = OutcomeOnline(request);
    if (Succeeds(result))
        HostFile::Edit([&](HostState& state)
                       { state.messagesTo.push_back(std::to_string(receiver.serviceUserId)); });
    return result;
}
}

void HostPlatform::Start(const Answered<Started>& answered)
{
    Result result = Outcome("Start");
    _player = Succeeds(result) ? PlayerOfSession(HostFile::Load().session) : std::nullopt;
    if (Succeeds(result) && !_player)
        result = HostResult{NOT_AUTHORIZED, "not authorized", "nobody has signed in on this device"};
    answered({result, IsLoggedIn()});
}

void HostPlatform::Resume(const Answered<Result>& answered)
{
    answered(OutcomeOnline("Resume"));
}

void HostPlatform::Pause(const Answered<Result>& answered)
{
    answered(Outcome("Pause"));
}

void HostPlatform::Login(IdpCode idpCode, const Answered<Result>& answered)
{
    const Result result = OutcomeOnline("Login");
    if (!Succeeds(result))
        return answered(result);
    if (idpCode == IdpCode::GUEST)
    {
        SetSession(HostState::GUEST);
        return answered(result);
    }
    ShowSignInSheet(ACCOUNTS,
                    [this, answered](const Person* chosen)
                    {
                        if (!chosen)
                            return answered(HostResult{HostCode::USER_CANCELED, "canceled by the user"});
                        SetSession(chosen->hostId);
                        answered(HostResult());
                    });
}

void HostPlatform::Logout(const Answered<Result>& answered)
{
    const Result result = Outcome("Logout");
    if (Succeeds(result))
        SetSession("");
    answered(result);
}

std::string HostPlatform::MemberKey() const
{
    return _player && HostFile::Load().tellsMemberKey ? "member-" + _player->playerId : "";
}

void HostPlatform::LoadFriendPlayers(const Answered<Players>& answered)
{
    Players answer{OutcomeOnline("LoadFriendPlayers")};
    for (const Person& person : People())
        if (Succeeds(answer.result) && person.isFriend && person.Plays())
            answer.players.push_back(PlayerOf(person));
    answered(answer);
}

void HostPlatform::LoadInvitableFriendProfiles(int, int offset, int limit, const Answered<Page>& answered)
{
    Page page{OutcomeOnline("LoadInvitableFriendProfiles")};
    for (const Person& person : People())
    {
        if (!Succeeds(page.result) || !person.isFriend || person.Plays())
            continue;
        if (const int place = page.totalCount++; place >= offset && place - offset < limit)
            page.profiles.push_back(ProfileOf(person));
    }
    answered(page);
}

void HostPlatform::SendNewInviteMessage(const Profile& receiver, const std::string&, const Arguments&,
                                        const Answered<Result>& answered)
{
    answered(Deliver("SendNewInviteMessage", receiver));
}

void HostPlatform::SendNewGameMessage(const Profile& receiver, const std::string&, const Arguments&,
                                      const Answered<Result>& answered)
{
    answered(Deliver("SendNewGameMessage", receiver));
}

void HostPlatform::SetSession(std::string_view session)
{
    _player = PlayerOfSession(session);
    HostFile::Edit([&](HostState& state) { state.session = session; });
}
}
