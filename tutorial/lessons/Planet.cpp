/*
 * Teaches how to make a special block with a swap and then how to set it off with a tap. The block
 * comes to be in cell 49, where the swipe starts, and the steps after it rely on that cell.
 */
#include "tutorial/lessons/LessonScript.h"

namespace game
{
namespace
{
using Layer = ETileObjectAttr;
using UI = TutorialUI;

// The swap brings the block of 60 up to 49. There it meets 47, 48, 50 and 51 in its row and 27 and
// 38 above it.
const LitCells PLANET{Layer::BLOCK, {49}};
const LitCells PLANET_GOALS = LitCells::Range(Layer::OBSTACLE, 12, 108);

// The second Move leaves `to` at -1, which makes it a tap on 49.
const Lesson PLANET_LESSON{
    .film = "06_SPECIAL6TL",
    .steps = {
        Talk{.guide = Guide{UI::Ani_Happy}, .text = {.text = "TUTO_PLAY_6_1"}},
        Talk{.guide = Guide{UI::Ani_Talk}, .text = {.text = "TUTO_PLAY_6_2", .blocks = {"mission_1_252_5"}}},
        Film{},
        Talk{.guide = Guide{UI::Ani_Talk}, .text = {.text = "TUTO_PLAY_6_3", .blocks = {"mission_1_252_5"}}},
        Move{.text = {.at = {-85, 450}, .text = "TUTO_PLAY_6_4", .special = "SPECIAL_6TL"},
             .lit = {{Layer::BLOCK, {27, 38, 47, 48, 49, 50, 51, 60}}},
             .hand = "swipe_down",
             .from = 49,
             .to = 60},
        Talk{.text = {.at = {0, 190}, .text = "TUTO_PLAY_6_5"}, .lit = {PLANET}},
        Talk{.text = {.at = {0, 440}, .text = "TUTO_PLAY_6_6"},
             .lit = {PLANET_GOALS, {Layer::BLOCK, {16, 27, 38, 48, 49, 50, 60}}}},
        Move{
            .text = {.at = {0, 380}, .text = "TUTO_PLAY_6_7"}, .lit = {PLANET}, .hand = "touch1", .from = 49},
        Talk{.guide = Guide{UI::Ani_Talk, {261, -603}},
             .text = {.text = "TUTO_PLAY_6_8"},
             .lit = {PLANET_GOALS},
             .mission = true}}};
}

TUTORIAL_SCRIPT(206, LessonScript, PLANET_LESSON)
}
