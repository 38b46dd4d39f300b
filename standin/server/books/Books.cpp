/*
 * Applies the rules of the tables to players: makes new ones, brings stored ones up to the
 * present, hands out goods, spends hearts and deletes accounts. Time is reckoned from `now.time`,
 * so that has to be right before a call. Open works on the copy that it returns, and Grant and
 * SpendHearts on the player they are handed; none of them saves him, so the caller must do it for
 * the change to last.
 */
#include "standin/server/books/Books.h"

#include "framework/ui/rewards/RewardData.h"
#include "server/records/player/EUserFlag.h"
#include "server/statics/service/ESystem.h"
#include "server/statics/service/Message.h"
#include "server/statics/shop/EItemType.h"
#include "server/statics/story/Tutorial.h"
#include "server/statics/versus/RoyalGrade.h"

using game::ERewardType;
using game::RewardData;
using platform::Log;

namespace standin
{
namespace
{
constexpr int WELCOME_MAIL = 3;
constexpr int64_t TIME_TO_RECONSIDER = 7 * Moment::DAY; // The game names it before he deletes his account.
}

Player Books::Join(std::string pid)
{
    Player player;
    player.pid = std::move(pid);
    player.created = player.statusChanged = player.stageReached = player.heartsChanged = now.time;
    // Set before the grants, because GrantOne adds to the hearts that are there.
    player.hearts = FullHearts();
    Grant(player, tables.Text(game::ESystem::NEW_USER_BONUS));
    Grant(player, tables.Text(game::ESystem::NEW_USER_FREE_ITEM));
    player.Receive({.kind = WELCOME_MAIL, .sent = now.time});
    if (startWith)
        startWith(player);
    // Compares with the player's stage, so it has to follow `startWith`, which may have raised it.
    // Adding him to the ledger comes last, so that the stored books hold all of this.
    PassNotices(player);
    ledger.Add(player);
    return player;
}

// Who begins at a later stage counts as having been through the gifts of those before it.
void Books::PassNotices(Player& player) const
{
    for (const auto& row : tables.Rows<game::ServerStatics::Tutorial>("tutorial"))
    {
        // At stage 10, rows with a `sub_type` up to 9 are marked as passed; one with 10 is still
        // ahead of him.
        if (row.sub_type >= player.stage || !row.HasReward())
            continue;
        std::string& passed = player.flags[std::string(game::EUserFlag::TUTORIAL_CLEAR)];
        passed += (passed.empty() ? "" : ",") + std::to_string(row.id);
    }
}

std::optional<Player> Books::Open(int64_t playerId)
{
    std::optional<Player> player = ledger.Find(playerId);
    if (!player)
        return std::nullopt;
    GrowHearts(*player);
    // He may have reached the stage of a waiting item since its minutes were granted.
    BeginEndlessItems(*player);
    guilds.ForgetOldTimes(*player);
    // Mail stays for good if its kind isn't in the table or has no positive `expiry_date`.
    std::erase_if(player->mail,
                  [this](const Player::Mail& mail)
                  {
                      const auto kind = tables.Known<game::ServerStatics::Message>("message", mail.kind);
                      return kind && kind->expiry_date > 0 &&
                             now.time > mail.sent + kind->expiry_date * Moment::DAY;
                  });
    return player;
}

void Books::Delete(Player& player)
{
    // The guild steps come first, while his record is still in the ledger.
    guilds.TakeBackApplications(player);
    guilds.Leave(player);
    ledger.Remove(player.id);
}

void Books::DeleteWhoHasLeft()
{
    for (const int64_t id : ledger.IdsOf(Player::LEAVING))
    {
        Player player = ledger.Find(id).value();
        if (now.time >= player.statusChanged + TIME_TO_RECONSIDER)
            Delete(player);
    }
}

int64_t Books::FullHearts() const
{
    return tables.Number(game::ESystem::HEART_CHARGE_MAX);
}

int Books::GradeAt(int64_t leagueScore) const
{
    // Takes the highest grade whose edge is reached, so the order of the rows doesn't matter. A
    // score below all edges gives 1.
    int grade = 1;
    for (const auto& row : tables.Rows<game::ServerStatics::RoyalGrade>("royal_grade"))
        if (leagueScore >= row.point_min)
            grade = std::max(grade, row.grade);
    return grade;
}

// A grade is lost only well below its edge. Else who plays around there would be celebrated for the same one
// again and again.
int Books::LeagueGrade(const Player& player) const
{
    constexpr int64_t POINTS_TO_LOSE = 100;
    // If grade 3 began at 1000 points, a player of grade 3 would keep it at 900, since 900 + 100
    // still reaches the edge, and drop to 2 at 899. A rise counts at once. The lower bound can't
    // exceed the upper one, because GradeAt never falls as the score grows.
    return std::clamp(player.leagueGrade, GradeAt(player.leagueScore),
                      GradeAt(player.leagueScore + POINTS_TO_LOSE));
}

// Hearts grow by the same steps as in the game, so that its timer and the books agree.
void Books::GrowHearts(Player& player) const
{
    const int64_t interval = tables.Number(game::ESystem::HEART_CHARGE_TIMER) * Moment::SECOND;
    if (interval <= 0)
        return;
    player.heartsChanged = std::min(player.heartsChanged, now.time); // The clock may have been ahead.
    // Goods can lift hearts above the full number; the second term is then negative and nothing
    // grows.
    const int64_t grown =
        std::min((now.time - player.heartsChanged) / interval, FullHearts() - player.hearts);
    if (grown <= 0)
        return;
    player.hearts += grown;
    // Moves on by whole steps only, so that the rest counts towards the next heart: with a step of
    // 30 minutes, 70 minutes give two hearts and leave 10 minutes running.
    player.heartsChanged += grown * interval;
    if (player.hearts == FullHearts()) // Time has given back the heart at stake, too.
        player.isHeartAtStake = false;
}

void Books::SpendHearts(Player& player, int64_t count) const
{
    Require(player.hearts >= count, "too few hearts", Refusal::TOO_FEW_HEARTS);
    // At full hearts `heartsChanged` stands still. Without a new start here, GrowHearts would pay
    // back the spent hearts at once for the idle time. Below full, the step under way goes on.
    if (player.hearts >= FullHearts())
        player.heartsChanged = now.time;
    player.hearts -= count;
}

std::string Books::Grant(Player& player, std::string_view goods) const
{
    std::vector<RewardData> rewards = RewardData::ParseItemIDs(goods, true);
    // The predicate does the granting, once for each reward, and what it refuses drops out of the
    // list that is returned.
    std::erase_if(rewards, [&](const RewardData& reward) { return !GrantOne(player, reward); });
    BeginEndlessItems(player);
    return RewardData::GetRewardDataString(rewards);
}

bool Books::GrantOne(Player& player, const RewardData& reward) const
{
    switch (static_cast<ERewardType>(reward.reward_type))
    {
    case ERewardType::COIN:
        player.coins += reward.reward_count;
        return true;
    case ERewardType::CONTRIBUTION_POINT:
        player.contribution += reward.reward_count;
        if (player.guild != 0)
            guilds.WeekOf(player).points += reward.reward_count;
        return true;
    case ERewardType::HEART:
        player.hearts += reward.reward_count;
        return true;
    case ERewardType::ITEM:
        if (GrantItem(player, reward))
            return true;
        break;
    default:
        break;
    }
    Log::Warning("The stand-in server doesn't know the goods " + reward.GetRewardString());
    return false;
}

bool Books::GrantItem(Player& player, const RewardData& reward) const
{
    const std::string id = std::to_string(reward.reward_sub);
    if (tables.Find("item", "id", id).IsNone())
        return false;
    // This creates the entry if he has none, so the table is asked first; an unknown id leaves no
    // trace in his books.
    Player::Item& item = player.items[id];
    if (reward.reward_sub == game::EItemType::INFINITE_HEART)
        player.isHeartAtStake = false;
    (reward.IsInfiniteItem() ? item.minutesToCome : item.count) += reward.reward_count;
    return true;
}

// An hour of an item that he can't use yet would be lost on him.
void Books::BeginEndlessItems(Player& player) const
{
    for (auto& [id, item] : player.items)
    {
        if (item.minutesToCome == 0 || player.stage < tables.Find("item", "id", id)["unlock_stage"].Int())
            continue;
        // Adds to a span that still runs, or starts a new one now: 60 minutes on top of 20 left
        // end in 80 minutes, and after a span that has run out they end in 60.
        item.endlessUntil = std::max(item.endlessUntil, now.time) + item.minutesToCome * Moment::MINUTE;
        // Else the next Open or Grant would add the same minutes again.
        item.minutesToCome = 0;
    }
}
}
