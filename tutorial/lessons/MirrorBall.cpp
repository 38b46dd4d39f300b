/*
 * Teaches how to make a special block from five in a row and then how to swap it. The first move
 * creates it in cell 60, and the later steps light and move it there, so the cells of the table
 * depend on one another.
 */
#include "tutorial/lessons/LessonScript.h"

namespace game
{
namespace
{
using Layer = ETileObjectAttr;
using UI = TutorialUI;

// Swapping 49 down to 60 fills the gap in the row 58 to 62. The lifts are cleared after each step,
// which is why 60 is listed again and again. The first Move sends the guide away, so the Talks
// after it keep their own text places.
const Lesson MIRROR_BALL_LESSON{
    .film = "05_SPECIAL5L",
    .steps = {
        Talk{.guide = Guide{UI::Ani_Happy}, .text = {.text = "TUTO_PLAY_5_1"}},
        Talk{.guide = Guide{UI::Ani_Talk}, .text = {.text = "TUTO_PLAY_5_2", .blocks = {"mission_1_252_4"}}},
        Film{},
        Talk{.guide = Guide{UI::Ani_Talk}, .text = {.text = "TUTO_PLAY_5_3", .blocks = {"mission_1_252_4"}}},
        Move{.text = {.at = {-25, 380}, .text = "TUTO_PLAY_5_4", .special = "SPECIAL_5L"},
             .lit = {{Layer::BLOCK, {58, 59, 49, 61, 62}}},
             .hand = "swipe_down",
             .from = 49,
             .to = 60},
        Talk{.text = {.at = {0, 150}, .text = "TUTO_PLAY_5_5"}, .lit = {{Layer::BLOCK, {60}}}},
        Talk{.text = {.at = {0, 350}, .text = "TUTO_PLAY_5_6"}, .lit = {{Layer::BLOCK, {60, 71}}}},
        Talk{.text = {.at = {0, 350}, .text = "TUTO_PLAY_5_7"},
             .lit = {{Layer::BLOCK, {24, 26, 28, 30, 46, 49, 52, 59, 60, 61, 68, 71, 74, 90, 92, 94, 96}}}},
        Move{.text = {.at = {-30, 380}, .text = "TUTO_PLAY_5_8"},
             .lit = {{Layer::BLOCK, {60, 71}}},
             .hand = "swipe_down",
             .from = 60,
             .to = 71},
        Talk{.guide = Guide{UI::Ani_Happy, {261, -132}},
             .text = {.text = "TUTO_PLAY_5_9"},
             .lit = {LitCells::Range(Layer::OBSTACLE, 12, 108)},
             .mission = true}}};
}

TUTORIAL_SCRIPT(205, LessonScript, MIRROR_BALL_LESSON)
}
