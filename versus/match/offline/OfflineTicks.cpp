// What the room does each second, and how it tells of it: by the records that a server would send.
#include "puzzle/model/records/Versus.h"
#include "puzzle/model/store/IGEntityManager.h"
#include "puzzle/ports/TutorialPort.h"
#include "versus/match/BlitzManager.h"
#include "versus/match/Bonuses.h"
#include "versus/match/offline/OfflineSocket.h"

namespace game
{
namespace
{
void Shout(const WSShout& shout)
{
    BlitzManager& match = BlitzManager::Instance();
    match.OnShout(match.CurrentTopic().Topic, shout);
}
}

int64_t OfflineSocket::Now() const
{
    return _madeAt + static_cast<int64_t>(_made.Age().TotalMilliseconds());
}

void OfflineSocket::Tick()
{
    _serverTm = Now();
    switch (state)
    {
    case EGameState::READY:
        return TickReady();
    case EGameState::COUNTDOWN:
    case EGameState::PLAYING:
        return TickPlay();
    case EGameState::PAUSE:
        return _room->ShiftClocks(1000);
    default:
        return;
    }
}

// The first of them takes the player into the game's scene, and its loading takes the room on. The count is
// for a scene that never comes up.
void OfflineSocket::TickReady()
{
    if (_readyCount >= 0)
    {
        --_readyCount;
        return Shout(WSBlitzReadyData(0, {}, {}, _serverTm));
    }
    state = EGameState::LOADING;
    BlitzManager::Instance().ChangeGameState(EGameState::LOADING);
}

void OfflineSocket::TickPlay()
{
    if (_room->StartTm() == 0)
        _room->Start(_serverTm);
    _room->areBotsIdle = TutorialPort::Current().IsPlayingTutorial();
    // He learns of bombs in the lesson after these.
    _room->areBotsPeaceful =
        BlitzManager::Instance().IsInLesson({TutorialPort::VERSUS_LESSON, TutorialPort::ATTACK_LESSON});
    const BlitzRoom::Tick tick = _room->Play(_serverTm);
    HoldClocks();
    Report(tick);
}

void OfflineSocket::HoldClocks()
{
    const auto hold = [](BlitzBot& player, int leastSeconds)
    {
        const int missing = leastSeconds - player.RemainTime();
        if (!player.IsOut && leastSeconds > 0 && missing > 0)
            player.AddTime(missing * 1000);
    };
    hold(*_me, _leastSecondsOfMe);
    for (BlitzBot* bot : _bots)
        hold(*bot, _leastSecondsOfBots);
}

// The end of the match may come with any of these; then the room is gone.
void OfflineSocket::Report(const BlitzRoom::Tick& tick)
{
    const auto timer = _timer;
    for (const BlitzRoom::Attack& attack : tick.attacks)
        TakeAttack(attack);
    if (!timer->ended && !tick.knockedOut.empty())
        ReportKnockOuts(tick.knockedOut);
    if (timer->ended)
        return;
    const int seconds = _room->PlaySeconds();
    if (tick.isRemainFive)
        Shout(WSBlitzGameData(WSBlitzGameData::TYPE_TEMP_REMAIN_FIVE_TIMES, seconds, _serverTm, {},
                              std::to_string(_room->PlayingCount())));
    if (timer->ended)
        return;
    WSBlitzGameData game(WSBlitzGameData::TYPE_MESSAGE_RUNNING, seconds, _serverTm, {}, {});
    for (const WSBlitzGameData::UserDataPtr& user : tick.users)
        game.AddUser(user);
    if (_room->PlayingCount() == 0)
        state = EGameState::Finish;
    Shout(game);
}

// Talent and boost make the player's share larger than what he has dealt.
void OfflineSocket::ReportKnockOuts(const std::vector<const BlitzBot*>& losers)
{
    const float extra = TalentBonus(ETalentType::AdditionalContributePoint) +
                        BoostBonus(EBoostType::AdditionalContributePoint);
    WSShoutUpdateUserStatus status;
    status.SetTm(_serverTm);
    for (const BlitzBot* loser : losers)
    {
        status.AddFinishTarget(loser->UserId);
        WSShoutUpdateUserStatus::Damage damage{.UserId = loser->UserId, .DealingData = loser->DealingData};
        if (int64_t* mine = damage.DealingData.Find(_me->UserId))
            *mine += static_cast<int64_t>(extra * 1000);
        status.AddDamage(std::move(damage));
    }
    Shout(status);
}

void OfflineSocket::TakeAttack(const BlitzRoom::Attack& attack)
{
    if (attack.target != _me->UserId)
    {
        EngineExtension::CreateEntityData(
            BlitzWatchingAttack{.FromId = attack.from, .TargetId = attack.target});
        return;
    }
    WSBattleData battle(WSBattleData::BATTLE_TYPE_ATTACK, attack.from);
    battle.SetTarget(attack.target).SetValue(attack.blockType).SetCount(attack.count);
    BlitzManager& match = BlitzManager::Instance();
    match.OnBattle(match.CurrentTopic().Topic, battle);
}
}
