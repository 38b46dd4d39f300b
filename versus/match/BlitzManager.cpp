/*
 * Keeps one match in a single OneMatch and moves it on frame by frame. EnterRoom subscribes to the
 * news and sets the topic, and a server room or a room of bots takes the place of the last one.
 * OnFrame then advances the clock and the room, and handles bombs, players who are out and the end
 * of the match, in that order.
 */
#include "versus/match/BlitzManager.h"

#include "framework/core/behaviours/Singletons.h"
#include "versus/match/ServerRoom.h"
#include "versus/match/board/BlitzController.h"
#include "versus/match/offline/OfflineSocket.h"
#include "versus/ports/BarsPort.h"
#include "versus/ports/MatchScreensPort.h"

#include <algorithm>

namespace game
{
using EState = WSBlitzGameData::UserData::EState;

BlitzManager::BlitzManager() = default;
BlitzManager::~BlitzManager() = default;

BlitzManager& BlitzManager::Instance()
{
    return SingletonController::Get<BlitzManager, platform::Lifespan::SESSION>();
}

// ---- State

bool BlitzManager::ChangeGameState(EGameState state, bool forced)
{
    const bool begins = state == EGameState::CREATE || state == EGameState::READY;
    // Relies on the enumerators standing in the order of a match. Asking for the present state
    // again also counts as no move.
    if (!forced && (_match.state >= state || (_match.state == EGameState::NONE && !begins)))
        return false;
    _match.state = state;
    return true;
}

bool BlitzManager::IsPlaying() const
{
    return _match.topic.IsValid() && _match.state >= EGameState::LOADING;
}

bool BlitzManager::IsRoyalBoostEnable() const
{
    return _royalType == EGameType::QuickMatch && _match.topic.IsValid() && !_match.topic.IsTutorial();
}

EState BlitzManager::MyState() const
{
    if (_match.state == EGameState::CREATE)
        return EState::join;
    if (_match.state == EGameState::LOADING_WAIT)
        return EState::loaded;
    const UserDataPtr me = _match.runningGameData ? _match.runningGameData->GetMyData() : nullptr;
    return me ? me->state : EState::none;
}

int BlitzManager::PlaySeconds() const
{
    return static_cast<int>((_match.currentServerTm - _match.startTimestamp) / 1000);
}

void BlitzManager::AddKillContributeTarget(const std::string& id)
{
    if (std::ranges::find(_match.killContributeTargets, id) == _match.killContributeTargets.end())
        _match.killContributeTargets.push_back(id);
}

void BlitzManager::Clear()
{
    // The old match's news goes with it, and the destructor of RoomNews ends the subscriptions.
    _match = OneMatch();
    ClearPlayers();
    ResetTarget();
    MatchScreensPort::Current().CloseRoom();
    BarsPort::Current().ClearNews();
}

// ---- Each frame

void BlitzManager::OnFrame()
{
    if (!_match.news)
        return;
    // A frame is never taken as longer than a third of a second, so one hitch isn't a lost connection.
    const auto passed = static_cast<int64_t>(platform::Time::Delta() * 1000);
    _match.currentServerTm += passed;
    // A room that fails after PLAYING doesn't count as a lost connection. Up to then, nothing else
    // of the frame is done.
    if (!_match.room->Advance(passed) && _match.state <= EGameState::PLAYING)
        return LoseConnection();

    UpdateBombCreate();
    while (!_match.timeoutUsers.empty())
    {
        const UserDataPtr user = _match.timeoutUsers.front();
        // The user is copied and taken off the queue before the call, so OnUserTimeout may itself
        // change the queue.
        _match.timeoutUsers.pop_front();
        OnUserTimeout(user);
    }
    // The flag is cleared before the call, so one decision completes the match once. Players who
    // are out have been handled by then.
    if (std::exchange(_match.isDecided, false))
        OnBlitzCompleted();
}

// ---- The room

void BlitzManager::EnterRoom(std::string_view topic)
{
    SubscribeStreams();
    _match.topic.Clear();
    _match.topic.Update(topic);
}

// The last room goes before the next one comes: both have the match listen to the channel.
void BlitzManager::JoinRoom(const std::string& topic)
{
    EnterRoom(topic);
    // A new room is built before its assignment frees the old one, so without this plain room both
    // would exist at once.
    _match.room = std::make_unique<MatchRoom>();
    _match.room = std::make_unique<ServerRoom>(*this, topic);
}

OfflineSocket& BlitzManager::OpenRoomOfBots()
{
    _match.room = std::make_unique<OfflineSocket>(_match.topic.Topic);
    return *Offline();
}

// What was still to be told of it isn't any more.
void BlitzManager::CloseRoom()
{
    _match.news.reset();
    // Replaced and not emptied, because OnFrame and others use the room without a check for null.
    _match.room = std::make_unique<MatchRoom>();
}

void BlitzManager::SubscribeStreams()
{
    constexpr float SECONDS_BEHIND = 1;
    // Running news is kept, so entering another room doesn't subscribe twice.
    if (_match.news)
        return;
    _match.news = std::make_unique<RoomNews>();
    _match.news->subscriptions = {
        _match.news->Kill.Delay(SECONDS_BEHIND)
            .Subscribe(*this, [this](const KillBonusInfo& kill) { TakeKillBonus(kill); }),
        _match.news->Damage.Batches(SECONDS_BEHIND)
            .Subscribe(*this, [this](const auto& attackers) { TellOfAttackers(attackers); }),
    };
}

RoomNews::~RoomNews()
{
    for (platform::Subscription& subscription : subscriptions)
        subscription.End();
}
}
