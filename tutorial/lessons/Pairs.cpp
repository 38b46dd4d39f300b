// Two special blocks that change places.
#include "tutorial/lessons/LessonScript.h"

namespace game
{
namespace
{
using Layer = ETileObjectAttr;
using UI = TutorialUI;

// The text beside the guide comes to stand at {261 - 345, -100 + 114}, which is {-84, 14}.
constexpr platform::Vec2 PAIRS_TALK{261, -100};
// Cell 60 is right below 49, so swiping down from 49 swaps the two. These are cells and not fixed
// pieces: the second round lights whatever sits there after the first swap has settled.
const LitCells PAIR{Layer::BLOCK, {49, 60}};
// The range has 95 cells and the exceptions take out 21, which leaves 74. The last one, 106, is an
// exception, too, so the list ends at 105.
const LitCells PAIR_REACH =
    LitCells::Range(Layer::OBSTACLE, 12, 106,
                    {14, 18, 25, 29, 34, 35, 36, 38, 40, 41, 42, 78, 79, 80, 84, 85, 86, 91, 95, 102, 106});

// PAIR and PAIR_REACH are copied into the table when it is built, so they have to be defined above
// it. Both moves are the same swap from 49 to 60; the texts differ in the second block that they
// show.
const Lesson PAIRS_LESSON{
    .film = "07_SWAP1",
    .steps = {Talk{.guide = Guide{UI::Ani_Surprise}, .text = {.text = "TUTO_PLAY_7_1"}},
              Talk{.guide = Guide{UI::Ani_Talk}, .text = {.text = "TUTO_PLAY_7_2"}}, Film{},
              Talk{.guide = Guide{UI::Ani_Talk}, .text = {.text = "TUTO_PLAY_7_3"}},
              Talk{.guide = Guide{},
                   .text = {.at = {0, -510},
                            .text = "TUTO_PLAY_7_4",
                            .blocks = {"mission_1_252_2", "mission_1_252_2"}},
                   .lit = {PAIR_REACH, PAIR}},
              Move{.text = {.at = {-30, 380},
                            .text = "TUTO_PLAY_7_5",
                            .blocks = {"mission_1_252_2", "mission_1_252_2"}},
                   .lit = {PAIR},
                   .hand = "swipe_down",
                   .from = 49,
                   .to = 60},
              Talk{.text = {.at = {0, -270},
                            .text = "TUTO_PLAY_7_6",
                            .blocks = {"mission_1_252_2", "mission_1_252_3"}},
                   .lit = {PAIR}},
              Move{.text = {.at = {-30, 380},
                            .text = "TUTO_PLAY_7_7",
                            .blocks = {"mission_1_252_2", "mission_1_252_3"}},
                   .lit = {PAIR},
                   .hand = "swipe_down",
                   .from = 49,
                   .to = 60},
              Talk{.guide = Guide{UI::Ani_Happy, PAIRS_TALK}, .text = {.text = "TUTO_PLAY_7_8"}},
              Talk{.guide = Guide{UI::Ani_Talk, PAIRS_TALK}, .text = {.text = "TUTO_PLAY_7_9"}},
              Talk{.guide = Guide{UI::Ani_Talk, PAIRS_TALK},
                   .text = {.text = "TUTO_PLAY_7_10"},
                   .lit = {LitCells::Range(Layer::OBSTACLE, 12, 108)},
                   .mission = true}}};
}

TUTORIAL_SCRIPT(207, LessonScript, PAIRS_LESSON)
}
