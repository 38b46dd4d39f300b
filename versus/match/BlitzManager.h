#pragma once

#include "framework/core/behaviours/QELBehaviour.h"
#include "platform/time/Routine.h"
#include "puzzle/model/state/PlayedGame.h"
#include "puzzle/ports/EGameState.h"
#include "realtime/channel/IWebsocketEvent.h"
#include "versus/match/BlitzStatic.h"
#include "versus/match/BlitzTargets.h"
#include "versus/match/MatchRoom.h"
#include "versus/match/RoomNews.h"

#include <cstdint>
#include <deque>
#include <exception>
#include <memory>
#include <optional>
#include <string>
#include <vector>

namespace game
{
class BlitzController;
class OfflineSocket;

// The player's game against others, from the search for a room to its ranking. What its room tells drives it,
// and what he does goes to that room. Which kind of room it is makes no difference.
//
// Players and places are BlitzPlayers', whom an attack hits is BlitzTargets'.
class BlitzManager final : public QELBehaviour, public IWebsocketEvent, public BlitzTargets
{
public:
    using Static = BlitzStatic;
    enum class EGameType : uint8_t
    {
        QuickMatch,
        FriendlyMatch,
    };

    static constexpr std::string_view Offline_Tutorial = BlitzTopic::LESSONS;
    static constexpr std::string_view Offline_RoyalTest = BlitzTopic::FIRST_MATCHES;
    static constexpr std::string_view Offline_QuickGame = "quick:1:0:offline"; // Goes on without a network.

    BlitzManager();
    ~BlitzManager() override;
    static BlitzManager& Instance();
    void Initialize() {} // Called early, so that it exists.

    // ---- How far the game is
    EGameState GameState() const { return _match.state; }
    // Unless forced, it only moves forward, and begins at CREATE or READY. False if it stays.
    bool ChangeGameState(EGameState state, bool forced = false);
    // Answers 0 while the game is in that state, and more once it is past it.
    int CheckGameState(EGameState state) const
    {
        return static_cast<int>(_match.state) - static_cast<int>(state);
    }
    bool IsPlaying() const; // True from the moment on in which the room begins to load.
    // It uses the channel, from the search on.
    bool IsOnline() const
    {
        return !IsOfflineMode() && (_match.isSearching || _match.state != EGameState::NONE);
    }
    WSBlitzGameData::UserData::EState MyState() const;
    const BlitzTopic& CurrentTopic() const { return _match.topic; }
    bool CheckTopic(const std::string& topic) const { return topic == _match.topic.Topic; }
    // Stays what it was after the game. Rooms of bots count as quick matches.
    EGameType RoyalType() const { return _royalType; }
    // Boosts apply to it: it is a quick match, and no lesson.
    bool IsRoyalBoostEnable() const;
    void Clear(); // Forgets the game.

    // ---- What the server has last told of it
    // None before the start.
    const WSBlitzGameData* RunningGameData() const { return _match.runningGameData.get(); }
    int64_t ServerTM() const { return _match.runningGameData ? _match.runningGameData->tm : 0; }
    // Its clock now, in milliseconds since 1970.
    int64_t CurrentServerTm() const { return _match.currentServerTm; }
    int64_t BlitzStartTimestamp() const { return _match.startTimestamp; }
    int PlaySeconds() const;
    // The player's own, without what this match brings. The last one may be counted only while this one runs.
    int LeagueScoreBefore() const { return _match.leagueScore; }
    void NoteLeagueScore(int score) { _match.leagueScore = score; }
    // The moment in which the last place was decided; none before that.
    const std::optional<int64_t>& BlitzEndTimestamp() const { return _match.endTimestamp; }
    // The league counts the match from then on, also if its network is lost.
    void NoteScoreSent() { _match.isScoreSent = true; }
    bool IsScoreSent() const { return _match.isScoreSent; }

    // ---- Friends and foes
    // Who may start the friendly match.
    const std::string& FriendlyHost() const { return _match.friendlyHost; }
    // The one who has hurt the player most, as the ranking has chosen him.
    const std::string& ArchEnemyId() const { return _match.archEnemyId; }
    void SetArchEnemyId(const std::string& id) { _match.archEnemyId = id; }
    // The damage that each has dealt to the player.
    const platform::OrderedMap<std::string, int64_t>& DicArchEnemy() const { return _match.dicArchEnemy; }
    // The players in whose knock-out this one had a share.
    const std::vector<std::string>& GetKillContributeTargets() const { return _match.killContributeTargets; }
    void AddKillContributeTarget(const std::string& id);

    // ---- Into a room (MatchEntry.cpp)
    platform::Routine CO_StartQuickStart(); // Finds a quick match.
    void JoinQuickMatch(const std::string& topic);
    bool IsWaiting() const; // He is in the waiting room.
    void JoinFriendlyBlitz(const std::string& gameId, const std::string& ownerId);
    void SendStartFriendlyMatch();
    // Leads back into a room that he has lost before its game starts.
    platform::Routine Co_ConnectAndJoin();

    // ---- And out of it (MatchExit.cpp)
    void LeaveBlitz(const std::string& topic);
    void Disconnect(bool isIntended);
    void WillExitBlitzScene(bool isIntended); // Leaves the present room, and disconnects.
    void ReturnToLobby(bool quickStart);      // Leaves the game. With `quickStart` the next match follows.
    // Before the lobby is shown again, and after.
    platform::Routine Co_WillExitBlitzGame(bool quickStart);
    platform::Routine CO_OnExitBlitzGame(bool wasOffline, bool quickStart);

    // ---- A room of bots on this device (OfflineMode.cpp)
    OfflineSocket* Offline() const; // None while online.
    bool IsOfflineMode() const { return Offline() != nullptr; }
    bool IsInLesson(std::initializer_list<int> ids) const; // The room plays one of these lessons.
    void StartOfflineMode(std::string_view topic, int bots);
    void StartPractice(int bots); // It has no waiting room.
    void SetOfflineBlitzState(EGameState state);
    void JoinRoyalTuto();
    void TutorialAttacked();

    // ---- Attack points and time (AttackPoints.cpp)
    void ChangeAttackPoint(float delta);
    void UseAttackPoint();                              // 50 become 5 seconds, and each full 100 become 15.
    float GetAttackPoint(EBlitzQuickTarget mode) const; // The points that one attack earns.
    void sendAddTimeMessage(int64_t milliseconds);

    // ---- Attacks (MatchAttacks.cpp)
    // A special block of this kind has gone off on the cell.
    void RoyalAttack(int index, int blockType);
    void SendAttackMessage(const std::string& targetId, int blockType, bool isCounter, int count);
    void sendBombExplosionMessage(int blockType, const std::string& attackerId, bool isCounter);
    void SendCreateSpecialBlockMessage(int blockType);
    void SendEmojiMessage(const std::string& emojiName);
    void SendLoadingCompleteMessage();

    platform::Ref<game::BlitzController> BlitzController; // The rules on the player's own board.

    RoomNews* News() const { return _match.news.get(); } // None between games.

    // ---- The room's messages, also a room of bots'
    void OnJoin(const std::string& topic, const WSPresenceUserData& member) override;
    void OnJoinFailed(const std::string& topic) override;
    void OnJoinAgain(const std::string& topic) override;
    void OnLeave(const std::string& topic, const WSPresenceUserData& member) override;
    void OnShout(const std::string& topic, const WSShout& shout) override;
    void OnPresenceState(const std::string& topic, const std::vector<WSPresenceUserData>& members) override;
    void OnError(const std::string& message) override;
    void OnDisconnected() override;
    void OnBattle(const std::string& topic, const WSBattleData& action) override;
    void OnMessageReceived() override { _match.room->OnMessageReceived(); }

    void OnFrame() override;
    void OnQuit() override { Disconnect(true); }

    // ---- Given by the interface, not used by the game
    // Gives the device some seconds to find its network, and then leads back to the lobby in any case.
    platform::Routine CO_ReConnectToBlitz();
    static void ShowExceptionPopup(const std::exception* error); // Shows nothing for none.

    EGameState OfflineState() const;
    void EndOfflineMode();
    void PauseOfflineMode();
    void ResumeOfflineMode();
    void OffLineTutoBotJoin(int count);
    void OffLineTutoJoinothers(int firstIndex);
    float AttackPoint() const { return _match.attackPoint; }

private:
    void SubscribeStreams();
    void EnterRoom(std::string_view topic);
    void JoinRoom(const std::string& topic); // A room of the server.
    OfflineSocket& OpenRoomOfBots();
    void CloseRoom();

    // ---- MatchEntry.cpp
    platform::Routine Co_Search();
    platform::Routine CO_GetQuickMatchRoom();
    platform::Routine Connect();
    void EndSearch(const std::string& why);
    void ShowWaitingRoom();

    // ---- MatchShouts.cpp
    void Hear(const WSShoutUpdateUserStatus& status);
    void Hear(const WSBlitzReadyData& ready);
    void Hear(const WSBlitzLoadingData& loading);
    void Hear(const WSBlitzGameFinish& finish);
    void Hear(const WSBlitzGameData& game);
    // All else is for the guild's chat.
    template <class Other>
    void Hear(const Other&)
    {
    }
    void TakeTime(int64_t serverTime);
    void NoteContribution(const WSShoutUpdateUserStatus& status, const std::string& me,
                          const std::string& loser);
    void CountDown(int64_t seconds);
    void ShowGame();
    void LogStart();
    void LogAction(std::string_view what, const std::string& room) const;
    void Run(const WSBlitzGameData& game);
    void ShowRunningGame();
    void ShowRemainFive(int playersLeft);

    // ---- MatchEnd.cpp
    void DropOut(const UserDataPtr& user);
    void OnUserTimeout(const UserDataPtr& user);
    void OnBlitzCompleted();
    void Cancel();
    void ShowTimeOver();
    void ShowRanking();
    void TellGuildOfPlace() const;

    // ---- MatchAttacks.cpp
    void UpdateBombCreate();
    void TakeAttack(const WSBattleData& attack);
    void TakeKillBonus(const KillBonusInfo& kill);
    void TellOfAttackers(const std::vector<std::string>& attackers) const;
    void WatchAttack(const std::string& from, const std::string& target) const;

    // ---- MatchExit.cpp
    void LoseConnection();

    // ---- OfflineMode.cpp
    platform::Routine Co_CoverUntilGame() const;
    void ContinueToOffline();

    // All that belongs to one match. The next begins with a new one of these, so nothing of the last is left.
    struct OneMatch
    {
        EGameState state = EGameState::NONE;
        BlitzTopic topic;
        std::unique_ptr<MatchRoom> room = std::make_unique<MatchRoom>(); // Never none.
        std::unique_ptr<RoomNews> news;

        // ---- Search and waiting room
        bool isSearching = false;
        bool hasOwnRoom = false; // This search has opened a room of its own.
        std::string friendlyHost;
        std::optional<int64_t> secondsToStart;
        bool isGameStart = false; // The game's scene shows, or is on its way.
        bool isLoaded = false;    // The board is there, and the room knows.

        // ---- The running game
        std::unique_ptr<WSBlitzGameData> runningGameData;
        int64_t currentServerTm = 0;
        int64_t startTimestamp = 0;
        int leagueScore = 0;
        int aliveUserCount = 0;
        std::deque<UserDataPtr> timeoutUsers; // They are out. The next frame tells of it.
        bool isDecided = false;               // The next frame completes the game.
        std::optional<int64_t> endTimestamp;
        bool isScoreSent = false;

        // ---- Attacks. One bomb falls a frame, so that a burst of them is spread.
        struct Bomb
        {
            std::string from;
            int blockType;
        };
        std::deque<Bomb> bombCreateQueue;
        float attackPoint = 0;
        platform::OrderedMap<std::string, int64_t> dicArchEnemy;
        std::string archEnemyId;
        std::vector<std::string> killContributeTargets;
    };

    OneMatch _match;
    EGameType _royalType = EGameType::QuickMatch;
    platform::RoutineHandle _search;
    platform::RoutineHandle _roomRequest; // Part of the search.
};
}
