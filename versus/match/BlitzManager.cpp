#include "versus/match/BlitzManager.h"

#include "framework/core/behaviours/Singletons.h"
#include "versus/hud/BlitzBars.h"
#include "versus/hud/IGBlitzBottomUI.h"
#include "versus/hud/IGBlitzTopUI.h"
#include "versus/match/offline/OfflineSocket.h"
#include "versus/screens/PopupBlitzRank.h"
#include "versus/screens/PopupBlitzReady.h"

#include <algorithm>

namespace game
{
using EState = WSBlitzGameData::UserData::EState;

RoomNews::~RoomNews()
{
    for (platform::Subscription& subscription : subscriptions)
        subscription.End();
}

BlitzManager::BlitzManager() = default;
BlitzManager::~BlitzManager() = default;

BlitzManager& BlitzManager::Instance()
{
    return SingletonController::Get<BlitzManager>();
}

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

IGBlitzTopUI* BlitzManager::BlitzTopUI() const
{
    return BlitzBars::Instance().Top.Get();
}

IGBlitzBottomUI* BlitzManager::BlitzBottomUI() const
{
    return BlitzBars::Instance().Bottom.Get();
}

void BlitzManager::Clear() {}
void BlitzManager::OnFrame() {}
}
