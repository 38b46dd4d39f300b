/*
 * Describes the lesson with the id 203 as data for LessonScript. The player makes a special piece
 * at cell 27, presses it, makes another with the same swipe and finally swipes that one left into
 * 26. Rows have eleven cells, so 27 and 38 lie one above the other. The steps rely on this order,
 * since each move needs the board that the last one left.
 */
#include "tutorial/lessons/LessonScript.h"

namespace game
{
namespace
{
using Layer = ETileObjectAttr;
using UI = TutorialUI;

const LitCells ARROWS{Layer::BLOCK, {27}};
// Swapping 27 with 38 lifts the piece from 38 into the gap, which makes four across: 25, 26, 27,
// 28. Cell 27 itself is therefore not lit.
const LitCells ARROWS_MATCH{Layer::BLOCK, {25, 26, 28, 38}};

const Lesson CROSS_ARROWS_LESSON{
    .film = "03_SPECIAL4L",
    .steps = {
        Talk{.guide = Guide{UI::Ani_Happy}, .text = {.text = "TUTO_PLAY_3_1"}},
        Talk{.guide = Guide{UI::Ani_Talk}, .text = {.text = "TUTO_PLAY_3_2", .blocks = {"mission_1_252_2"}}},
        Film{},
        Talk{.guide = Guide{UI::Ani_Talk}, .text = {.text = "TUTO_PLAY_3_3", .blocks = {"mission_1_252_2"}}},
        Move{.text = {.at = {-30, 380}, .text = "TUTO_PLAY_3_4", .special = "SPECIAL_4L"},
             .lit = {ARROWS_MATCH},
             .hand = "swipe_down",
             .from = 27,
             .to = 38},
        Talk{.text = {.at = {0, 380}, .text = "TUTO_PLAY_3_5"}, .lit = {ARROWS}},
        Talk{.text = {.at = {0, 380}, .text = "TUTO_PLAY_3_6"},
             .lit = {{Layer::BLOCK, {25, 26, 27, 28, 38, 49}}, {Layer::OBSTACLE, {60, 71, 82, 93, 104}}}},
        Move{
            .text = {.at = {0, 380}, .text = "TUTO_PLAY_3_7"}, .lit = {ARROWS}, .hand = "touch1", .from = 27},
        Move{.text = {.at = {-30, 380}, .text = "TUTO_PLAY_3_8"},
             .lit = {ARROWS_MATCH},
             .hand = "swipe_down",
             .from = 27,
             .to = 38},
        Move{.text = {.at = {-30, 380}, .text = "TUTO_PLAY_3_9"},
             .lit = {{Layer::BLOCK, {27, 26}}},
             .hand = "swipe_left",
             .from = 27,
             .to = 26,
             .isSwappedBack = true},
        Talk{.guide = Guide{UI::Ani_Happy, Guide::LOW},
             .text = {.text = "TUTO_PLAY_3_10"},
             .lit = {LitCells::Range(Layer::OBSTACLE, 47, 95)},
             .mission = true}}};
}

TUTORIAL_SCRIPT(203, LessonScript, CROSS_ARROWS_LESSON)
}
