// Attacks on others, and theirs on the player.
#include "framework/core/log/SDebug.h"
#include "framework/core/news/ObserverManager.h"
#include "framework/core/settings/EScene.h"
#include "framework/core/text/QELCommon.h"
#include "puzzle/model/EConfig.h"
#include "puzzle/model/records/Versus.h"
#include "puzzle/model/store/IGEntityManager.h"
#include "puzzle/ports/TutorialPort.h"
#include "versus/match/BlitzManager.h"
#include "versus/match/Bonuses.h"
#include "versus/match/PlayersOwn.h"
#include "versus/ports/BarsPort.h"
#include "versus/ports/MatchScreensPort.h"

#include <algorithm>
#include <set>

namespace game
{
// ---- The player attacks

void BlitzManager::RoyalAttack(int index, int blockType)
{
    // In the blitz scene but outside a running game, the attack entity still comes, without a
    // target and without counting for the lesson. The later checks all assume a game that runs.
    if (!IsPlaying())
    {
        if (EScene::IsBlitzModeScene())
            EngineExtension::CreateEntityData(BlitzAttack{.Index = index, .BlockType = blockType});
        return;
    }
    if (IsInLesson({TutorialPort::VERSUS_LESSON}))
        return;
    TutorialPort::Current().Count(TutorialPort::ATTACK_LESSON);
    // Places may have shifted since the last attack, so the set is picked again right before one
    // id is drawn from it. A manual choice passes through unchanged.
    UpdateTarget();
    const std::string target = GetAttackTargetId();
    if (target.empty())
        return;
    // The cast drops the fraction and the lower bound keeps the plain attack: a boost of 0 gives 1
    // attack, and one of 2.7 gives 2.
    const int count = std::max(1, static_cast<int>(BoostBonus(EBoostType::MultipleAttack)));
    EngineExtension::CreateEntityData(
        BlitzAttack{.TargetId = target, .Index = index, .BlockType = blockType, .AttackCount = count});
}

void BlitzManager::SendAttackMessage(const std::string& targetId, int blockType, bool isCounter, int count)
{
    if (_match.state == EGameState::Finish)
        return;
    // Points change only for an attack that isn't a counter, by the mode set at this moment. A
    // counter still goes to the room below.
    if (!isCounter)
        ChangeAttackPoint(GetAttackPoint(BlitzQuickTarget()));
    // The sign is the only mark of a counter in the message: block type 3 goes out as 3 for an
    // attack and as -3 for a counter.
    _match.room->OnAttack(targetId, isCounter ? -blockType : blockType, count);
}

void BlitzManager::SendCreateSpecialBlockMessage(int blockType)
{
    if (_match.state != EGameState::Finish)
        _match.room->OnCreateSpecialBlock(blockType);
}

void BlitzManager::SendEmojiMessage(const std::string& emojiName)
{
    _match.room->OnEmoji(emojiName);
}

// A bomb of somebody's has gone off on the player's board.
void BlitzManager::sendBombExplosionMessage(int blockType, const std::string& attackerId, bool isCounter)
{
    if (_match.state == EGameState::Finish)
        return;
    // The damage depends on how long the game has run, and counters have a table of their own. It
    // is worked out in seconds but sent in milliseconds, so 1.5 becomes 1500.
    const Static& values = Static::Instance();
    const float seconds = isCounter ? values.BlitzCounterDamage(blockType, PlaySeconds())
                                    : values.BlitzDamage(blockType, PlaySeconds());
    _match.room->OnExplodeBomb(attackerId, static_cast<int64_t>(seconds * 1000));
}

// The board is there. Asked again while the room waits: it may have missed it.
void BlitzManager::SendLoadingCompleteMessage()
{
    _match.isLoaded = true;
    _match.room->OnLoadingComplete();
}

// ---- Others attack

void BlitzManager::OnBattle(const std::string& topic, const WSBattleData& action)
{
    if (!CheckTopic(topic))
        return;
    if (action.type == WSBattleData::BATTLE_TYPE_EMOJI)
        MatchScreensPort::Current().ShowEmoji(action.user_id, action.chat_value);
    if (action.type != WSBattleData::BATTLE_TYPE_ATTACK || action.target.empty())
        return;
    // The player's own attack on somebody else fits neither branch, so it makes no watching entity
    // here.
    if (action.target == PlayersOwnId())
        TakeAttack(action);
    else if (action.user_id != PlayersOwnId())
        WatchAttack(action.user_id, action.target);
}

void BlitzManager::TakeAttack(const WSBattleData& attack)
{
    constexpr int CELLS = EConfig::Screen::SCREEN_COL_COUNT * EConfig::Screen::SCREEN_ROW_COUNT;
    // The count comes from a message, so it is capped at the number of cells before it is
    // multiplied. The queue has the same cap: with an offset of 3, a count of 2 asks for 6 bombs,
    // but a queue four short of full takes only 4 and drops the rest.
    const int bombs = std::min(attack.count, CELLS) * Static::RoyalBombCreateOffset(PlayingUserCount());
    for (int i = 0; i < bombs && std::ssize(_match.bombCreateQueue) < CELLS; ++i)
        _match.bombCreateQueue.push_back({.from = attack.user_id, .blockType = attack.value});
    // The attacker is news even if the full queue took none of his bombs.
    if (bombs > 0 && _match.news)
        _match.news->Damage.Send(attack.user_id);
}

// Takes one bomb per call, in the order of arrival, so a large attack is spread over several
// calls. The bomb leaves the queue before the observers hear of it, so they may add to the queue
// meanwhile.
void BlitzManager::UpdateBombCreate()
{
    if (_match.bombCreateQueue.empty())
        return;
    const OneMatch::Bomb bomb = std::move(_match.bombCreateQueue.front());
    _match.bombCreateQueue.pop_front();
    ObserverManager::it().Dispatch(EObserverEventKey::BLITZ_ATTACKED,
                                   QELCommon::Hash("from", bomb.from, "blockType", bomb.blockType));
}

void BlitzManager::WatchAttack(const std::string& from, const std::string& target) const
{
    const auto isPlaying = [this](const std::string& id)
    {
        // Before the first running message there is no game data, and then nobody counts as
        // playing and no attack is shown.
        const UserDataPtr user = _match.runningGameData ? _match.runningGameData->GetUserData(id) : nullptr;
        return user && user->IsPlaying();
    };
    if (!isPlaying(from) || !isPlaying(target))
        return;
    SDebug::LogWarning(platform::Format("[BlitzManager::RxSub.OtherDamage] {0} =ATTACK=> {1}", from, target));
    EngineExtension::CreateEntityData(BlitzWatchingAttack{.FromId = from, .TargetId = target});
}

// ---- A moment later

// Each is news once, however often he has attacked meanwhile.
void BlitzManager::TellOfAttackers(const std::vector<std::string>& attackers) const
{
    // The set drops repeats, so the ids a, b, a give two pieces of news. Ids without a profile are
    // passed over.
    for (const std::string& id : std::set(attackers.begin(), attackers.end()))
        if (TryGetProfileData(id))
            BarsPort::Current().TellAttack(id);
}

void BlitzManager::TakeKillBonus(const KillBonusInfo& kill)
{
    if (_match.state == EGameState::Finish)
        return;
    // Only the boost loses its fraction: 1.5 for the rank, 0.5 from the talent and a boost of 1.9
    // make 1.5 + 0.5 + 1 = 3 seconds, sent as 3000.
    const float seconds = Static::Instance().RoyalKoBonusTime(kill.ContributionRank) +
                          TalentBonus(ETalentType::AdditionalKillBonusTime) +
                          std::trunc(BoostBonus(EBoostType::AdditionalKillBonusTime));
    if (seconds > 0)
        sendAddTimeMessage(static_cast<int64_t>(seconds * 1000));
    // The knock-out is shown even where it brings no time.
    if (const ProfileData* loser = TryGetProfileData(kill.TargetId))
        BarsPort::Current().ShowKnockOut(*loser, seconds);
}
}
