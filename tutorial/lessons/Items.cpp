// The items of the HUD. The board lights what each is aimed at.
#include "tutorial/TutorialManager.h"
#include "tutorial/lessons/LessonScript.h"

namespace game
{
namespace
{
using UI = TutorialUI;
using enum TutorialManager::IGTutoID;

// The move has no `to`, so it is a tap on cell 27. ItemCell gives 27 at step 3, where the item is
// pressed, and at step 4, where it is used; this needs the Press right before its Move.
const Lesson FIRST_ITEM_LESSON{
    .film = "08_ITEM1",
    .steps = {Talk{.guide = Guide{UI::Ani_Question}, .text = {.text = "TUTO_APITEM_1"}}, Film{},
              Press{.path = "SafeArea/LayoutBottom_Right/IGItemUI(Clone)/IGItemElement_1",
                    .pointing = {.hand = "arrow_down",
                                 .text = TutorialText{.at = {0, -250}, .text = "TUTO_ITEM1_USE"}}},
              Move{.text = {.at = {0, 0}, .text = "TUTO_ITEM1_USE2"},
                   .hand = "touch1",
                   .from = 27,
                   .usesItem = true}}};

// The film string holds two names, so each Film here has to give its own: an empty one would hand
// the whole string to the popup. Both items are taught in one run of eight steps. ItemCell looks
// no further than the next step, so it gives 93 at steps 3 and 4, and 67 at steps 7 and 8.
const Lesson NEXT_ITEMS_LESSON{
    .film = "09_ITEM_2|10_ITEM_3",
    .steps = {Talk{.guide = Guide{UI::Ani_Question}, .text = {.text = "TUTO_APITEM_2"}}, Film{"09_ITEM_2"},
              Press{.path = "SafeArea/LayoutBottom_Right/IGItemUI(Clone)/IGItemElement_2",
                    .pointing = {.hand = "arrow_down",
                                 .text = TutorialText{.at = {20, -250}, .text = "TUTO_ITEM2_USE"}}},
              Move{.text = {.at = {0, -86}, .text = "TUTO_ITEM2_USE2"},
                   .hand = "touch1",
                   .from = 93,
                   .usesItem = true},
              Talk{.guide = Guide{UI::Ani_Question}, .text = {.text = "TUTO_APITEM_3"}}, Film{"10_ITEM_3"},
              Press{.path = "SafeArea/LayoutBottom_Right/IGItemUI(Clone)/IGItemElement_3",
                    .pointing = {.hand = "arrow_down",
                                 .text = TutorialText{.at = {0, -250}, .text = "TUTO_ITEM3_USE"}}},
              Move{.text = {.at = {0, -85}, .text = "TUTO_ITEM3_USE2"},
                   .hand = "touch1",
                   .from = 67,
                   .usesItem = true}}};
}

TUTORIAL_SCRIPT(InGame_Item1, LessonScript, FIRST_ITEM_LESSON)
TUTORIAL_SCRIPT(InGame_Item2, LessonScript, NEXT_ITEMS_LESSON)
}
