// The store of the chat's lines: what comes in, in which order, and what has to go.
#include "account/profile/PlayersOwn.h"
#include "framework/core/text/QelExtensionMethod.h"
#include "framework/ui/popups/SimpleLoading.h"
#include "guild/chat/FamilyChatManager.h"
#include "guild/model/FamilyInfoUtil.h"
#include "guild/model/MemberRights.h"
#include "guild/ports/GuildPagePort.h"
#include "platform/data/JsonNode.h"
#include "server/model/ServerModel.h"
#include "server/model/cache/ServerModelCacheController.h"
#include "server/records/guild/FamilyInfo.h"
#include "server/records/guild/FamilyMemberInfo.h"
#include "server/records/mail/AdventureMessage.h"
#include "shell/lobby/Lobby.h"

#include <set>

namespace game
{
using Line = FamilyChatManager::Line;

namespace
{
bool IsOfOwnGuild(const ServerDatas::AdventureMessage& record)
{
    return PlayerHasGuild() &&
           record.fam_id() == std::to_string(ServerModel::Instance().family_info()->FamilyInfoId());
}

ServerTime WrittenAt(const ChatMessageModel& line)
{
    return ServerTime::FromUnixMilliseconds(static_cast<double>(line.created()));
}

// No calendar has the time of another one, which would stand below or above all others for good.
bool IsDated(const ChatMessageModel& line)
{
    return WrittenAt(line).UnixMilliseconds() == static_cast<double>(line.created());
}

ServerTime TimeOfJoining()
{
    const auto& me = FamilyInfoUtil::meMemberInfo();
    return (me ? ServerTime::Parse(me->created()) : std::nullopt).value_or(ServerTime::UNIX_EPOCH);
}

// The waiting room of a friendly game that nobody can join any more.
bool IsClosedRoom(const ChatMessageModel& line)
{
    constexpr double MINUTES_OPEN = 3;
    if (line.m_id() != EChatMsgID::FRIENDLY_STATUS_UPDATE_MESSAGE)
        return false;
    const auto state = platform::JsonNode::TryParse(line.content());
    return !state || (*state)["status"].Text() == "STARTING" ||
           (state->Has("user_count") && (*state)["user_count"].Int() == 0) ||
           (ServerTime::Now() - WrittenAt(line)).TotalMinutes() >= MINUTES_OPEN;
}

int CountResponses(const ChatMessageModel& line)
{
    return line.IsGSMessage() ? platform::JsonNode::TryParse(line.content())
                                    .value_or(platform::JsonNode())["responses"]
                                    .Int()
                              : 0;
}

// A pocket is none of these lines: its coins wait for days, however much is said meanwhile.
bool IsWrittenByMember(const ChatMessageModel& line)
{
    return !line.IsGSMessage() && !EChatMsgID::IsRewardMessage(line.m_id()) &&
           !EChatMsgID::IsPocektMessage(line.m_id());
}
}

std::vector<Line> FamilyChatManager::ChatMessages() const
{
    std::vector<Line> lines;
    lines.reserve(_chatMessages.Size());
    for (const auto& [key, line] : _chatMessages)
        lines.push_back(line);
    return lines;
}

std::vector<Line> FamilyChatManager::GSMessageModels() const
{
    std::vector<Line> lines = ChatMessages();
    std::erase_if(lines, [](const Line& line) { return !line->IsGSMessage(); });
    return lines;
}

void FamilyChatManager::ForgetLines()
{
    _chatMessages.Clear();
    _knownRecords.clear();
    _isStale = false;
}

void FamilyChatManager::CompleteMessage(const std::string& key)
{
    if (const Line* line = _chatMessages.Find(key))
        (*line)->SetCompleted(true);
    UpdateMessageListToStream();
}

// ---- What comes in

// What is said while the player is elsewhere is left to the history of his next visit. Only its writer can
// change the content of a line that is there.
void FamilyChatManager::Hear(const Line& line)
{
    if (!line)
        return;
    NoteHeard(*line);
    if (!IsDated(*line) || !PlayerHasGuild() || !Lobby::IsAt(EPageType::FAMILY))
        return;
    const auto isSame = [](const ChatMessageModel& stored, const ChatMessageModel& newer)
    { return stored.m_id() == newer.m_id() && stored.senderId() == newer.senderId(); };
    ChatMessageModelCollectionExtension::AddOrUpdateChatMessageModel(_chatMessages, line->key(), line,
                                                                     isSame);
    _knownRecords.try_emplace(line->key()); // So it stays, though the model may lack its record.
    ChatMessageModel& stored = **_chatMessages.Find(line->key());
    if (line->completed() && isSame(stored, *line))
        stored.SetCompleted(true);
    stored.SetDirty(true);
    _hasNewMembers |=
        line->m_id() == EChatMsgID::FAM_IN_MESSAGE || line->m_id() == EChatMsgID::FAM_OUT_MESSAGE;
    UpdateMessageListToStream();
}

// Of two states of a line the one with more answers is the later one. One that says nothing new leaves the
// line as the list knows it.
void FamilyChatManager::Keep(const Line& line)
{
    if (!IsDated(*line))
        return;
    line->SetDirty(false); // Only what is said while he looks makes a sound.
    const Line* stored = _chatMessages.Find(line->key());
    if (stored && CountResponses(**stored) > CountResponses(*line))
        return;
    if (!stored || (*stored)->content() != line->content() || (*stored)->completed() != line->completed() ||
        (*stored)->m_id() != line->m_id())
        _chatMessages.Set(line->key(), line);
}

void FamilyChatManager::OnLastChat(const std::string& topic, const WSLastChatData& history)
{
    if (topic != FamilyTopic())
        return;
    for (const Line& line : history.Lines())
    {
        NoteHeard(*line);
        Keep(line);
    }
    SayAgain();
    _knownRecords.clear(); // These belong to lines that were forgotten with the last connection.
    ParseAdventureMessageServerModelsInCache();
    UpdateMessageListToStream();
}

// What the game server has told again and again is in the model once. It counts when it is new: by now the
// channel may have told how the line goes on.
void FamilyChatManager::KeepRecord(const Record& record)
{
    if (!record || !IsOfOwnGuild(*record))
        return;
    Record& known = _knownRecords[record->message_key()];
    if (known == record)
        return;
    known = record;
    if (const Line line = record->ToChatMessageModel())
        Keep(line);
}

// The channel's history also has lines that the game server has dropped by now. What is younger than all that
// the model holds was heard live, and stays.
void FamilyChatManager::ParseAdventureMessageServerModelsInCache()
{
    const auto& records = ServerModel::Instance().adventure_message_set();
    int64_t youngest = 0;
    for (const auto& [key, record] : records)
    {
        KeepRecord(record);
        if (const Line* line = _chatMessages.Find(record->message_key()))
            youngest = std::max(youngest, (*line)->created());
    }
    for (const Line& line : GSMessageModels())
    {
        if (line->completed() || (line->created() <= youngest && !_knownRecords.contains(line->key())))
            _chatMessages.Remove(line->key());
    }
    LoadApplicants();
}

// Nobody in the guild knows them yet, and their records lack their names.
void FamilyChatManager::LoadApplicants()
{
    std::vector<std::string> ids;
    for (const Line& line : GSMessageModels())
    {
        if (line->m_id() == EChatMsgID::MESSAGE_APPLY_MESSAGE && LeadsGuild())
            ids.push_back(line->senderId());
    }
    if (!ids.empty())
        ServerModelCacheController::GetController().LoadProfileInfo(
            platform::WhileAlive(this, [this](bool) { UpdateMessageListToStream(); }), ids);
}

std::string FamilyChatManager::LatestRecordKey() const
{
    std::string latest;
    int64_t youngest = 0;
    for (const auto& [key, record] : ServerModel::Instance().adventure_message_set())
    {
        const int64_t written = QelExtensionMethod::ToLong(record->created());
        if (IsOfOwnGuild(*record) && written > youngest)
        {
            latest = record->message_key();
            youngest = written;
        }
    }
    return latest;
}

// ---- What the player sees

void FamilyChatManager::OnFrame()
{
    FollowPage();
    if (_hasNewMembers && !_loadsGuild)
        LoadGuild();
    if (!_isStale || !PlayerHasGuild() || !Lobby::IsAt(EPageType::FAMILY))
        return;
    _isStale = false;
    Prune();
    _linesChanged.Send(ChatMessageCount());
    SimpleLoading::Hide(LAST_CHAT);
}

// Somebody has come or gone. It may have been the player himself, who was sent away.
void FamilyChatManager::LoadGuild()
{
    _hasNewMembers = false;
    _loadsGuild = true;
    const auto loaded = [this](bool success)
    {
        _loadsGuild = false;
        MembersChanged();
        // The lines of those who have left can't be answered any more.
        UpdateMessageListToStream();
        if (success && !PlayerHasGuild())
            GuildPagePort::Current().LoadFamilyData({}); // Loads guilds that he could join.
    };
    GuildPagePort::Current().LoadFamilyData(platform::WhileAlive(this, loaded));
}

// Leaves the lines in the order in which they were written.
void FamilyChatManager::Prune()
{
    const ServerTime joined = TimeOfJoining();
    std::vector<Line> lines = ChatMessages();
    std::erase_if(lines, [joined](const Line& line)
                  { return line->completed() || WrittenAt(*line) < joined || IsClosedRoom(*line); });

    std::ranges::stable_sort(lines, std::greater(), [](const Line& line) { return line->created(); });
    std::set<std::string> askedForHearts;
    int written = 0;
    const auto isTooMuch = [&](const Line& line)
    {
        if (EChatMsgID::IsHeartRequestMessage(line->m_id()))
            return !askedForHearts.insert(line->senderId()).second; // A newer request is there.
        return IsWrittenByMember(*line) && ++written > CACHED_CHATMESSAGEMODEL_CLEAR_COUNT;
    };
    std::set<std::string> kept;
    for (const Line& line : lines)
    {
        if (!isTooMuch(line))
            kept.insert(line->key());
    }

    lines = ChatMessages();
    std::erase_if(lines, [&](const Line& line) { return !kept.contains(line->key()); });
    std::ranges::stable_sort(lines, {}, [](const Line& line) { return line->created(); });
    _chatMessages.Clear();
    for (const Line& line : lines)
        _chatMessages.Set(line->key(), line);
}
}
