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
        LEAVING = 6, // he has asked for his account to be deleted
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
        std::map<std::string, std::string> decorations; // the items that he wears, by their kind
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
        JSON_FIELDS(count, endlessUntil)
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
        int kind = 0; // a row of the table `message`
        int64_t sent = 0;
        int64_t sender = 0;    // a player, or nobody
        std::string goods{};   // those of its kind if empty
        int64_t promotion = 0; // for which it is the reward
        bool isSeen = false;
        JSON_FIELDS(id, kind, sent, sender, goods, promotion, isSeen)
    };
    // Of the versus league. It opens for a while, and then fills with matches.
    struct LeagueChest
    {
        int64_t started = 0;
        int64_t opens = 0;
        int matches = 0;
        int64_t emptied = 0;
        JSON_FIELDS(started, opens, matches, emptied)
    };
    // In his guild.
    struct Membership
    {
        enum Rank // the numbers of FamilyMemberInfo::EMemberType
        {
            MASTER = 1,
            SUB_MASTER,
            MEMBER,
        };
        struct Week
        {
            int64_t points = 0;
            int64_t stars = 0;
            std::vector<int> rewarded{}; // the rankings whose reward he has taken
            JSON_FIELDS(points, stars, rewarded)
        };

        Rank rank = MEMBER;
        int64_t joined = 0;
        std::vector<int64_t> attended{};     // the latest two times
        std::map<std::string, Week> weeks{}; // the latest two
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
        int opened = 0; // of that set
        JSON_FIELDS(begun, set, opened)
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
        std::string turn; // its start
        int64_t level = 0;
        int64_t latest = 0;
        JSON_FIELDS(turn, level, latest)
    };
    // What he does in an event belongs to one season of it; the next begins anew.
    struct Streak
    {
        int64_t season = 0;
        int wins = 0;
        bool isPlaying = false; // a game whose end has yet to be told
        JSON_FIELDS(season, wins, isPlaying)
    };
    struct StarRace
    {
        int64_t season = 0;
        int startStage = 0;
        int64_t stars = 0;
        int64_t joined = 0;
        int64_t rewarded = 0;
        JSON_FIELDS(season, startStage, stars, joined, rewarded)
    };
    struct TopLeague
    {
        int64_t season = 0;
        int map = 1;
        int stage = 1; // on that map
        int64_t trophies = 0;
        int64_t trophiesChanged = 0;
        int64_t rewarded = 0;
        JSON_FIELDS(season, map, stage, trophies, trophiesChanged, rewarded)
    };
    // His part in a promotion of one app in another.
    struct Promotion
    {
        int64_t xpromo = 0;
        int64_t value = 0;
        int type = 0; // the numbers of CrossPromotion::RequestType and Status
        int status = 0;
        int64_t created = 0;
        int64_t modified = 0;
        JSON_FIELDS(xpromo, value, type, status, created, modified)
    };
    // When each thing was done.
    using Times = std::map<std::string, int64_t>;
    using History = std::map<std::string, std::vector<int64_t>>;

    // As if he had cleared all stages before that one, and had followed the story up to it.
    void SkipTo(int nextStage, int starsEach = 3);
    int Stars() const;
    std::string ShownName() const; // who has none is called a guest
    bool IsMadeUp() const { return created == 0; }
    void Receive(Mail letter); // gives it its id

    // ---- Account
    int64_t id = 0;
    std::string pid; // by which the logins of platforms know him
    Status status = ACTIVE;
    int64_t created = 0;
    int64_t statusChanged = 0;
    std::string deviceId;
    bool wantsPush = true;
    int64_t agreed = 0; // to the terms and to pushed messages
    Profile profile;
    std::map<std::string, std::string> flags;

    // ---- Progress
    int stage = 1; // the one that he plays next
    int64_t stageReached = 0;
    std::map<std::string, Result> results;
    int failures = 0; // towards a free continue
    int chestsOpened = 0;
    bool isFriendOfStory = false; // he has told the friends his name
    int storyGiftsUpTo = 0;       // the stage of the latest comment whose gift he has taken

    // ---- Goods
    int64_t coins = 0;
    int64_t hearts = 0;
    int64_t heartsChanged = 0; // the next one grows from then on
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
    int64_t contribution = 0; // points, which the guild's shop takes
    int64_t joinsFrom = 0;    // after he has left a guild
    Times guildsAsked;        // to let him in; by their ids
    int64_t heartsAsked = 0;
    Times answered; // messages of his guild
    int64_t leagueScore = 0;
    std::map<std::string, int> talents; // their levels
    std::string leagueChestDay;         // when there was last a new set of them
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
                stageReached, results, failures, chestsOpened, isFriendOfStory, storyGiftsUpTo, coins, hearts,
                heartsChanged, isHeartAtStake, items, purchases, adViews, dailyRewardTaken, couponsUsed,
                tutorialsPaid, mail, mailReceived, friends, heartsSent, invited, invitations, inviteRewards,
                guild, membership, guildShopping, contribution, joinsFrom, guildsAsked, heartsAsked, answered,
                leagueScore, talents, leagueChestDay, leagueChests, attendance, checkIn, eventClaims,
                latestClear, clearsThatDay, streak, starRace, topLeague, promotions)
};
}
