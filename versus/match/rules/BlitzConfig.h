#pragma once

#include "puzzle/model/stage/VersusStage.h"

#include <string_view>

// Fixed numbers of games against others. What can be tuned stands in the tables, see MatchValues.
namespace game::BlitzConfig
{
// In seconds.
constexpr int ROYAL_MAX_TIME = 60;
constexpr int ROYAL_START_TIME = 65; // What every clock shows at the start.
constexpr int ROYAL_READY_COUNT_TIME = 20;
constexpr int ROYAL_DANGER_TIME = 5;
constexpr int ROYAL_STRUGGLE_TIME = 20;
constexpr float ROYAL_EFFECT_PLAY_TIME = 0.3f;

constexpr int MAX_PLAYER = 20;
// With two digits after it, it names a portrait of the atlas.
constexpr std::string_view BOT_PROFILE_PREFIX = "profile_bot_";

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
constexpr int ROYAL_TEST_CNT = 5; // Rooms of bots that a new player gets before real matches.
}
