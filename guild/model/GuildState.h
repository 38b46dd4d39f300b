#pragma once

#include "platform/time/RunningTime.h"
#include "server/records/base/RecordPtr.h"

#include <optional>
#include <string>
#include <vector>

namespace game
{
namespace ServerDatas
{
struct FamilyInfo;
struct FamilyMemberInfo;
}

// What FamilyInfoUtil keeps of the answers for its player.
struct GuildState
{
    ServerDatas::RecordPtr<ServerDatas::FamilyMemberInfo> me;
    std::string joinCoolTime;
    std::vector<std::string> joinRequests;
    std::vector<ServerDatas::RecordPtr<ServerDatas::FamilyInfo>> recommended;
    std::vector<ServerDatas::RecordPtr<ServerDatas::FamilyInfo>> found;
    std::optional<platform::RunningTime> lastBatch;
    std::string expelledFrom; // That guild's name, until he reads of it.

    static GuildState& Current();
};
}
