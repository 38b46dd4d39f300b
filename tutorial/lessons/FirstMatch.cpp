/*
 * Teaches the first swap of stage row 201 as a table that LessonScript plays from top to bottom.
 */
#include "tutorial/lessons/LessonScript.h"

namespace game
{
namespace
{
using Layer = ETileObjectAttr;
using UI = TutorialUI;

// Rows are 11 cells apart, so these are two rows of three, one above the other.
const LitCells BOXES{Layer::OBSTACLE, {59, 60, 61, 70, 71, 72}};

// Swapping 16 down to 27 completes the column 27, 38, 49. With keepsLit, the boxes of step 2 stay
// lit until that move clears the lifts, and step 6 has to light them anew.
const Lesson FIRST_MATCH{
    .film = "01_MATCH",
    .steps =
        {Talk{.guide = Guide{UI::Ani_Surprise}, .text = {.text = "TUTO_PLAY_1_1"}},
         Talk{.guide = Guide{UI::Ani_Sad, {261, -538}}, .text = {.text = "TUTO_PLAY_1_2"}, .lit = {BOXES}},
         Talk{.guide = Guide{UI::Ani_Talk, Guide::LOW},
              .text = {.text = "TUTO_PLAY_1_3"},
              .lit = {{Layer::BLOCK, {16, 38, 49}}}},
         Film{},
         Move{.guide = Guide{UI::Ani_Talk, Guide::LOW},
              .text = {.text = "TUTO_PLAY_1_4"},
              .hand = "swipe_down",
              .from = 16,
              .to = 27},
         Talk{.guide = Guide{UI::Ani_Happy, Guide::LOW}, .text = {.text = "TUTO_PLAY_1_5"}, .lit = {BOXES}},
         Talk{.guide = Guide{},
              .text =
                  {.at = {0, 180}, .text = "TUTO_OBJECT_TITLE_0", .sub = "TUTO_OBJECT_0", .button = true}}},
    .keepsLit = true};
}

TUTORIAL_SCRIPT(201, LessonScript, FIRST_MATCH)
}
