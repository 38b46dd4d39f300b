/*
 * Teaches how to make a special block from a square of four and then how to set it off with a tap.
 * The swipe ends in cell 27, and the later steps light and tap that cell.
 */
#include "tutorial/lessons/LessonScript.h"

namespace game
{
namespace
{
using Layer = ETileObjectAttr;
using UI = TutorialUI;

// Swiping 26 to the right brings its block to 27, where it forms a square with 28 beside it and 16
// and 17 above.
const LitCells ROCKET{Layer::BLOCK, {27}};
// Five cells side by side in one row, lit before the tap and again at the end.
const LitCells ROCKET_SHELF = LitCells::Range(Layer::OBSTACLE, 58, 62);

const Lesson ROCKET_LESSON{
    .film = "02_SPECIAL22",
    .steps = {
        Talk{.guide = Guide{UI::Ani_Happy}, .text = {.text = "TUTO_PLAY_2_1"}},
        Talk{.guide = Guide{UI::Ani_Talk}, .text = {.text = "TUTO_PLAY_2_2", .blocks = {"mission_1_252_1"}}},
        Film{},
        Talk{.guide = Guide{UI::Ani_Talk}, .text = {.text = "TUTO_PLAY_2_3", .blocks = {"mission_1_252_1"}}},
        Move{.text = {.at = {-85, 466}, .text = "TUTO_PLAY_2_4", .special = "SPECIAL_22"},
             .lit = {{Layer::BLOCK, {16, 17, 26, 28}}},
             .hand = "swipe_right",
             .from = 26,
             .to = 27},
        Talk{.text = {.at = {0, 380}, .text = "TUTO_PLAY_2_5"}, .lit = {ROCKET}},
        Talk{.text = {.at = {0, 400}, .text = "TUTO_PLAY_2_6"},
             .lit = {{Layer::BLOCK, {27, 16, 26, 28, 38}}}},
        Talk{.text = {.at = {0, 380}, .text = "TUTO_PLAY_2_7"}, .lit = {ROCKET, ROCKET_SHELF}},
        Move{
            .text = {.at = {0, 380}, .text = "TUTO_PLAY_2_8"}, .lit = {ROCKET}, .hand = "touch1", .from = 27},
        Talk{.guide = Guide{UI::Ani_Happy, Guide::LOW},
             .text = {.text = "TUTO_PLAY_2_9"},
             .lit = {ROCKET_SHELF},
             .mission = true}}};
}

TUTORIAL_SCRIPT(202, LessonScript, ROCKET_LESSON)
}
