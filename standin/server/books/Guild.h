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
        CLOSED = 2, // Whoever wants to join asks its leaders.
    };
    // What a day's attendance has put aside for those who came.
    struct Bag
    {
        int64_t coins = 0;
        int64_t count = 0;
        int64_t shared = 0; // When it was shared out; 0 before.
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
        int64_t counted = 0; // How many of all his stars were counted.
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
    int64_t points = 0;              // Count towards the next level.
    std::map<std::string, Bag> bags; // by day; the latest two
    Offer offer;
    Chest chest;
    std::string chatFlags;   // Kept for the game, which alone reads them.
    int64_t praisedWeek = 0; // The last week whose best members were named.
    int64_t livedUntil = 0;  // Until when its made-up people have lived.

    JSON_FIELDS(id, name, about, badge, kind, neededStage, created, level, points, bags, offer, chest,
                chatFlags, praisedWeek, livedUntil)
};

// What the game itself says in a guild's chat. Members can answer some of it.
struct GuildMessage
{
    std::string key{};
    int64_t guild = 0;
    int kind = 0; // A row of the table `chat_msg`.
    int64_t sender = 0;
    std::string senderName{};
    int64_t created = 0;
    int64_t expires = 0;
    std::string value{};            // What its text names.
    int64_t limit = 0;              // How many answers it takes.
    std::vector<int64_t> answers{}; // Who has answered.
    int64_t coins = 0;              // Left for those who will answer.
    bool isDone = false;

    JSON_FIELDS(key, guild, kind, sender, senderName, created, expires, value, limit, answers, coins, isDone)
};
}
