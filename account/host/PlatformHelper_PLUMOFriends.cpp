/*
 * Fills the friend book from the host kit and sends messages to the friends in it. Players of the
 * game are loaded first in one request, then the friends who can be invited, page by page. Both go
 * into _friends, told apart by the flag given to FriendInfo_PLUMO. _SendMessage looks its receiver
 * up there, so friends have to be loaded before one can be written to.
 */
#include "account/AccountLog.h"
#include "account/friends/FriendInfo_PLUMO.h"
#include "account/host/PlatformHelper_PLUMO.h"
#include "framework/core/waits/Answer.h"

#include <limits>

namespace game::QelAccount
{
using platform::Task;

std::unique_ptr<IFriendInfo> PlatformHelper_PLUMO::NewFriend() const
{
    return std::make_unique<FriendInfo_PLUMO>();
}

Task<ResultData> PlatformHelper_PLUMO::_LoadFriends()
{
    Verbose("PlatformHelper_PLUMO", "_LoadFriends", "Begin.");
    ResultData result = co_await _LoadAppFriends();
    // If the first list fails, the second isn't asked for. If the second fails, what was added
    // before stays in the book.
    if (result.IsSuccess)
        result = co_await _LoadNoAppFriends();
    Verbose("PlatformHelper_PLUMO", "_LoadFriends", "End. {0}", result.ToString());
    co_return result;
}

Task<ResultData> PlatformHelper_PLUMO::_LoadAppFriends()
{
    const auto answer = co_await AwaitAnswer<HostKit::Players>(
        HostKit::PATIENCE, {}, [](const auto& done) { HostKit::Current().LoadFriendPlayers(done); });
    const ResultData result = ResultOf(answer.result);
    if (!result.IsSuccess)
        co_return result;
    for (const HostPlayer& player : answer.players)
        if (player.Account())
            _friends.Add(std::make_shared<FriendInfo_PLUMO>(*player.Account(), true));
    co_return result;
}

// A short page doesn't end it; only the total does.
Task<ResultData> PlatformHelper_PLUMO::_LoadNoAppFriends()
{
    // The total is unknown until the first answer, so the largest int lets the first request
    // through. With a total of 650 the offsets are 0, 300 and 600; with 0 there is one request.
    int total = std::numeric_limits<int>::max();
    // 64 bits wide, since adding 300 to an offset near the largest int would overflow an int.
    // Inside the loop it is below total, so the cast loses nothing.
    for (int64_t offset = 0; offset < total; offset += NO_APP_FRIEND_REQUEST_LIMIT)
    {
        Verbose("PlatformHelper_PLUMO", "_LoadNoAppFriends", "Request()->offset:{0}, total:{1}", offset,
                total);
        const auto page = co_await AwaitAnswer<HostKit::Page>(
            HostKit::PATIENCE, {},
            [=](const auto& done)
            {
                HostKit::Current().LoadInvitableFriendProfiles(RECOMMENT_LIMIT, static_cast<int>(offset),
                                                               NO_APP_FRIEND_REQUEST_LIMIT, done);
            });
        total = page.totalCount;
        const ResultData result = ResultOf(page.result);
        Verbose("PlatformHelper_PLUMO", "_LoadNoAppFriends",
                "Response()->_result:{0}, totalCount:{1}, _players_count:{2}", result.IsSuccess, total,
                page.profiles.size());
        if (!result.IsSuccess)
            co_return result;
        for (const HostAccountProfile& profile : page.profiles)
            _friends.Add(std::make_shared<FriendInfo_PLUMO>(profile, false));
    }
    co_return ResultData::Success();
}

Task<ResultData> PlatformHelper_PLUMO::_SendMessage(EMessageType type, std::string templateId,
                                                    std::string friendId)
{
    Verbose("PlatformHelper_PLUMO", "_SendMessage", "Begin. type: {0}", type);
    HostKit& kit = HostKit::Current();
    if (!kit.IsLoggedIn())
        co_return NotLoggedIn();
    // The cast gives null both for an unknown id and for a friend of another kind.
    const auto* receiver = dynamic_cast<const FriendInfo_PLUMO*>(GetFriend(friendId));
    if (!receiver || !receiver->PlumoRawProfile())
        co_return ResultData::Failure(EErrorCode::BAD_REQUEST, "not found friend.", -1);
    const HostAccountProfile& profile = *receiver->PlumoRawProfile();
    if (!profile.isAllowedMessage)
        co_return ResultData::Failure(EErrorCode::INVALID_PARAMETER, "message is not allowed.", -1);
    // Has to come before the choice below, which would send any type but Invite as a game message.
    if (type != EMessageType::Invite && type != EMessageType::Game)
    {
        co_return ResultData::Failure(
            EErrorCode::INVALID_PARAMETER,
            platform::Format("[PlatformHelper_PLUMO._SendMessage] Invalid MessageType. messageType: {0}",
                             type));
    }

    // Both requests take the same parameters, so one member pointer fits either; the call through
    // it is still virtual.
    const auto send =
        type == EMessageType::Invite ? &HostKit::SendNewInviteMessage : &HostKit::SendNewGameMessage;
    const ResultData result = ResultOf(co_await AwaitAnswer<HostKit::Result>(
        HostKit::PATIENCE, {}, [&](const auto& done) { (kit.*send)(profile, templateId, {}, done); }));
    Verbose("PlatformHelper_PLUMO", "_SendMessage", "end()->ret:{0}", result.ToString());
    co_return result;
}
}
