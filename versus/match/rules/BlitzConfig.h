#pragma once

#include "puzzle/model/stage/VersusStage.h"

#include <string_view>

// Fixed numbers of games against others. What can be tuned stands in the tables, see MatchValues.
namespace game::BlitzConfig
{
constexpr int ROYAL_MAX_TIME = 60;   // seconds, as the next ones
constexpr int ROYAL_START_TIME = 65; // on every clock at the start
constexpr int ROYAL_READY_COUNT_TIME = 20;
constexpr int ROYAL_DANGER_TIME = 5;
constexpr int ROYAL_STRUGGLE_TIME = 20;
constexpr float ROYAL_EFFECT_PLAY_TIME = 0.3f;

constexpr int MAX_PLAYER = 20;
constexpr std::string_view BOT_PROFILE_PREFIX = "profile_bot_"; // and two digits: a portrait of the atlas

constexpr float BOMB_MAX_TIME = 5;
constexpr int BOMB_YELLOW_TIME = 3;
constexpr int BOMB_RED_TIME = 1;
constexpr int BLOCK_DANGER_TIME = 10;

constexpr int ROYAL_TUTO_STAGE_NUMBER = VERSUS_TUTORIAL_BOARD;
constexpr int ROYAL_STAGE_NUMBER = VERSUS_BOARD;

constexpr int HALF_ATTACK_POINT = 50;
constexpr int MAX_ATTACK_POINT = 100;
constexpr int HALF_ATTACK_POINT_TIME = 5;
constexpr int FULL_ATTACK_POINT_TIME = 15;

constexpr int PHYSICS_MODE_QUALITY_THRESHOLD = 30;
constexpr int ROYAL_TEST_CNT = 5; // rooms of bots that a new player gets before real matches
}
