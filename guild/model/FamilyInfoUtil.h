#pragma once

#include "platform/time/Subject.h"
#include "server/api/calls/Arguments.h"
#include "server/records/base/RecordPtr.h"

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

namespace game
{
struct GuildSettings;

namespace ServerDatas
{
struct FamilyInfo;
struct FamilyMemberInfo;
}
}

// What the guild's screens ask of the game server, and what they share of its answers. Each callback is
// called exactly once, also after an error that ends in an alert; it may be empty.
namespace game::FamilyInfoUtil
{
using request::Callback;
using ServerDatas::FamilyInfo;
using ServerDatas::FamilyMemberInfo;
using ServerDatas::RecordPtr;

// ---- The player's own guild
constexpr int FOUNDING_FEE = 100; // In coins. The server may name another fee.
void CreateFamilyInfo(const std::string& name, const GuildSettings& settings, const Callback& callback);
void UpdateFamilyInfo(const GuildSettings& settings, const Callback& callback);
// To a private guild he only applies.
void JoinFamily(int64_t familyId, const Callback& callback, bool isPrivate);
void JoinFamily(const FamilyInfo& family, const Callback& callback);
void LeaveFamily(const Callback& callback);
void Attend(const FamilyInfo& family, const Callback& callback);
void MessageResponse(const FamilyInfo& family, int messageKind, const std::string& messageKey,
                     const Callback& callback);

// ---- Looking around
void GetFamilyInfo(int64_t familyId, const Callback& callback);  // Brings the members, too.
void GetOtherFamily(int64_t familyId, const Callback& callback); // Another name for the same.
void SearchFamily(const std::string& keyword, const Callback& callback);
void GetAllFamilyMember(const FamilyInfo& family, const Callback& callback);

// All that the guild's page shows. Asked again too soon, it answers true and asks nobody.
void RequestFamilyInfoBatch(const FamilyInfo& family, const Callback& callback);
void ForgetLastBatch(); // Lets the next batch ask in any case.

// ---- What the screens share
const RecordPtr<FamilyMemberInfo>& meMemberInfo();   // The player as a member; none without a guild.
const std::string& familyJoinCoolTime();             // When he may join again, in seconds since 1970.
const std::vector<std::string>& joinRequestFamily(); // The guilds to which he has applied.
const std::vector<RecordPtr<FamilyInfo>>& recommendFamilyList(); // The best comes first.
const std::vector<RecordPtr<FamilyInfo>>& searchFamilyList();
// Whether he has left, after each attempt, and true also when he was expelled. His guild is forgotten right
// after that.
const platform::Stream<bool>& OnLeaveFamily();

// ---- The chat's pace
void SetMessageLimit(std::string_view secondsAndCount); // "60:10": ten lines a minute
// Counts a line. Returns the seconds for which it has to wait, or 0.
int CheckMessageLimit();

// ---- Given by the interface, not used by the game
// The rankings have no rewards yet: it sends nothing, and answers false.
void RewardRanking(const FamilyInfo& family, int rankingType, const Callback& callback);

void GetAllJoinWaitMember(const FamilyInfo& family, const Callback& callback); // Only its master may ask.
void GetAllRanking(const FamilyInfo& family, const Callback& callback);
}
