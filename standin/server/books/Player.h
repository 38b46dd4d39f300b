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

    // As if he had cleared all stages before that one.
    void SkipTo(int nextStage, int starsEach = 3);

    int64_t id = 0;
    Status status = ACTIVE;
    std::string deviceId;
    int stage = 1; // the one that he plays next
    std::map<std::string, Result> results;
    int64_t coins = 0;
    int64_t hearts = 0;
    std::map<std::string, Item> items;
    std::map<std::string, std::string> flags;
};
}
