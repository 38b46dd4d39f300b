#pragma once

#include "framework/core/json/JsonMapping.h"

#include <cstdint>
#include <map>
#include <string>
#include <vector>

namespace standin
{
// The books of one guild. Who is in it stands in the books of its members.
struct Guild
{
    enum Kind
    {
        OPEN = 1,
        CLOSED = 2, // whoever wants to join asks its leaders
    };
    // What a day's attendance has put aside for those who came.
    struct Bag
    {
        int64_t coins = 0;
        int64_t count = 0;
        int64_t shared = 0; // when
        JSON_FIELDS(coins, count, shared)
    };
    // What the shop offers until it is renewed.
    struct Offer
    {
        int64_t until = 0;
        std::string goods; // "12:20,7:0": rows of `family_shop` and their discounts, a slot each
        JSON_FIELDS(until, goods)
    };
    // What a member has put into the chest, and had from it.
    struct ChestPart
    {
        int64_t stars = 0;
        int64_t counted = 0; // of all that he has earned
        int64_t rewardedGrade = 0;
        JSON_FIELDS(stars, counted, rewardedGrade)
    };
    struct Chest
    {
        int64_t season = 0;
        std::map<std::string, ChestPart> parts{}; // by member
        JSON_FIELDS(season, parts)
    };

    int64_t id = 0;
    std::string name;
    std::string about;
    int64_t badge = 1;
    Kind kind = OPEN;
    int64_t neededStage = 0;
    int64_t created = 0;
    int64_t level = 1;
    int64_t points = 0;              // towards the next level
    std::map<std::string, Bag> bags; // by day; the latest two
    Offer offer;
    Chest chest;
    std::string chatFlags;   // kept for the game, which alone reads them
    int64_t praisedWeek = 0; // the last one whose best members were named
    int64_t livedUntil = 0;  // by the made-up people in it

    JSON_FIELDS(id, name, about, badge, kind, neededStage, created, level, points, bags, offer, chest,
                chatFlags, praisedWeek, livedUntil)
};

// What the game itself says in a guild's chat. Members can answer some of it.
struct GuildMessage
{
    std::string key{};
    int64_t guild = 0;
    int kind = 0; // a row of the table `chat_msg`
    int64_t sender = 0;
    std::string senderName{};
    int64_t created = 0;
    int64_t expires = 0;
    std::string value{};            // what its text names
    int64_t limit = 0;              // of answers
    std::vector<int64_t> answers{}; // who has given one
    int64_t coins = 0;              // that are left for those who will
    bool isDone = false;

    JSON_FIELDS(key, guild, kind, sender, senderName, created, expires, value, limit, answers, coins, isDone)
};
}
