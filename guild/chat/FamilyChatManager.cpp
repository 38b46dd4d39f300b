/*
 * Runs the guild chat over the websocket channel: it decides when a connection is needed, joins
 * the guild's topic, turns what the channel reports into lines and member counts, and sends what
 * the player says. Callbacks that carry a topic ignore it unless it contains the chat prefix,
 * because the same client also serves the rooms of games. The player's own lines wait in _unheard
 * until they are heard, so that doubtful ones can be sent again after a new join. _hasLine records
 * whether a connection is wanted, not whether there is one.
 */
#include "guild/chat/FamilyChatManager.h"

#include "account/profile/PlayersOwn.h"
#include "framework/core/behaviours/Singletons.h"
#include "framework/core/text/ProjectExtensions.h"
#include "framework/core/text/QelExtensionMethod.h"
#include "framework/ui/popups/PopupManager.h"
#include "framework/ui/popups/SimpleLoading.h"
#include "guild/model/FamilyHelper.h"
#include "guild/model/FamilyInfoUtil.h"
#include "guild/ports/FriendlyMatchPort.h"
#include "native/NetworkHelper.h"
#include "platform/device/Log.h"
#include "platform/time/MessageBus.h"
#include "realtime/channel/WebsocketClient.h"
#include "realtime/ports/GuildChannelPort.h"
#include "realtime/records/guild/SystemLine.h"
#include "server/model/ServerModel.h"
#include "server/model/components/EServerModelUpdateEventKey.h"
#include "server/records/guild/FamilyInfo.h"
#include "server/records/guild/FamilyMemberInfo.h"
#include "server/records/mail/AdventureMessage.h"
#include "server/records/player/EUserFlag.h"
#include "server/statics/service/Systems.h"
#include "services/words/Checker.h"
#include "shell/curtain/SceneLoading.h"
#include "shell/lobby/Lobby.h"
#include "shell/pages/HorizontalScrollSnap.h"
#include "shell/system/PopupRealTimeMaintenance.h"

namespace game
{
using platform::Routine;
using ProjectExtensions::Locale;

FIELDS(FamilyChatManager)

namespace
{
bool IsGuildTopic(const std::string& topic)
{
    // Looks for the prefix anywhere in the topic and doesn't compare the id, so the topic of
    // another guild would pass as well.
    return topic.find(WebsocketClient::TOPIC_CHAT_PREFIX) != std::string::npos;
}

void TellOfMaintenance()
{
    // An open popup is left alone, so repeated attempts to connect don't stack a second one on it.
    if (!PopupManager::Instance().GetPopup<PopupRealTimeMaintenance>())
        PopupRealTimeMaintenance::Tell(Locale("POPUP_REALTIME_CHECK_CHATTING_DESC"));
}

// Answers the channel's port by passing its calls on to the manager. A user without a profile
// gives nullopt, which a caller can tell from an empty name.
class ChatOnChannel final : public GuildChannelPort
{
public:
    void Disconnect() override { FamilyChatManager::Instance().Disconnect(); }
    std::optional<std::string> ProfileName(const std::string& userId) const override
    {
        const ProfileData* profile = FamilyChatManager::Instance().ProfileOf(userId);
        return profile ? std::optional(profile->Name) : std::nullopt;
    }
};
}

ANSWERS(GuildChannelPort, ChatOnChannel)

FamilyChatManager& FamilyChatManager::Instance()
{
    return QelSingletonManager::Get<FamilyChatManager, platform::Lifespan::SESSION>();
}

void FamilyChatManager::OnCreated()
{
    FamilyInfoUtil::OnLeaveFamily().Subscribe(*this,
                                              [this](bool hasLeft)
                                              {
                                                  if (!hasLeft)
                                                      return;
                                                  // All of this belongs to the guild that was left.
                                                  // Entries kept in _unheard would turn doubtful at
                                                  // the next connection and could then be repeated to
                                                  // the members of another guild.
                                                  ForgetLines();
                                                  _profiles.clear();
                                                  _waiting.clear(); // It was for the others there.
                                                  _unheard.clear();
                                              });
    platform::MessageBus::Of<EServerModelUpdateEventKey>().Subscribe(
        *this,
        [this](EServerModelUpdateEventKey key)
        {
            using enum EServerModelUpdateEventKey;
            // A changed set is parsed as a whole, while a single message only brings its own
            // record. A changed response history brings no record here, and just marks the list as
            // stale.
            if (key == adventure_message_set)
                ParseAdventureMessageServerModelsInCache();
            else if (key == adventure_message)
                KeepRecord(ServerModel::Instance().adventure_message());
            if (key == adventure_message_set || key == adventure_message ||
                key == adventure_response_history_set)
                UpdateMessageListToStream();
        });
}

// ---- The line to the others

std::string FamilyChatManager::FamilyTopic()
{
    // Needs a family_info record, whose id follows the prefix: for guild 42 the topic is the
    // prefix and then "42".
    return std::string(WebsocketClient::TOPIC_CHAT_PREFIX) +
           std::to_string(ServerModel::Instance().family_info()->FamilyInfoId());
}

void FamilyChatManager::FollowPage()
{
    const bool isNeeded = IsLineNeeded();
    // The exchange stores the new need and returns the former one, so the rest runs only when the
    // need changes. A connection that fails while the need stays true is therefore not retried
    // from here; that takes a call of BeginConnecting.
    if (std::exchange(_hasLine, isNeeded) == isNeeded)
        return;
    if (isNeeded)
        return BeginConnecting();
    // A Connect that still waits would otherwise go on after the line was given up, and tell the
    // listeners its result.
    _connecting.Stop();
    // An online match goes on using the same connection. Then only the guild's topic and this
    // subscription are given up, as Disconnect would cut off the match too.
    if (!FriendlyMatchPort::Current().IsOnline())
        return Disconnect();
    LeaveTopic();
    WebsocketClient::Instance().UnsubscribeWebsocketEvent(*this);
    // After unsubscribing, no callback will come to empty the store, so it is done here.
    ForgetLines();
}

// On the way to another page nothing changes yet.
bool FamilyChatManager::IsLineNeeded() const
{
    if (!PlayerHasGuild() || FriendlyMatchPort::Current().IsOnline())
        return false;
    // The manager holds one reference itself, so a count of 2 or more means that somebody keeps a
    // copy from HoldLine. It counts on whatever page the player is, but not against the test
    // above: without a guild, or in an online match, holding has no effect.
    if (_line.use_count() > 1)
        return true;
    const Lobby* lobby = Lobby::Instance();
    if (!lobby || !lobby->LobbyUI().IsActive() || SceneLoading::IsActive() || !FamilyHelper::IsOpen())
        return false;
    return lobby->ScrollSnap().IsLerp() ? _hasLine : Lobby::IsAt(EPageType::FAMILY);
}

void FamilyChatManager::BeginConnecting()
{
    // At most one Connect may run, or each of them would report its own result.
    _connecting.Stop();
    _connecting = StartRoutine(Connect());
}

Routine FamilyChatManager::Connect()
{
    if (!PlayerHasGuild())
        co_return;
    if (IsUnderRepair())
    {
        TellOfMaintenance();
        co_return;
    }
    WebsocketClient& client = WebsocketClient::Instance();
    // Subscribing and resetting _hasJoined must come before the wait, because OnConnected may be
    // called during it and sets the flag.
    client.SubscribeWebsocketEvent(*this);
    _hasJoined = false;
    co_await client.CO_Connect(RealTimeAddress::EType::Chatting);
    if (!client.IsConnected())
    {
        // The loading sign waits for a history, which can't come without a connection.
        SimpleLoading::Hide(LAST_CHAT, true);
        _connection.Send(false); // The listeners offer him to try again.
    }
    else if (!_hasJoined)
        OnConnected();
}

bool FamilyChatManager::HasLostLine() const
{
    // A running attempt doesn't count as a loss yet. During maintenance the answer is false too,
    // since another try would only end at the popup in Connect.
    return _hasLine && !_connecting.IsRunning() && !WebsocketClient::Instance().IsConnected() &&
           !IsUnderRepair();
}

bool FamilyChatManager::IsUnderRepair()
{
    // Only the exact text "0" switches the chat off; any other value leaves it on.
    return ServerStatics::Systems::GetValue(WebsocketClient::KEY_FAMILY_CHAT_ENALBE) == "0";
}

// Who was still waiting for a connection must not take the next one, of whatever server, for his own.
void FamilyChatManager::Disconnect()
{
    WebsocketClient::Instance().Disconnect();
    WebsocketClient::Instance().UnsubscribeWebsocketEvent(*this);
}

void FamilyChatManager::LeaveTopic()
{
    WebsocketClient::Instance().LeaveTopic(FamilyTopic());
}

void FamilyChatManager::OnConnected()
{
    _hasJoined = true;
    // Whether earlier lines have arrived is open again after a new connection, so even repeated
    // ones become doubtful, unlike in OnJoinAgain. The states are set before joining because the
    // history that follows the join is what settles them.
    for (OwnLine& own : _unheard)
        own.state = OwnLine::DOUBTFUL;
    WebsocketClient::Instance().JoinTopic(FamilyTopic());
    _connection.Send(true);
}

// The list goes on showing its lines; the next history fills the store anew.
void FamilyChatManager::OnDisconnected()
{
    // _hasLine stays as it is, so HasLostLine can report the loss and FollowPage sees no change to
    // act on.
    WebsocketClient::Instance().UnsubscribeWebsocketEvent(*this);
    ForgetLines();
    SimpleLoading::Hide(LAST_CHAT, true);
    MembersChanged();
    _connection.Send(false);
}

void FamilyChatManager::OnError(const std::string& message)
{
    platform::Log::Error("[FamilyChataManager-OnError] " + message);
}

// ---- Who is there

void FamilyChatManager::MembersChanged()
{
    // The number comes from the client and not from _profiles, because OnLeave doesn't remove
    // anybody there.
    _membersChanged.Send(WebsocketClient::Instance().GetOnlineIdCount(FamilyTopic()));
}

void FamilyChatManager::Remember(const WSPresenceUserData& member)
{
    if (!WSPresenceUserDataExtension::IsNull(member))
        _profiles[member.user_id] = {
            .Id = member.user_id, .Name = member.user_name, .ImageUrl = member.user_img};
}

// The pointer leads into the map. New members don't move the entry, but leaving the guild clears
// the map and ends it, so it must not be kept for later.
const ProfileData* FamilyChatManager::ProfileOf(const std::string& userId) const
{
    const auto found = _profiles.find(userId);
    return found == _profiles.end() ? nullptr : &found->second;
}

void FamilyChatManager::OnJoin(const std::string& topic, const WSPresenceUserData& member)
{
    if (!IsGuildTopic(topic) || WSPresenceUserDataExtension::IsNull(member))
        return;
    Remember(member);
    MembersChanged();
    SendMessagesInQueue();
}

// What was repeated already isn't again: it may be what the server can't take.
void FamilyChatManager::OnJoinAgain(const std::string& topic)
{
    if (!IsGuildTopic(topic))
        return;
    for (OwnLine& own : _unheard)
        if (own.state == OwnLine::SAID)
            own.state = OwnLine::DOUBTFUL;
}

// His guild may have sent him away while he was in a room of its friendly matches.
void FamilyChatManager::OnJoinFailed(const std::string& topic)
{
    if (!IsGuildTopic(topic))
        return;
    _hasNewMembers = true;
    _connection.Send(false);
}

void FamilyChatManager::OnPresenceState(const std::string& topic,
                                        const std::vector<WSPresenceUserData>& members)
{
    if (!IsGuildTopic(topic))
        return;
    for (const WSPresenceUserData& member : members)
        Remember(member);
    MembersChanged();
    SendMessagesInQueue();
}

void FamilyChatManager::OnLeave(const std::string& topic, const WSPresenceUserData& member)
{
    if (!IsGuildTopic(topic) || WSPresenceUserDataExtension::IsNull(member))
        return;
    // Only the player's own leaving empties the store. When another member goes, just the number
    // changes, and his profile stays for the lines he has written.
    if (member.user_id == PlayersOwnId())
        ForgetLines();
    MembersChanged();
}

// ---- What the player says

// It takes a while until a connection hears that the network has gone.
bool FamilyChatManager::CanSpeak()
{
    const bool canSpeak = WebsocketClient::Instance().IsConnected() && NetworkHelper::IsOnline();
    if (!canSpeak)
        _connection.Send(false);
    return canSpeak;
}

void FamilyChatManager::Say(int32_t kind, const std::string& content)
{
    const auto line = std::make_shared<ChatMessageModel>(kind);
    line->SetContent(content).SetSenderInfo(PlayersOwnId(), PlayersOwnName());
    // The line is noted before it is sent, so that its echo finds the entry. Entry and message
    // share one object, so a repeat sends the same line again.
    _unheard.push_back({.line = line});
    Send(line);
}

void FamilyChatManager::Send(const Line& line)
{
    WebsocketClient::Instance().SendText(line->ToJsonString(), FamilyTopic(), ENetEvent::shout);
}

// The connection may have been dead without anybody knowing. The history tells what has arrived of all that
// he said before he joined.
void FamilyChatManager::SayAgain()
{
    // The history must have gone through NoteHeard first; otherwise lines that did arrive would
    // still be here and be said twice.
    for (OwnLine& own : _unheard)
    {
        if (own.state != OwnLine::DOUBTFUL)
            continue;
        // In this state a second call passes the entry over, until OnConnected makes it doubtful
        // again.
        own.state = OwnLine::REPEATED;
        Send(own.line);
    }
}

void FamilyChatManager::NoteHeard(const ChatMessageModel& line)
{
    // Compares keys and not pointers, since the line that is heard is an object of its own.
    // Without a match the list stays as it is.
    std::erase_if(_unheard,
                  [&line](const OwnLine& own) { return WSChatData::KeyOf(*own.line) == line.key(); });
}

bool FamilyChatManager::SendChatMessage(const std::string& text, bool isFilter)
{
    if (!CanSpeak())
        return false;
    std::string allowed = text;
    if (isFilter)
    {
        QelBannedWords::Checker& words = QelBannedWords::Checker::Instance();
        // While the word list isn't ready, nothing is sent rather than something unfiltered, and
        // the caller keeps his text.
        if (!words.IsInited())
            return false;
        words.CheckAndReplace(QelBannedWords::ECheckStyle::CAREFULLY, false, text, "*", allowed);
    }
    Say(EChatMsgID::GEN_MESSAGE, allowed);
    // This says only that the line was handed to the channel. Whether it has arrived shows later,
    // when NoteHeard removes it from _unheard.
    return true;
}

bool FamilyChatManager::SendEmojiMessage(const std::string& emojiName)
{
    if (!CanSpeak())
        return false;
    Say(EChatMsgID::EMOJI_MESAAGE, emojiName);
    return true;
}

void FamilyChatManager::SendCreateFriendlyRoyal()
{
    WebsocketClient::Instance().SendPacket(MsgMap(), FamilyTopic(), ENetEvent::create_game);
}

void FamilyChatManager::AddChatMessageToQueue(const std::string& text)
{
    _waiting.push_back(text);
}

void FamilyChatManager::SendMessagesInQueue()
{
    const WebsocketClient& client = WebsocketClient::Instance();
    const std::string ownId = PlayersOwnId();
    // Being connected isn't enough: the player must also be listed as online in the topic. That
    // becomes true with the presence events, which is why OnJoin and OnPresenceState call this.
    if (_waiting.empty() || !client.IsConnected() || !client.IsOnlineId(FamilyTopic(), ownId))
        return;
    // Each call takes one text, the oldest, so three that wait need three calls. It goes out
    // without the word filter.
    const std::string text = _waiting.front();
    _waiting.pop_front();
    SendChatMessage(text, false);
}

// Says the numbers 0 to 199 with half a second before each, which takes about 100 seconds in all.
// The result of a send isn't looked at, so the count goes on without a connection too.
Routine FamilyChatManager::Co_SendHundredMessages()
{
    constexpr int COUNT = 200;
    constexpr float PAUSE = 0.5f;
    for (int number = 0; number < COUNT; ++number)
    {
        co_await platform::Seconds(PAUSE);
        SendChatMessage(std::to_string(number), true);
    }
}

// ---- What others say

void FamilyChatManager::OnShout(const std::string& topic, const WSShout& shout)
{
    if (!IsGuildTopic(topic))
        return;
    const auto* application = std::get_if<WSJoinSysyemData>(&shout);
    // A decided application adds no line. The SystemLine is built just for its key, by which
    // CompleteMessage can find the question that was asked before.
    if (application && application->completed) // Another leader has decided it.
        CompleteMessage(SystemLine::Of(*application, "")->key());
    else
        Hear(ChatLineOf(shout));
}

void FamilyChatManager::OnNewGameStatus(const std::string& topic, const WSShoutFriendlyStatusUpdate& status)
{
    if (IsGuildTopic(topic))
        Hear(status.ParseToChatMessage());
}

// Whoever has opened a game goes there himself; the others join by its bubble.
void FamilyChatManager::OnGameCreated(const std::string& topic, const WSCreateGameData& game)
{
    if (!IsGuildTopic(topic) || !game.IsMyGame())
        return;
    FriendlyMatchPort::Current().EnterOwn(game.game_id, game.owner);
    // Only the guild's topic is left; the connection stays open for the match.
    LeaveTopic();
}

// ---- Questions

FamilyChatManager::Line FamilyChatManager::MyHeartMessage()
{
    // The line found last time is used as long as its request stands. After that the whole store
    // is searched, and each later match replaces the earlier one. The search doesn't look at the
    // age, so its result may be a request that has run out.
    if (IsHeartRequestAvailable(_myHeartMessage.get()))
        return _myHeartMessage;
    _myHeartMessage = nullptr;
    for (const Line& line : ChatMessages()) // The youngest comes last.
    {
        if (line->m_id() == EChatMsgID::HEART_SEND_MESSAGE && line->isMyMessage())
            _myHeartMessage = line;
    }
    return _myHeartMessage;
}

bool FamilyChatManager::IsHeartRequestAvailable(const ChatMessageModel* line)
{
    if (!line || !EChatMsgID::IsHeartRequestMessage(line->m_id()))
        return false;
    const auto asked = ServerTime::FromUnixMilliseconds(static_cast<double>(line->created()));
    // The last moment still counts: with four hours, a request made at 08:00 stands up to and
    // including 12:00.
    return ServerTime::Now() <= asked + HeartRequestTime();
}

platform::TimeSpan FamilyChatManager::HeartRequestTime()
{
    constexpr int FOUR_HOURS = 14'400;
    // The value is read in seconds, with 14,400 given as the fallback.
    return platform::TimeSpan::FromSeconds(
        ServerStatics::Systems::GetValue("heart_request_timer", FOUR_HOURS));
}

ServerTime FamilyChatManager::NextHeartRequest()
{
    // Counts from the user flag and not from a line in the store, so the answer doesn't depend on
    // the chat having been loaded. The flag is text in Unix milliseconds: 1,000,000 and a wait of
    // four hours, or 14,400,000, give 15,400,000.
    const std::string last = ServerModel::Instance().GetUserFlag(EUserFlag::LAST_HEART_SEND);
    return ServerTime::FromUnixMilliseconds(static_cast<double>(QelExtensionMethod::ToLong(last))) +
           HeartRequestTime();
}
}
