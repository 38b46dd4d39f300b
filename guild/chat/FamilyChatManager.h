#pragma once

#include "framework/core/behaviours/QELBehaviour.h"
#include "framework/core/time/ServerTime.h"
#include "platform/data/TimeSpan.h"
#include "platform/time/Routine.h"
#include "platform/time/Subject.h"
#include "realtime/channel/IWebsocketEvent.h"
#include "realtime/channel/ProfileData.h"
#include "realtime/chat/ChatMessageModel.h"
#include "server/records/base/RecordPtr.h"

#include <cstdint>
#include <deque>
#include <map>
#include <memory>
#include <string>
#include <vector>

namespace game
{
namespace ServerDatas
{
struct AdventureMessage;
}

// The chat of the player's guild: one store of lines, fed by what is said now, by the channel's history and
// by what the game server has written. Without a guild it does nothing.
//
// Lines that come are put in order, and shown, once in a frame: ChatLines.cpp.
class FamilyChatManager final : public QELBehaviour, public IWebsocketEvent
{
public:
    using Line = std::shared_ptr<ChatMessageModel>;

    static constexpr int CACHED_CHATMESSAGEMODEL_CLEAR_COUNT = 150; // Only lines of members count.
    // Names the loading sign that waits for the history.
    static constexpr std::string_view LAST_CHAT = "LAST_CHAT";

    static FamilyChatManager& Instance(); // It outlasts the scenes.

    // ---- The line to the others. A member has it while the page of his guild shows, and nowhere else unless
    // somebody holds it; a match takes it over.
    std::shared_ptr<const void> HoldLine() const { return _line; }
    void BeginConnecting();      // Also opens a line again that was lost.
    bool HasLostLine() const;    // It was lost, or could not be had, and nobody has asked for it since.
    void Disconnect();           // Leaves all topics, also a game's room.
    static bool IsUnderRepair(); // The server has switched the chat off.
    void LeaveTopic();           // Stays connected.
    static std::string FamilyTopic();

    // ---- What was said, the oldest first
    std::vector<Line> ChatMessages() const;
    std::vector<Line> GSMessageModels() const; // Those that the game server has written.
    int ChatMessageCount() const { return static_cast<int>(_chatMessages.Size()); }
    static platform::TimeSpan HeartRequestTime(); // How long a request stands before the next may follow.
    static ServerTime NextHeartRequest();         // The time from which on the player may ask again.
    const ProfileData* ProfileOf(const std::string& userId) const; // None unless he was seen in the chat.
    void ParseAdventureMessageServerModelsInCache(); // Takes over what the game server has written.
    std::string LatestRecordKey() const;             // The game server's latest line; empty for none.
    void UpdateMessageListToStream() { _isStale = true; }
    void CompleteMessage(const std::string& key); // Nobody needs to answer it any more.
    std::vector<std::string> SendHeartMessageKey; // Requests that the player has just answered.

    const platform::Stream<int>& OnReceiveMessage() const { return _linesChanged; }  // The number of lines.
    const platform::Stream<int>& OnChangedMember() const { return _membersChanged; } // How many are online.
    const platform::Stream<bool>& OnConnection() const { return _connection; }       // Made, or lost.

    // ---- What the player says
    // False if it could not be sent; the text is still the caller's then.
    bool SendChatMessage(const std::string& text, bool isFilter);
    bool SendEmojiMessage(const std::string& emojiName);
    void SendCreateFriendlyRoyal();                      // Asks the guild's members for a game.
    void AddChatMessageToQueue(const std::string& text); // Said as soon as the player is in the chat.
    void SendMessagesInQueue();                          // Sends the first that waits.

    void OnCreated() override;
    void OnFrame() override;

    // ---- What the channel tells
    void OnConnected() override;
    void OnDisconnected() override;
    void OnError(const std::string& message) override;
    void OnJoin(const std::string& topic, const WSPresenceUserData& member) override;
    void OnJoinFailed(const std::string& topic) override;
    void OnJoinAgain(const std::string& topic) override;
    void OnLeave(const std::string& topic, const WSPresenceUserData& member) override;
    void OnPresenceState(const std::string& topic, const std::vector<WSPresenceUserData>& members) override;
    void OnShout(const std::string& topic, const WSShout& shout) override;
    void OnLastChat(const std::string& topic, const WSLastChatData& history) override;
    void OnGameCreated(const std::string& topic, const WSCreateGameData& game) override;
    void OnNewGameStatus(const std::string& topic, const WSShoutFriendlyStatusUpdate& status) override;

    // ---- Given by the interface, not used by the game
    Line MyHeartMessage(); // The player's newest request for hearts; may be none.
    static bool IsHeartRequestAvailable(const ChatMessageModel* line);
    platform::Routine Co_SendHundredMessages();

private:
    using Record = ServerDatas::RecordPtr<ServerDatas::AdventureMessage>;

    struct OwnLine
    {
        enum EState
        {
            SAID,     // since he joined
            DOUBTFUL, // From before: the history will tell.
            REPEATED, // It wasn't in the history.
        };
        Line line;
        EState state = SAID;
    };

    void FollowPage();
    bool IsLineNeeded() const;
    platform::Routine Connect(); // If it is connected already, it joins the guild's topic again.
    bool CanSpeak();             // Tells the listeners if there is no connection.
    void Say(int32_t kind, const std::string& content);
    static void Send(const Line& line);
    void SayAgain();
    void NoteHeard(const ChatMessageModel& line);
    void MembersChanged();
    void Remember(const WSPresenceUserData& member);

    // ---- The store (ChatLines.cpp)
    void Hear(const Line& line);
    void Keep(const Line& line);
    void KeepRecord(const Record& record);
    void LoadApplicants();
    void Prune();
    void LoadGuild();
    void ForgetLines();

    const std::shared_ptr<const void> _line = std::make_shared<const int>();
    bool _hasLine = false; // Stays true when only the network fails.
    platform::RoutineHandle _connecting;
    std::map<std::string, ProfileData> _profiles;
    ChatMessageModelCollectionExtension::ChatMessages _chatMessages;
    std::map<std::string, Record> _knownRecords; // By their lines' keys; none for what was only heard.
    Line _myHeartMessage;
    std::deque<std::string> _waiting;
    std::vector<OwnLine> _unheard; // What he has said, until the channel tells it to all.
    platform::Subject<int> _linesChanged;
    platform::Subject<int> _membersChanged;
    platform::Subject<bool> _connection;
    bool _hasJoined = false;     // Set back by Connect.
    bool _isStale = false;       // The lines have changed in this frame.
    bool _hasNewMembers = false; // Somebody has joined or left the guild.
    bool _loadsGuild = false;
};
}
