#pragma once

#include "platform/data/OrderedMap.h"
#include "realtime/channel/ProfileData.h"
#include "realtime/records/versus/WSBlitzGameData.h"
#include "realtime/records/versus/WSBlitzGameFinish.h"
#include "versus/match/RankingData.h"

#include <optional>
#include <string>
#include <vector>

namespace game
{
// Who is in the room: what the server has last told of each, how he looks, and which place he holds.
class BlitzPlayers
{
public:
    using UserDataPtr = WSBlitzGameData::UserDataPtr;

    // ---- Records, in the order in which the players were first told of
    std::vector<UserDataPtr> UserDataList() const;
    UserDataPtr UserData(const std::string& id) const; // None for an unknown id.
    int PlayingUserCount() const;                      // Those whose clocks run.

    // ---- Profiles
    void AddProfileData(const std::string& id, std::string name, std::string imageUrl, int32_t grade,
                        int64_t onlineAt);
    const ProfileData* TryGetProfileData(const std::string& id) const; // None for an unknown id.

    // ---- Places
    std::vector<RankingDataPtr> RankList() const; // The best comes first.
    int RankingCount() const { return static_cast<int>(_rankData.Size()); }
    RankingDataPtr GetRankingData(const std::string& id) const; // None for an unknown id.
    RankingDataPtr GetMyRankingData() const;
    int GetMyRanking() const; // 0 without a place
    void SortingRankingData();

    // ---- Given by the interface, not used by the game
    UserDataPtr MyUserData() const;
    std::vector<UserDataPtr> PlayingUserDataList() const; // All who haven't left or finished.
    bool IsAllUserEnd() const;                            // All others have finished.

protected:
    // Answers those who have left or finished since, but for the player himself.
    std::vector<UserDataPtr> UpdateUserGameData(const WSBlitzGameData& game);
    void UpdateRankData(const WSBlitzGameData& game);
    void UpdateRankData(const WSBlitzGameFinish& finish);
    void ClearPlayers() { *this = BlitzPlayers(); }

private:
    void AddRow(const std::string& id);

    platform::OrderedMap<std::string, UserDataPtr> _userData;
    platform::OrderedMap<std::string, ProfileData> _profileData;
    platform::OrderedMap<std::string, RankingDataPtr> _rankData;
};
}
