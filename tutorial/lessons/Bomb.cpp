/*
 * Describes the lesson with the id 204 as data for LessonScript, which is given the film's name
 * and the steps in order. The player makes a special piece, sees it explained, presses it at cell
 * 60, and then makes a second one there and swipes. Cells are numbered along rows of eleven, so a
 * swipe down adds 11 (16 to 27) and one to the right adds 1 (82 to 83). Each step counts on the
 * board that the moves before it leave.
 */
#include "tutorial/lessons/LessonScript.h"

namespace game
{
namespace
{
using Layer = ETileObjectAttr;
using UI = TutorialUI;

const LitCells BOMB{Layer::BLOCK, {60}};
// The five pieces before the swipe. Moving 49 down into 60 completes 58, 59, 60 across and 60, 71,
// 82 down.
const LitCells SECOND_BOMB_MATCH{Layer::BLOCK, {58, 59, 49, 71, 82}};

const Lesson BOMB_LESSON{
    .film = "04_SPECIAL5TL",
    .steps = {
        Talk{.guide = Guide{UI::Ani_Happy}, .text = {.text = "TUTO_PLAY_4_1"}},
        Talk{.guide = Guide{UI::Ani_Happy}, .text = {.text = "TUTO_PLAY_4_2", .blocks = {"mission_1_252_3"}}},
        Film{},
        Talk{.guide = Guide{UI::Ani_Talk}, .text = {.text = "TUTO_PLAY_4_3", .blocks = {"mission_1_252_3"}}},
        Move{.text = {.at = {-85, 466}, .text = "TUTO_PLAY_4_4", .special = "SPECIAL_5TL"},
             .lit = {{Layer::BLOCK, {16, 26, 28, 38, 49}}},
             .hand = "swipe_down",
             .from = 16,
             .to = 27,
             .isSwappedBack = true},
        Talk{.text = {.at = {0, 380}, .text = "TUTO_PLAY_4_5"}, .lit = {BOMB}},
        Talk{.text = {.at = {0, 380}, .text = "TUTO_PLAY_4_6"},
             .lit = {{Layer::BLOCK, {38, 49, 60}},
                     {Layer::OBSTACLE, {36, 37, 39, 40, 47, 48, 50, 51, 58, 59, 61, 62}},
                     LitCells::Range(Layer::OBSTACLE, 69, 73),
                     LitCells::Range(Layer::OBSTACLE, 80, 84)}},
        Move{.text = {.at = {0, 380}, .text = "TUTO_PLAY_4_7"}, .lit = {BOMB}, .hand = "touch1", .from = 60},
        Talk{.text = {.at = {-30, 380}, .text = "TUTO_PLAY_4_8"}, .lit = {SECOND_BOMB_MATCH}},
        Move{.text = {.at = {-25, 380}, .text = "TUTO_PLAY_4_9", .special = "SPECIAL_5TL_2"},
             .lit = {SECOND_BOMB_MATCH},
             .hand = "swipe_down",
             .from = 49,
             .to = 60},
        Move{.text = {.at = {-30, 380}, .text = "TUTO_PLAY_4_10"},
             .lit = {{Layer::BLOCK, {82, 83}}},
             .hand = "swipe_right",
             .from = 82,
             .to = 83},
        Talk{.guide = Guide{UI::Ani_Happy, {261, 130}},
             .text = {.text = "TUTO_PLAY_4_11"},
             .lit = {LitCells::Range(Layer::OBSTACLE, 35, 106)},
             .mission = true}}};
}

// The number has to equal the id of the tutorial's row, by which TutorialManager looks up the
// script.
TUTORIAL_SCRIPT(204, LessonScript, BOMB_LESSON)
}
