#include "versus/match/BlitzManager.h"

#include "framework/core/behaviours/Singletons.h"
#include "puzzle/ports/TutorialPort.h"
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
    if (!forced && (_gameState >= state || (_gameState == EGameState::NONE && !begins)))
        return false;
    _gameState = state;
    return true;
}

bool BlitzManager::IsPlaying() const
{
    return _currentTopic.IsValid() && _gameState >= EGameState::LOADING;
}

EState BlitzManager::MyState() const
{
    if (_gameState == EGameState::CREATE)
        return EState::join;
    if (_gameState == EGameState::LOADING_WAIT)
        return EState::loaded;
    const UserDataPtr me = _runningGameData ? _runningGameData->GetMyData() : nullptr;
    return me ? me->state : EState::none;
}

int BlitzManager::PlaySeconds() const
{
    return static_cast<int>((_currentServerTm - _blitzStartTimestamp) / 1000);
}

void BlitzManager::AddKillContributeTarget(const std::string& id)
{
    if (std::ranges::find(_killContributeTargets, id) == _killContributeTargets.end())
        _killContributeTargets.push_back(id);
}

bool BlitzManager::IsInLesson(std::initializer_list<int> ids) const
{
    return _currentTopic.IsTutorial() && std::ranges::count(ids, _room->Lesson()) > 0;
}

void BlitzManager::Clear()
{
    CloseRoom();
    _gameState = EGameState::NONE;
    _currentTopic.Clear();
    ClearPlayers();
    ResetTarget();
    FriendlyHost.clear();
    ArchEnemyId.clear();
    _dicArchEnemy.Clear();
    _killContributeTargets.clear();

    _secondsToStart.reset();
    _isGameStart = false;
    _isLoaded = false;
    _runningGameData.reset();
    _currentServerTm = 0;
    _blitzStartTimestamp = 0;
    _aliveUserCount = 0;
    _timeoutUsers.clear();
    _isDecided = false;
    _blitzEndTimestamp.reset();

    _bombCreateQueue.clear();
    _attackPoint = 0;

    MatchScreensPort::Current().CloseRoom();
    BarsPort::Current().ClearNews();
}

// ---- Each frame

void BlitzManager::OnFrame()
{
    if (!_news)
        return;
    // A frame is never taken as longer than a third of a second, so one hitch isn't a lost connection.
    const auto passed = static_cast<int64_t>(platform::Time::Delta() * 1000);
    _currentServerTm += passed;
    if (!_room->Advance(passed) && _gameState <= EGameState::PLAYING)
        return LoseConnection();

    UpdateBombCreate();
    while (!_timeoutUsers.empty())
    {
        const UserDataPtr user = _timeoutUsers.front();
        _timeoutUsers.pop_front();
        OnUserTimeout(user);
    }
    if (std::exchange(_isDecided, false))
        OnBlitzCompleted();
}

// ---- The room

void BlitzManager::EnterRoom(std::string_view topic)
{
    SubscribeStreams();
    _currentTopic.Clear();
    _currentTopic.Update(topic);
}

// The last room goes before the next one comes: both have the match listen to the channel.
void BlitzManager::JoinRoom(const std::string& topic)
{
    EnterRoom(topic);
    _room = std::make_unique<MatchRoom>();
    _room = std::make_unique<ServerRoom>(*this, topic);
}

OfflineSocket& BlitzManager::OpenRoomOfBots()
{
    _room = std::make_unique<game::OfflineSocket>(_currentTopic.Topic);
    return *Offline();
}

OfflineSocket* BlitzManager::Offline() const
{
    return dynamic_cast<game::OfflineSocket*>(_room.get());
}

// What was still to be told of it isn't any more.
void BlitzManager::CloseRoom()
{
    _news.reset();
    _room = std::make_unique<MatchRoom>();
}

void BlitzManager::SubscribeStreams()
{
    constexpr float SECONDS_BEHIND = 1;
    if (_news)
        return;
    _news = std::make_unique<RoomNews>();
    _news->subscriptions = {
        _news->Kill.Delay(SECONDS_BEHIND)
            .Subscribe(*this, [this](const KillBonusInfo& kill) { TakeKillBonus(kill); }),
        _news->Damage.Batches(SECONDS_BEHIND)
            .Subscribe(*this, [this](const auto& attackers) { TellOfAttackers(attackers); }),
    };
}

RoomNews::~RoomNews()
{
    for (platform::Subscription& subscription : subscriptions)
        subscription.End();
}
}
