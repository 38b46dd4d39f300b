/*
 * Works out rankings, sums, attendance, badges and chat rewards from what ServerModel already
 * holds; it changes no record and sends no request. Rankings and sums go through BestFirst and
 * SumOf, which are told by a pointer to a getter which text of a member to read as a number. The
 * attendance questions compare dates with the start of a server day from GuildDay. Results are as
 * fresh as the model, so a caller who needs newer ones has to load them before.
 */
#include "guild/model/FamilyHelper.h"

#include "account/profile/PlayersOwn.h"
#include "framework/core/text/ProjectExtensions.h"
#include "framework/core/text/QelExtensionMethod.h"
#include "guild/model/FamilyInfoUtil.h"
#include "platform/data/JsonNode.h"
#include "platform/draw/pictures/Atlas.h"
#include "realtime/chat/ChatMessageModel.h"
#include "server/model/ServerModel.h"
#include "server/records/guild/FamilyMemberInfo.h"
#include "server/records/player/AdventureItem.h"
#include "server/records/player/EUserFlag.h"
#include "server/statics/guild/ChatMsg.h"
#include "server/statics/service/ESystem.h"
#include "shell/pages/LockCover.h"

#include <algorithm>

namespace game::FamilyHelper
{
using QelExtensionMethod::ToInt;
using ServerDatas::FamilyMemberInfo;

bool IsOpen()
{
    return LockCover::IsUnlocked(ESystem::FAMILY_UNLOCK_LEVEL) &&
           QelExtensionMethod::ToBool(ServerModel::Instance().GetUserFlag(EUserFlag::FAM_OPERATIONAL_POLICY));
}

// ---- Rankings

namespace
{
using MemberText = const std::string& (FamilyMemberInfo::*)() const;

Members GuildMembers()
{
    const auto& members = ServerModel::Instance().family_member_info_list();
    // A vector of its own, so that sorting and erasing leave the model's list as it is.
    return {members.begin(), members.end()};
}

Members BestFirst(Members members, MemberText value)
{
    // Compares the number first and the joining date second, both falling: of a 50 from March, a
    // 50 from May and a 70, the 70 leads and the one from May follows. An unreadable date becomes
    // a default ServerTime.
    const auto rank = [value](const Member& member)
    {
        return std::pair(ToInt((member.get()->*value)()),
                         ServerTime::Parse(member->created()).value_or(ServerTime()));
    };
    std::ranges::stable_sort(members, std::greater(), rank);
    return members;
}

Member PlayerAmong(const Members& members)
{
    const std::string userId = PlayersOwnId();
    const auto mine =
        std::ranges::find_if(members, [&](const Member& member) { return member->user_id() == userId; });
    return mine == members.end() ? nullptr : *mine;
}

int SumOf(const Members& members, MemberText value)
{
    int sum = 0;
    for (const Member& member : members)
        sum += ToInt((member.get()->*value)());
    return sum;
}
}

Members GetCpRankingList()
{
    return BestFirst(GuildMembers(), &FamilyMemberInfo::w_contrib);
}

Members GetClearRankingList()
{
    return BestFirst(GuildMembers(), &FamilyMemberInfo::w_star);
}

Member GetUsetCPRankData()
{
    return PlayerAmong(GetCpRankingList());
}

Member GetUserClearRankData()
{
    return PlayerAmong(GetClearRankingList());
}

Members GetSortedFamilyInfoList()
{
    return BestFirst(GuildMembers(), &FamilyMemberInfo::current_stage);
}

Members GetSortedFamilyMemberList(int64_t familyId)
{
    Members members;
    // This set can hold members of several guilds, hence the filter. A guild that is not loaded
    // gives an empty list, which PopupFamilyInfo::ShowOther relies on.
    for (const auto& [key, member] : ServerModel::Instance().family_member_info_set())
    {
        if (member->FamilyInfoId() == familyId)
            members.push_back(member);
    }
    return BestFirst(std::move(members), &FamilyMemberInfo::current_stage);
}

int GetFamilyTotalStage(const Members& members)
{
    return SumOf(members, &FamilyMemberInfo::current_stage);
}

int GetFamilyTotalWeeklyCP(const Members& members)
{
    return SumOf(members, &FamilyMemberInfo::w_contrib);
}

// ---- Attendance

namespace
{
using MemberTime = ServerTime (FamilyMemberInfo::*)() const;

// 0 gives the midnight that began today, 1 the one before.
ServerTime GuildDay(int daysAgo)
{
    return ServerTime::Now().Midnight(-daysAgo);
}

Members AttendedSince(ServerTime start, MemberTime time)
{
    const auto timeOf = [time](const Member& member) { return (member.get()->*time)(); };
    Members members = GuildMembers();
    // A time exactly at the start of the day still counts.
    std::erase_if(members, [&](const Member& member) { return timeOf(member) < start; });
    std::ranges::stable_sort(members, std::greater(), timeOf);
    return members;
}

// False without a record of the player or with an unreadable date, so the callers need no check of
// their own.
bool IsSince(ServerTime start, MemberText time)
{
    const Member& me = FamilyInfoUtil::meMemberInfo();
    const auto date = me ? ServerTime::Parse((me.get()->*time)()) : std::nullopt;
    return date && *date >= start;
}
}

Members GetTodayAttendMembers()
{
    return AttendedSince(GuildDay(0), &FamilyMemberInfo::Attended);
}

Members GetYesterdayAttendMembers()
{
    return AttendedSince(GuildDay(1), &FamilyMemberInfo::YD_Attended);
}

bool IsMeTodayAttend()
{
    return IsSince(GuildDay(0), &FamilyMemberInfo::attended);
}

// The record may have come before midnight.
bool IsMeYesterDayAttend()
{
    // On the 12th, an attendance on the 11th at 20:00 counts while the record still has it in
    // attended. One on the 12th does not, unless yesterday_attended holds the 11th.
    return IsSince(GuildDay(1), &FamilyMemberInfo::yesterday_attended) ||
           (IsSince(GuildDay(1), &FamilyMemberInfo::attended) && !IsMeTodayAttend());
}

bool HasShareIn(const ChatMessageModel& luckyBag)
{
    const auto shared = ServerTime::FromUnixMilliseconds(static_cast<double>(luckyBag.created()));
    return shared.IsSameDay(ServerTime::Now()) && IsMeYesterDayAttend();
}

bool IsJoinedAfterOneDay()
{
    // Joining today at 00:00 or later gives false; without a record of the player the negation
    // gives true.
    return !IsSince(GuildDay(0), &FamilyMemberInfo::created);
}

// ---- Pictures and texts

platform::Sprite GetProfileSprite(std::string_view name)
{
    const platform::Atlas* pictures = platform::Atlas::Load("SpriteAtlas/Profile");
    return pictures ? pictures->Find(name) : platform::Sprite();
}

bool IsEnableBadge(int badge)
{
    constexpr int FIRST_BOUGHT = 13'000;
    constexpr int LAST_BOUGHT = 13'998;
    // Both ends belong to the range: 12999 and 13999 pass without a look at the items, while 13500
    // needs at least one item of that number.
    if (badge < FIRST_BOUGHT || badge > LAST_BOUGHT)
        return true;
    const auto item = ServerModel::Instance().adventure_item_set().Find(std::to_string(badge));
    return item && item->count() >= 1;
}

std::string GetRandomMessageByType(ERanomMessageType type, bool isMine)
{
    struct Texts
    {
        std::string_view key; // A number from 1 follows it.
        int count;
    };
    const auto texts = [&]() -> Texts
    {
        switch (type)
        {
        case ERanomMessageType::COME:
            return {"COME_", 8};
        case ERanomMessageType::THX:
            return isMine ? Texts{"THX_SELF", 0} : Texts{"THX_", 6};
        case ERanomMessageType::GOOD:
            return {"GOOD_", 6};
        case ERanomMessageType::ATTEND:
            return {"ATTEND_", 6};
        case ERanomMessageType::CONG:
            return {"CONG_", 5};
        case ERanomMessageType::PAYMENT_BAG:
            return {"PAYMENT_BAG_", 3};
        }
        return {};
    }();
    if (texts.key.empty())
        return {};
    // The range is given with its end one too high: COME has 8 texts and asks for Range(1, 9). A
    // count of 0 means a single text without a number, as for THX_SELF.
    const std::string number =
        texts.count == 0 ? "" : std::to_string(platform::Random::Range(1, texts.count + 1));
    return ProjectExtensions::Locale("CHAT_MESSAGE_BUTTON_" + std::string(texts.key) + number);
}

// ---- The chat

bool IsResponsibleMessage(int32_t kind, const std::string& ownerId)
{
    // A kind without a row, or one with no_member set to 1, passes whoever wrote it. For the
    // others, the writer must still be in the player's guild.
    const auto row = ServerStatics::ChatMsg::GetData(kind);
    return !row || row->no_member == 1 ||
           std::ranges::any_of(ServerModel::Instance().family_member_info_list(),
                               [&](const auto& member) { return member->user_id() == ownerId; });
}

namespace
{
// Members may write whatever they like, also what looks like a line of the game.
bool WaitsForPlayer(const ChatMessageModel& message)
{
    constexpr int NO_LIMIT = -1;
    // Sorted out by id before the content is parsed, since a member could type JSON with
    // limit_res_cnt himself.
    if (message.m_id() >= EChatMsgID::GEN_MESSAGE)
        return false;
    const ServerModel& model = ServerModel::Instance();
    const auto content = platform::JsonNode::TryParse(message.content());
    if (!content || !content->Has("limit_res_cnt") || message.senderId() == PlayersOwnId() ||
        model.adventure_response_history_set().ContainsKey(message.key()) ||
        !IsResponsibleMessage(message.m_id(), message.senderId()) ||
        (message.m_id() == EChatMsgID::FAMILY_POCKET_MESSAGE && !HasShareIn(message)))
        return false;
    // With a limit of 5, four responses leave room and five do not; -1 never fills up.
    const int limit = (*content)["limit_res_cnt"].Int();
    return limit == NO_LIMIT || (*content)["responses"].Int() < limit;
}
}

int GetRewardMessageCnt(const std::vector<std::shared_ptr<ChatMessageModel>>& messages)
{
    return static_cast<int>(
        std::ranges::count_if(messages, [](const auto& message) { return WaitsForPlayer(*message); }));
}
}
