/*
 * Keeps records, profiles and places in three maps that share the player's id as key. Game data
 * from the server is merged into the records by UpdateUserGameData, which also answers who has
 * just dropped out. UpdateRankData then adds missing rows and numbers the places anew. The records
 * must be updated first, because only players who have one are given a place.
 */
#include "versus/match/BlitzPlayers.h"

#include "framework/core/text/QelExtensionMethod.h"
#include "platform/data/Format.h"
#include "platform/data/Numbers.h"
#include "versus/match/PlayersOwn.h"
#include "versus/match/rules/BlitzConfig.h"

#include <algorithm>

namespace game
{
using QelExtensionMethod::IsNullOrEmpty;
using EState = WSBlitzGameData::UserData::EState;

namespace
{
// Who has no picture gets one of those that come with the game.
std::string PortraitFor(const std::string& id)
{
    // An id that isn't a number counts as 0 and gets picture 01. The same id gets the same picture
    // each time.
    const int64_t number = platform::ParseNumber<int64_t>(id).value_or(0);
    return platform::Format("{0}{1:00}", BlitzConfig::BOT_PROFILE_PREFIX,
                            number % BlitzConfig::MAX_PLAYER + 1);
}
}

// ---- Records

std::vector<BlitzPlayers::UserDataPtr> BlitzPlayers::UserDataList() const
{
    std::vector<UserDataPtr> users;
    for (const auto& [id, user] : _userData)
        users.push_back(user);
    return users;
}

BlitzPlayers::UserDataPtr BlitzPlayers::UserData(const std::string& id) const
{
    const UserDataPtr* user = _userData.Find(id);
    return user ? *user : nullptr;
}

BlitzPlayers::UserDataPtr BlitzPlayers::MyUserData() const
{
    return UserData(PlayersOwnId());
}

std::vector<BlitzPlayers::UserDataPtr> BlitzPlayers::PlayingUserDataList() const
{
    std::vector<UserDataPtr> users = UserDataList();
    // Relies on the order of the enumerators: leave and all that follow it are dropped.
    std::erase_if(users, [](const UserDataPtr& user) { return user->state >= EState::leave; });
    return users;
}

int BlitzPlayers::PlayingUserCount() const
{
    return static_cast<int>(
        std::ranges::count_if(_userData, [](const auto& entry) { return entry.second->IsPlaying(); }));
}

bool BlitzPlayers::IsAllUserEnd() const
{
    // The player himself is passed over, so this is also true when nobody else is in the room.
    return std::ranges::all_of(_userData, [](const auto& entry)
                               { return entry.second->IsMe() || entry.second->IsFinished(); });
}

std::vector<BlitzPlayers::UserDataPtr> BlitzPlayers::UpdateUserGameData(const WSBlitzGameData& game)
{
    std::vector<UserDataPtr> dropOuts;
    for (const UserDataPtr& news : game.GetUsers())
    {
        // A new id gets an empty entry here, which is how a newcomer is told from a known player
        // below.
        UserDataPtr& kept = _userData[news->id];
        // Must be read before the update, or the change of state could no longer be seen.
        const EState before = kept ? kept->state : EState::none;
        if (kept)
            kept->UpdateUserData(*news);
        else
            kept = news;
        const bool isOut = news->state == EState::leave || news->state == EState::finished;
        // Only a change counts, so a server that repeats "finished" doesn't report the player
        // twice. One who is already out when first told of is reported too, since his state before
        // is none.
        if (isOut && news->state != before && !news->IsMe())
            dropOuts.push_back(news);
    }
    return dropOuts;
}

// ---- Profiles

void BlitzPlayers::AddProfileData(const std::string& id, std::string name, std::string imageUrl,
                                  int32_t grade, int64_t onlineAt)
{
    if (IsNullOrEmpty(name))
        name = id;
    if (IsNullOrEmpty(imageUrl))
        imageUrl = PortraitFor(id);
    _profileData.Set(id, {.Id = id,
                          .Name = std::move(name),
                          .ImageUrl = std::move(imageUrl),
                          .Grade = grade,
                          .OnlineAt = onlineAt});
}

const ProfileData* BlitzPlayers::TryGetProfileData(const std::string& id) const
{
    return _profileData.Find(id);
}

// ---- Places

std::vector<RankingDataPtr> BlitzPlayers::RankList() const
{
    std::vector<RankingDataPtr> rows;
    for (const auto& [id, row] : _rankData)
        rows.push_back(row);
    // Rows with equal rankings stay in the order in which they were added.
    std::ranges::stable_sort(rows, {}, &RankingData::Ranking);
    return rows;
}

RankingDataPtr BlitzPlayers::GetRankingData(const std::string& id) const
{
    const RankingDataPtr* row = _rankData.Find(id);
    return row ? *row : nullptr;
}

RankingDataPtr BlitzPlayers::GetMyRankingData() const
{
    return GetRankingData(PlayersOwnId());
}

int BlitzPlayers::GetMyRanking() const
{
    const RankingDataPtr mine = GetMyRankingData();
    // Places start at 1, so 0 can't be mistaken for one.
    return mine ? mine->Ranking : 0;
}

void BlitzPlayers::SortingRankingData()
{
    std::vector<RankingDataPtr> rows;
    for (const auto& [id, row] : _rankData)
    {
        // A row without a user record is left out and keeps the ranking that it had.
        if (_userData.Contains(id))
            rows.push_back(row);
    }
    // The longest time comes first, and equal times keep the order of their rows without sharing a
    // place. Times of 90, 120 and 90 give the places 2, 1 and 3.
    std::ranges::stable_sort(rows, std::greater{}, &RankingData::GetCompleteTime);
    int place = 0;
    for (const RankingDataPtr& row : rows)
        row->SetRanking(++place);
}

void BlitzPlayers::AddRow(const std::string& id)
{
    // An existing row is kept, so pointers that were handed out earlier still show the current
    // place.
    if (!_rankData.Contains(id))
        _rankData.Set(id, std::make_shared<RankingData>(id));
}

void BlitzPlayers::UpdateRankData(const WSBlitzGameData& game)
{
    for (const UserDataPtr& user : game.GetUsers())
        AddRow(user->id);
    SortingRankingData();
}

void BlitzPlayers::UpdateRankData(const WSBlitzGameFinish& finish)
{
    for (const WSBlitzGameFinish::RankData& rank : finish.GetRank())
    {
        // Ranks of unknown players are skipped, so the final result adds no row without a record.
        // Known ones get their end time before the places are sorted.
        if (const UserDataPtr user = UserData(rank.id))
        {
            user->SetUntilTm(rank.until_tm);
            AddRow(rank.id);
        }
    }
    SortingRankingData();
}
}
