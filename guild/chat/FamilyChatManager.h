#pragma once

#include "framework/core/behaviours/QELBehaviour.h"
#include "platform/time/Routine.h"
#include "platform/time/Subject.h"
#include "realtime/channel/IWebsocketEvent.h"
#include "realtime/channel/ProfileData.h"
#include "realtime/chat/ChatMessageModel.h"

#include <cstdint>
#include <deque>
#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

namespace game
{
// The chat of the player's guild: one store of lines, fed by what is said now, by the channel's history and
// by what the game server has written. Without a guild it does nothing.
class FamilyChatManager final : public QELBehaviour, public IWebsocketEvent
{
public:
    using Line = std::shared_ptr<ChatMessageModel>;

    static FamilyChatManager& Instance(); // outlasts the scenes

    // ---- The line to the others
    platform::Routine Connect(); // also when it is connected: joins the guild's topic again
    void Disconnect();           // of all topics, also of a game's room
    void LeaveTopic();           // but stays connected
    static std::string FamilyTopic();

    // ---- What was said, the oldest first
    std::vector<Line> ChatMessages() const;
    std::vector<Line> GSMessageModels() const; // by the game server
    int ChatMessageCount() const { return static_cast<int>(_chatMessages.Size()); }
    Line MyHeartMessage(); // the player's newest request for hearts; may be none
    static bool IsHeartRequestAvailable(const ChatMessageModel* line);
    // Whether an answer still reaches him who wrote such a line.
    static bool IsResponsibleMessage(int32_t kind, const std::string& ownerId);
    const ProfileData* ProfileOf(const std::string& userId) const; // of whoever was seen in the chat
    void ParseAdventureMessageServerModelsInCache(); // takes over what the game server has written
    void UpdateMessageListToStream();                // puts the lines in order and shows them
    std::vector<std::string> SendHeartMessageKey;    // requests that the player has just answered

    const platform::Stream<int>& OnReceiveMessage() const { return _linesChanged; }  // how many there are
    const platform::Stream<int>& OnChangedMember() const { return _membersChanged; } // how many are online
    const platform::Stream<bool>& OnConnection() const { return _connection; }       // made, or lost

    // ---- What the player says
    // False if it could not be sent; the text is still the caller's then.
    bool SendChatMessage(const std::string& text, bool isFilter);
    bool SendEmojiMessage(const std::string& emojiName);
    void SendCreateFriendlyRoyal();                      // asks the guild's members for a game
    void AddChatMessageToQueue(const std::string& text); // said as soon as he is in the chat
    void SendMessagesInQueue();
    platform::Routine Co_SendHundredMessages();

private:
    std::map<std::string, ProfileData> _profiles;
    ChatMessageModelCollectionExtension::ChatMessages _chatMessages;
    Line _myHeartMessage;
    std::deque<std::string> _waiting;
    platform::Subject<int> _linesChanged;
    platform::Subject<int> _membersChanged;
    platform::Subject<bool> _connection;
};
}
