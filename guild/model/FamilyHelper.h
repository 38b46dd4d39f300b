#pragma once

#include "account/profile/FamilyHelper.h"
#include "platform/data/NamedEnum.h"
#include "server/records/base/RecordPtr.h"

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

namespace game
{
class ChatMessageModel;
}

namespace game::ServerDatas
{
struct FamilyMemberInfo;
}

// The rules of a guild that only read. What every screen shows of one stands in account/profile.
namespace game::FamilyHelper
{
using Member = ServerDatas::RecordPtr<ServerDatas::FamilyMemberInfo>;
using Members = std::vector<Member>;

// The player has come far enough for guilds, and has agreed to their rules.
bool IsOpen();

// ---- The best first; of equals who came later
Members GetCpRankingList();        // Ranks by this week's points.
Members GetClearRankingList();     // Ranks by this week's stars.
Members GetSortedFamilyInfoList(); // Ranks by stages.
Members GetSortedFamilyMemberList(int64_t familyId);
int GetFamilyTotalStage(const Members& members);
int GetFamilyTotalWeeklyCP(const Members& members);

// ---- Attendance, by the server's days
Members GetTodayAttendMembers(); // The latest comes first.
bool IsMeTodayAttend();
bool IsMeYesterDayAttend();
bool HasShareIn(const ChatMessageModel& luckyBag); // On its day those of the day before take theirs.
bool IsJoinedAfterOneDay();                        // He was a member before today.

// ---- Pictures and texts
platform::Sprite GetProfileSprite(std::string_view name); // None if the atlas has no such picture.
bool IsEnableBadge(int badge);                            // Some badges have to be bought.
NAMED_ENUM(ERanomMessageType, int, COME = 1, THX, GOOD, ATTEND, CONG, PAYMENT_BAG);
std::string GetRandomMessageByType(ERanomMessageType type, bool isMine);

// Whether an answer still reaches him who wrote such a line.
bool IsResponsibleMessage(int32_t kind, const std::string& ownerId);
// How many of these lines the player can still answer for a reward.
int GetRewardMessageCnt(const std::vector<std::shared_ptr<ChatMessageModel>>& messages);

// ---- Given by the interface, not used by the game
Member GetUsetCPRankData(); // The player's own row; none without a guild.
Member GetUserClearRankData();
Members GetYesterdayAttendMembers();
}
