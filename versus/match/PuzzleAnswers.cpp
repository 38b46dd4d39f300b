// What the board and the realtime channel ask of games against others.
#include "events/league/TopLeagueHelper.h"
#include "puzzle/model/state/IGDataPort.h"
#include "puzzle/model/state/PlayedGame.h"
#include "puzzle/ports/VersusPort.h"
#include "realtime/ports/ContributionPort.h"
#include "realtime/ports/VersusChannelPort.h"
#include "versus/league/RoyalTalentController.h"
#include "versus/league/boosts/RoyalBoostController.h"
#include "versus/match/BlitzManager.h"
#include "versus/match/SearchCover.h"
#include "versus/match/board/BlitzController.h"
#include "versus/match/offline/OfflineSocket.h"

namespace game
{
namespace
{
// Asked for at each call, so the adapters below keep no reference to the match and have no state
// of their own.
BlitzManager& Match()
{
    return BlitzManager::Instance();
}

const BlitzStatic& Values()
{
    return BlitzStatic::Instance();
}

// Serves both ports that have a Talent type of their own, as long as it can be built from level
// and value in that order. Where the lookup gives null, the result is an empty Talent{}, so the
// askers need no null check.
template <class Talent>
Talent TalentOf(RoyalTalent::ETalentType type)
{
    const RoyalTalent* talent = RoyalTalentController::MyTalent(type);
    return talent ? Talent{talent->level, talent->value} : Talent{};
}

float BoostOf(RoyalBoost::EBoostType type)
{
    return RoyalBoostController::GetController().GetCurrentBoostValue(type);
}

// Lets the puzzle play against others without knowing the match: it sees only VersusPort, and the
// calls are passed on to BlitzManager, the static values or the boost controller.
class MatchOnBoard final : public VersusPort
{
public:
    IGBlitzController& AddController(platform::Object& object) override
    {
        return object.Add<BlitzController>();
    }
    // The board reports only that blocks were matched. What this is worth is looked up in the
    // static values here and handed to the match as a change of its attack points.
    void AddMatchAttackPoint() override
    {
        Match().ChangeAttackPoint(Values().RoyalAttackPoint(EAttackPointType::BlockMatch));
    }

    void SendLoadingComplete() override { Match().SendLoadingCompleteMessage(); }
    EGameState GameState() const override { return Match().GameState(); }
    void ChangeGameState(EGameState state) override { Match().ChangeGameState(state); }
    void LeaveBlitz(const std::string& topic) override { Match().LeaveBlitz(topic); }
    void Disconnect(bool isAskedFor) override { Match().Disconnect(isAskedFor); }
    platform::Routine Co_ConnectAndJoin() override { return Match().Co_ConnectAndJoin(); }
    platform::Routine Co_WillExitBlitzGame(bool quickStart) override
    {
        return Match().Co_WillExitBlitzGame(quickStart);
    }
    platform::Routine CO_OnExitBlitzGame(bool wasOffline, bool quickStart) override
    {
        return Match().CO_OnExitBlitzGame(wasOffline, quickStart);
    }
    void PauseOfflineGame(bool focus) override
    {
        // Only a room of bots can be held. Offline() gives null for a room on the servers and also
        // when no room is open, and then nothing happens.
        if (OfflineSocket* room = Match().Offline())
            room->PauseGameState(focus);
    }

    EQuickTarget QuickTarget() const override { return Match().BlitzQuickTarget(); }
    void SetQuickTarget(EQuickTarget target) override { Match().SetBlitzQuickTarget(target); }
    void UpdateTargeting() override { Match().UpdateTargetingUI(); }

    Talent TimeTalent() const override { return TalentOf<Talent>(RoyalTalent::ETalentType::IncreaseTime); }
    bool IsRoyalBoostEnable() const override { return Match().IsRoyalBoostEnable(); }
    void UseBoost() override { RoyalBoostController::GetController().ClearFromServer(); }
    float BoostTime() const override { return BoostOf(RoyalBoost::EBoostType::IncreaseTime); }
    void SendAddTime(int64_t milliseconds) override { Match().sendAddTimeMessage(milliseconds); }

    void RoyalAttack(int index, uint8_t blockType) override { Match().RoyalAttack(index, blockType); }
    void SendAttackMessage(const Attack& attack) override
    {
        Match().SendAttackMessage(attack.targetId, attack.blockType, attack.isCounter, attack.count);
    }
    float RoyalCounterRate() const override { return Values().RoyalCounterRate(); }
    void ClearAttackTargets(const std::string& id) override { Match().ClearAttackTargets(id); }
    void ToggleAttackTarget(const std::string& id) override { Match().ToggleAttackTarget(id); }

    // Translates the match's profile into the port's own record, so that the board needn't know
    // the match's type. An id without a profile gives nullopt.
    std::optional<ProfileData> TryGetProfileData(const std::string& id) const override
    {
        const auto* profile = Match().TryGetProfileData(id);
        return profile ? std::optional(ProfileData{profile->Id, profile->Name, profile->ImageUrl})
                       : std::nullopt;
    }
    int PlayingUserCount() const override { return Match().PlayingUserCount(); }
    float RoyalBombInitialTime(int playerCount) const override
    {
        return Values().RoyalBombInitialTime(playerCount);
    }
    int RoyalBombBonusTime() const override { return Values().RoyalBombBonusTime(); }
};

class GameInRoom final : public IGDataPort
{
public:
    // A match may go on unseen while a stage is played.
    bool IsVersusPlaying() const override { return PlayedGame::Current().IsVersus() && Match().IsPlaying(); }
    bool IsTopLeagueRunning() const override
    {
        return TopLeagueHelper::IsTopLeague(TopLeagueHelper::EVENT_ID);
    }
};

class MatchOnChannel final : public VersusChannelPort
{
public:
    void Disconnect(bool isIntended) override
    {
        // ContinueToOffline closes the line and lets the match go on with bots. Without this
        // check, news of a closed line could still reach the match and disconnect a game that no
        // longer needs the channel.
        if (!Match().IsOfflineMode())
            Match().Disconnect(isIntended);
    }
    void HideSearch() override { SearchCover::Hide(); }
};

// Talent and boost are handed out apart and nothing is added up here. BoostValue doesn't look at
// whether boosts are enabled, which is a question of its own.
class ShareInKnockOuts final : public ContributionPort
{
public:
    Talent AdditionalContributePoint() const override
    {
        return TalentOf<Talent>(RoyalTalent::ETalentType::AdditionalContributePoint);
    }
    bool IsRoyalBoostEnable() const override { return Match().IsRoyalBoostEnable(); }
    float BoostValue() const override { return BoostOf(RoyalBoost::EBoostType::AdditionalContributePoint); }
};
}

// The classes above sit in an unnamed namespace, so other files can't name them. These pairs tie
// each one to the port that it implements.
ANSWERS(VersusPort, MatchOnBoard)
ANSWERS(IGDataPort, GameInRoom)
ANSWERS(VersusChannelPort, MatchOnChannel)
ANSWERS(ContributionPort, ShareInKnockOuts)
}
