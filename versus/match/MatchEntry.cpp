// The way into a room, and the wait for its other players.
#include "analytics/AnalyticsHelper.h"
#include "framework/core/text/ProjectExtensions.h"
#include "framework/core/waits/AwaitedCallbacks.h"
#include "framework/ui/popups/PopupManager.h"
#include "framework/ui/popups/PopupSimple.h"
#include "platform/net/HttpClient.h"
#include "platform/time/Random.h"
#include "realtime/channel/WebsocketClient.h"
#include "server/api/Server.h"
#include "server/api/calls/Unseen.h"
#include "shell/lobby/Lobby.h"
#include "versus/league/RoyalTalentModel.h"
#include "versus/match/BlitzManager.h"
#include "versus/match/PlayersOwn.h"
#include "versus/match/SearchCover.h"
#include "versus/ports/MatchScreensPort.h"

namespace game
{
using platform::JsonNode;
using platform::Routine;
using ProjectExtensions::Locale;

namespace
{
constexpr double SEARCH_SECONDS = 5; // For finding a room, and for getting in.
// The key to the rooms is asked for behind his league, which may keep the line for ten seconds.
constexpr double LEAGUE_SECONDS = 12;

template <class Condition>
auto UntilOrTimeOut(Condition condition)
{
    return platform::Until(condition, SEARCH_SECONDS, platform::Time::UnscaledNow);
}

// The room that the server has picked, else the first one that waits; empty for none.
std::string ReadRoom(const std::string& answer)
{
    const JsonNode rooms = JsonNode::TryParse(answer).value_or(JsonNode());
    const std::string selected = rooms["selected"].Text();
    return selected.empty() ? rooms["waiting"][0].Text() : selected;
}

// The name of a room of his own, such as "quick:3:1200:5fe29c01-77ab-4d".
std::string OwnRoom()
{
    const auto digits = [](int count)
    {
        std::string text;
        for (int i = 0; i < count; ++i)
            text += "0123456789abcdef"[platform::Random::ForLooks().Range(0, 16)];
        return text;
    };
    return platform::Format("quick:{0}:{1}:{2}-{3}-{4}", PlayersOwnLeagueGrade(), PlayersOwnId(), digits(8),
                            digits(4), digits(2));
}
}

// ---- A quick match

// Whoever asks for it may go before it ends.
Routine BlitzManager::CO_StartQuickStart()
{
    _search.Stop();
    _roomRequest.Stop();
    _search = StartRoutine(Co_Search());
    co_await _search;
}

Routine BlitzManager::Co_Search()
{
    SearchCover::Show(Locale("ROYAL_READY_FOR_QUICKMATCH"));
    Clear();
    _royalType = EGameType::QuickMatch;
    _match.isSearching = true;
    co_await platform::EndOfFrame();
    AwaitedCallbacks refreshed; // Without an answer about his league or his talents he plays all the same.
    Server::Instance().royalranking(request::Unseen(refreshed.Expect()));
    if (!RoyalTalentModel::IsKnown())
        RoyalTalentModel::LoadLevels(refreshed.Expect());
    co_await refreshed.Wait(LEAGUE_SECONDS);

    _roomRequest = StartRoutine(CO_GetQuickMatchRoom());
    co_await UntilOrTimeOut([&] { return !_match.isSearching || _match.topic.IsValid(); });
    if (!_roomRequest.IsRunning()) // Also without a room.
        AnalyticsHelper::RoyalFunnel("quick_room");
    if (_match.topic.IsValid())
        co_await UntilOrTimeOut([this] { return !_match.isSearching || IsWaiting(); });
    _roomRequest.Stop();
    if (_match.isSearching && !IsWaiting())
        EndSearch(Locale("E_NETWORK_ERROR"));
    _match.isSearching = false;
}

Routine BlitzManager::CO_GetQuickMatchRoom()
{
    co_await platform::NextFrame();
    co_await Connect();
    const WebsocketClient& client = WebsocketClient::Instance();
    // The player has been told, unless he asks again in the same second.
    if (!client.IsConnected())
    {
        const bool hasToken = !client.Tokenizer().WsToken().empty();
        const std::string why = Locale(hasToken ? "E_NETWORK_ERROR" : "ROYAL_NO_TOKEN");
        if (!hasToken)
            OnError(why);
        co_return EndSearch(PopupManager::Instance().hasNoPopup() ? why : "");
    }

    const std::string address = client.Address()->Item(RealTimeAddress::EType::PostQuickMatchRoom);
    const platform::HttpAnswer answer = co_await platform::HttpClient::Send(
        platform::HttpRequest::Post(address, {{"token", client.Tokenizer().WsToken()}}));
    if (!answer.IsSuccess())
    {
        OnError(answer.error);
        co_return EndSearch(Locale("E_NETWORK_ERROR"));
    }
    const std::string room = ReadRoom(answer.body);
    if (room.empty())
    {
        const std::string why = Locale(answer.body.empty() ? "ROYAL_NO_ANSWER" : "ROYAL_NO_ROOM");
        OnError(why);
        co_return EndSearch(why);
    }
    JoinQuickMatch(room);
}

Routine BlitzManager::Connect()
{
    return WebsocketClient::Instance().CO_Connect(_royalType == EGameType::FriendlyMatch
                                                      ? RealTimeAddress::EType::FriendMatch
                                                      : RealTimeAddress::EType::QuickMatch);
}

Routine BlitzManager::Co_ConnectAndJoin()
{
    co_await Connect();
    WebsocketClient::Instance().JoinTopic(_match.topic.Topic);
}

void BlitzManager::JoinQuickMatch(const std::string& topic)
{
    _royalType = EGameType::QuickMatch;
    JoinRoom(topic);
}

// A room that is full or gone: one of his own does as well, but he doesn't knock for ever.
void BlitzManager::OnJoinFailed(const std::string& topic)
{
    if (!CheckTopic(topic))
        return;
    if (_royalType == EGameType::QuickMatch && !std::exchange(_match.hasOwnRoom, true))
        JoinQuickMatch(OwnRoom());
    else
        EndSearch(Locale("ROYAL_NO_ROOM"));
}

void BlitzManager::EndSearch(const std::string& why)
{
    _match.isSearching = false;
    Disconnect(true);
    if (!why.empty())
        PopupSimple::Alert({why, EAlertPicture::Offline});
}

// ---- A friendly match. The guild's chat is connected already.

void BlitzManager::JoinFriendlyBlitz(const std::string& gameId, const std::string& ownerId)
{
    JoinRoom(gameId);
    if (_match.state == EGameState::NONE)
        _match.state = EGameState::CREATE;
    ResetTarget();
    _royalType = EGameType::FriendlyMatch;
    _match.friendlyHost = ownerId;
}

void BlitzManager::SendStartFriendlyMatch()
{
    _match.room->OnStart();
}

// ---- The waiting room

void BlitzManager::OnJoin(const std::string& topic, const WSPresenceUserData& member)
{
    if (!CheckTopic(topic) || WSPresenceUserDataExtension::IsNull(member))
        return;
    if (member.user_id == PlayersOwnId() && _match.state <= EGameState::CREATE)
        _match.state = EGameState::READY;
    AddProfileData(member.user_id, member.user_name, member.user_img, member.user_grade, member.online_at);
    ShowWaitingRoom();
}

void BlitzManager::OnPresenceState(const std::string& topic, const std::vector<WSPresenceUserData>& members)
{
    if (!CheckTopic(topic) || members.empty())
        return;
    for (const WSPresenceUserData& member : members)
        AddProfileData(member.user_id, member.user_name, member.user_img, member.user_grade,
                       member.online_at);
    ShowWaitingRoom();
}

void BlitzManager::OnLeave(const std::string& topic, const WSPresenceUserData& member)
{
    if (!CheckTopic(topic) || WSPresenceUserDataExtension::IsNull(member))
        return;
    if (member.user_id == PlayersOwnId()) // Who leaves by himself hears no more of it.
        return LoseConnection();
    const UserDataPtr user = UserData(member.user_id);
    if (user && user->IsPlaying() && _match.state < EGameState::Finish)
        DropOut(user);
    SortingRankingData();
    ShowWaitingRoom();
}

void BlitzManager::ShowWaitingRoom()
{
    if (!_match.room->HasWaitingRoom() || _match.state > EGameState::READY)
        return;
    if (IsWaiting())
        return MatchScreensPort::Current().ShowMembers();
    if (_match.isGameStart)
        return;
    if (Lobby* lobby = Lobby::Instance())
        lobby->PageHelper().SetReservedPage();
    MatchScreensPort::Current().OpenRoom();
}

bool BlitzManager::IsWaiting() const
{
    return MatchScreensPort::Current().IsRoomOpen();
}
}
