#pragma once

#include "framework/core/json/JsonMapping.h"

#include <cstdint>
#include <map>
#include <string>
#include <vector>

namespace standin
{
// The books of one player. Times are milliseconds since 1970; maps go by ids as texts.
struct Player
{
    enum Status
    {
        ACTIVE = 1,
        LEAVING = 6, // He has asked for his account to be deleted.
        BANNED = 9,
    };
    struct Profile
    {
        std::string name;
        std::string nickname;
        std::string picture;
        std::string secondPicture;
        bool showsPicture = true;
        int64_t gender = 0;
        std::map<std::string, std::string> decorations; // The items that he wears, by their kind.
        std::string etc;
        int64_t flag = 0;
        int64_t age = 0;
        std::string birthday;
        int64_t ageTold = 0;
        JSON_FIELDS(name, nickname, picture, secondPicture, showsPicture, gender, decorations, etc, flag, age,
                    birthday, ageTold)
    };
    struct Item
    {
        int64_t count = 0;
        int64_t endlessUntil = 0;
        int64_t minutesToCome = 0; // They begin once he has reached the stage that unlocks the item.
        JSON_FIELDS(count, endlessUntil, minutesToCome)
    };
    struct Result
    {
        int stars = 0;
        int64_t score = 0;
        JSON_FIELDS(stars, score)
    };
    struct Mail
    {
        int64_t id = 0;
        int kind = 0; // A row of the table `message`.
        int64_t sent = 0;
        int64_t sender = 0;       // A player, or nobody.
        std::string senderName{}; // He may have deleted his account since.
        std::string goods{};      // Empty for the goods of its kind.
        int64_t promotion = 0;    // The promotion that it rewards.
        bool isSeen = false;
        JSON_FIELDS(id, kind, sent, sender, senderName, goods, promotion, isSeen)
    };
    // A chest of the versus league opens for a while, and then fills with matches.
    struct LeagueChest
    {
        int64_t started = 0;
        int64_t opens = 0;
        int matches = 0;
        int64_t emptied = 0;
        JSON_FIELDS(started, opens, matches, emptied)
    };
    // What he is in his guild.
    struct Membership
    {
        enum Rank // Numbered as FamilyMemberInfo::EMemberType.
        {
            MASTER = 1,
            SUB_MASTER,
            MEMBER,
        };
        struct Week
        {
            int64_t points = 0;
            int64_t stars = 0;
            std::vector<int> rewarded{}; // The rankings whose reward he has taken.
            JSON_FIELDS(points, stars, rewarded)
        };

        Rank rank = MEMBER;
        int64_t joined = 0;
        std::vector<int64_t> attended{};     // The latest two times.
        std::map<std::string, Week> weeks{}; // The latest two.
        JSON_FIELDS(rank, joined, attended, weeks)
    };
    // What he has bought of the offer of his guild's shop.
    struct GuildShopping
    {
        int64_t until = 0;
        std::vector<int64_t> slots{};
        JSON_FIELDS(until, slots)
    };
    // The boxes of the day. Each full set opens the next, which an ad has to pay for.
    struct Attendance
    {
        int64_t begun = 0;
        int set = 1;
        int opened = 0; // How many boxes of that set.
        int owed = 0;   // Boxes that ads have earned on earlier days. They are opened first.
        JSON_FIELDS(begun, set, opened, owed)
    };
    // Days on which he has checked in, counted since 1970.
    struct CheckIn
    {
        int64_t first = 0;
        int64_t latest = 0;
        int count = 0;
        JSON_FIELDS(first, latest, count)
    };
    // What he has claimed of an event's present turn.
    struct EventClaims
    {
        std::string turn; // Named by its start.
        int64_t until = 0;
        int64_t level = 0;
        int64_t latest = 0;
        JSON_FIELDS(turn, until, level, latest)
    };
    // From when until when a race is played. Whoever takes part notes it, so that he gets his prize whatever
    // becomes of the calendar.
    struct Period
    {
        int64_t from = 0;
        int64_t until = 0;
        bool Has(int64_t time) const { return time >= from && time < until; }
        JSON_FIELDS(from, until)
    };
    // What he does in an event belongs to one season of it; the next begins anew.
    struct Streak
    {
        int64_t season = 0;
        int wins = 0;
        bool isPlaying = false; // He plays a game whose end has yet to be told.
        JSON_FIELDS(season, wins, isPlaying)
    };
    struct StarRace
    {
        int64_t season = 0;
        Period period{};
        int startStage = 0;
        int64_t stars = 0;
        int64_t joined = 0;
        int place = 0; // At the race's end; 0 until somebody has needed to know it.
        int64_t rewarded = 0;
        JSON_FIELDS(season, period, startStage, stars, joined, place, rewarded)
    };
    struct TopLeague
    {
        int64_t season = 0;
        Period period{};
        int leastStage = 0; // For whom it was open as he joined.
        int map = 1;
        int stage = 1; // Counted on that map.
        int64_t trophies = 0;
        int64_t trophiesChanged = 0;
        int place = 0; // As in a star race.
        int64_t rewarded = 0;
        JSON_FIELDS(season, period, leastStage, map, stage, trophies, trophiesChanged, place, rewarded)
    };
    // His part in a promotion of one app in another.
    struct Promotion
    {
        int64_t xpromo = 0;
        int64_t value = 0;
        // Numbered as CrossPromotion::RequestType and Status.
        int type = 0;
        int status = 0;
        int64_t created = 0;
        int64_t modified = 0;
        JSON_FIELDS(xpromo, value, type, status, created, modified)
    };
    // When each thing was done.
    using Times = std::map<std::string, int64_t>;
    using History = std::map<std::string, std::vector<int64_t>>;

    // Leaves him as if he had cleared all stages before that one, and had followed the story up to it.
    void SkipTo(int nextStage, int starsEach = 3);
    int Stars() const;             // Those of the top league, too.
    std::string Name() const;      // The platform's. Who has none that the game can show is called a guest.
    std::string ShownName() const; // The one that he has chosen, or else that.
    bool IsMadeUp() const { return created == 0; }
    void Receive(Mail letter); // Gives it its id.

    // ---- Account
    int64_t id = 0;
    std::string pid; // The logins of platforms know him by it.
    Status status = ACTIVE;
    int64_t created = 0;
    int64_t statusChanged = 0;
    std::string deviceId;
    bool wantsPush = true;
    int64_t agreed = 0; // When he agreed to the terms and to pushed messages.
    Profile profile;
    std::map<std::string, std::string> flags;

    // ---- Progress
    int stage = 1; // The one that he plays next.
    int64_t stageReached = 0;
    std::map<std::string, Result> results;
    std::map<std::string, int> leagueClears; // How many stages of the top league, by their stars.
    int failures = 0;                        // Count towards a free continue.
    int chestsOpened = 0;
    bool isFriendOfStory = false; // He has told the friends his name.
    int storyGiftsUpTo = 0;       // The stage of the latest comment whose gift he has taken.

    // ---- Goods
    int64_t coins = 0;
    int64_t hearts = 0;
    int64_t heartsChanged = 0; // The next one grows from then on.
    // Whether the next clear gives a heart back. Not every lost game is told of, so what lets him play
    // without a heart ends it too: that is only to be had between two games.
    bool isHeartAtStake = false;
    std::map<std::string, Item> items;
    History purchases;
    History adViews;
    int64_t dailyRewardTaken = 0;
    Times couponsUsed;
    Times tutorialsPaid;

    // ---- Others
    std::vector<Mail> mail;
    int64_t mailReceived = 0;
    std::vector<int64_t> friends;
    Times heartsSent;
    Times invited; // by host id
    int invitations = 0;
    Times inviteRewards;
    int64_t guild = 0; // 0 for none
    Membership membership;
    GuildShopping guildShopping;
    int64_t contribution = 0; // Points, which the guild's shop takes.
    int64_t joinsFrom = 0;    // When he may join again after leaving a guild.
    Times guildsAsked;        // Those that he has asked to let him in, by their ids.
    int64_t heartsAsked = 0;
    Times answered; // Messages of his guild.
    int64_t leagueScore = 0;
    int leagueGrade = 0;                // The one that he holds; 0 before his first match.
    std::map<std::string, int> talents; // Their levels.
    std::string leagueChestDay;         // When there was last a new set of chests.
    std::map<std::string, LeagueChest> leagueChests;

    // ---- Events
    Attendance attendance;
    CheckIn checkIn;
    std::map<std::string, EventClaims> eventClaims; // by event_id
    int64_t latestClear = 0;
    int clearsThatDay = 0;
    Streak streak;
    StarRace starRace;
    TopLeague topLeague;

    std::map<std::string, Promotion> promotions; // by their own ids

    JSON_FIELDS(id, pid, status, created, statusChanged, deviceId, wantsPush, agreed, profile, flags, stage,
                stageReached, results, leagueClears, failures, chestsOpened, isFriendOfStory, storyGiftsUpTo,
                coins, hearts, heartsChanged, isHeartAtStake, items, purchases, adViews, dailyRewardTaken,
                couponsUsed, tutorialsPaid, mail, mailReceived, friends, heartsSent, invited, invitations,
                inviteRewards, guild, membership, guildShopping, contribution, joinsFrom, guildsAsked,
                heartsAsked, answered, leagueScore, leagueGrade, talents, leagueChestDay, leagueChests,
                attendance, checkIn, eventClaims, latestClear, clearsThatDay, streak, starRace, topLeague,
                promotions)
};
}
