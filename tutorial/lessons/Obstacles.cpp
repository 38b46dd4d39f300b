// What stands in the way, told on the first board that has it.
#include "tutorial/lessons/LessonScript.h"

#include <map>

namespace game
{
namespace
{
using Layer = ETileObjectAttr;

// The empty Guide sends the guide away and leaves the text at the place given by `at`. With the
// button set, LessonScript waits in Co_Confirm instead of Co_Say. The list of cells is taken by
// value, so that it can be moved into the step.
Talk ObstacleBox(std::string_view title, std::string_view text, platform::Vec2 at, std::vector<LitCells> lit)
{
    return {.guide = Guide{},
            .text = {.at = at, .text = title, .sub = text, .button = true},
            .lit = std::move(lit)};
}

// A lesson of a single box. It counts from 0, so it reports step 0 for the box and 1 for the end.
// It has no film, and so Co_Begin reports no 0 of its own. Row 101 has two talks before its box
// and doesn't use this helper: it counts from 1 and ends with 4. An empty list of cells, as in
// rows 120 and 121, is allowed; the box then stands before a dark board with nothing lit.
Lesson Obstacle(std::string_view title, std::string_view text, platform::Vec2 at, std::vector<LitCells> lit)
{
    return {.steps = {ObstacleBox(title, text, at, std::move(lit))}, .firstStep = 0};
}

// The lessons by the ids of their rows.
const std::map<int, Lesson> OBSTACLES{
    {101,
     {.steps = {Talk{.guide = Guide{TutorialUI::Ani_Happy}, .text = {.text = "TUTO_PLAY_1_11"}},
                Talk{.guide = Guide{TutorialUI::Ani_Talk}, .text = {.text = "TUTO_PLAY_1_12"}},
                ObstacleBox("TUTO_OBJECT_TITLE_1", "TUTO_OBJECT_1", {-85, 466},
                            {{Layer::OBSTACLE,
                              {16, 17, 27, 28, 38, 39, 45, 46, 56, 57, 67, 68, 59, 60, 61, 70, 71, 72}}})}}},
    {102, Obstacle("TUTO_OBJECT_TITLE_2", "TUTO_OBJECT_2", {0, -35},
                   {{Layer::BLOCK, {15, 16, 17}}, LitCells::Range(Layer::TRIGGER, 68, 74)})},
    {103, Obstacle("TUTO_OBJECT_TITLE_3", "TUTO_OBJECT_3", {0, 70},
                   {{Layer::OBSTACLE, {68, 74, 79, 85, 90, 91, 92, 94, 95, 96}}})},
    {104,
     Obstacle("TUTO_OBJECT_TITLE_4", "TUTO_OBJECT_4", {0, 400}, {LitCells::Range(Layer::BLOCK, 23, 104)})},
    {105, Obstacle("TUTO_OBJECT_TITLE_5", "TUTO_OBJECT_5", {0, 0},
                   {{Layer::BLOCK, {12,  13,  14,  16,  17,  19,  20,  23, 45, 56, 78, 89,
                                    100, 101, 103, 104, 106, 107, 108, 97, 75, 64, 42, 31}}})},
    {106, Obstacle("TUTO_OBJECT_TITLE_6", "TUTO_OBJECT_6", {0, 0},
                   {{Layer::OBSTACLE, {23, 31, 45, 53, 67, 75, 82}}})},
    {107,
     Obstacle("TUTO_OBJECT_TITLE_7", "TUTO_OBJECT_7", {0, 400}, {LitCells::Range(Layer::BOARD, 25, 83)})},
    {108, Obstacle("TUTO_OBJECT_TITLE_8", "TUTO_OBJECT_8", {20, 300},
                   {{Layer::BOUNDARY, {46, 58, 70, 71, 61, 51, 57, 69, 81, 82, 72, 62}}})},
    {109, Obstacle("TUTO_OBJECT_TITLE_9", "TUTO_OBJECT_9", {0, 425},
                   {LitCells::Range(Layer::BOARD, 24, 27), LitCells::Range(Layer::BOARD, 35, 38),
                    LitCells::Range(Layer::BOARD, 46, 49), LitCells::Range(Layer::BOARD, 57, 60)})},
    {110, Obstacle("TUTO_OBJECT_TITLE_10", "TUTO_OBJECT_10", {0, 0},
                   {{Layer::OBSTACLE, {34, 56, 78, 42, 64, 86, 102, 104, 106}}})},
    {111, Obstacle("TUTO_OBJECT_TITLE_11", "TUTO_OBJECT_11", {-85, 440},
                   {{Layer::OBSTACLE, {24, 28, 48, 68, 72}}})},
    {112, Obstacle("TUTO_OBJECT_TITLE_12", "TUTO_OBJECT_12", {0, 300},
                   {LitCells::Range(Layer::OBSTACLE, 47, 51), LitCells::Range(Layer::OBSTACLE, 68, 74),
                    LitCells::Range(Layer::OBSTACLE, 89, 97)})},
    {113,
     Obstacle("TUTO_OBJECT_TITLE_13", "TUTO_OBJECT_13", {0, 0}, {LitCells::Range(Layer::BOARD, 101, 107)})},
    {114,
     Obstacle("TUTO_OBJECT_TITLE_14", "TUTO_OBJECT_14", {-85, 460}, {LitCells::Range(Layer::BLOCK, 12, 93)})},
    {115, Obstacle("TUTO_OBJECT_TITLE_15", "TUTO_OBJECT_15", {-85, 430},
                   {{Layer::OBSTACLE, {12, 34, 56, 18, 40, 62, 78, 80, 82, 84}}})},
    {116, Obstacle("TUTO_OBJECT_TITLE_16", "TUTO_OBJECT_16", {0, 300},
                   {{Layer::OBSTACLE, {34, 41, 56, 63, 78, 80, 83, 85}}})},
    {117, Obstacle("TUTO_OBJECT_TITLE_17", "TUTO_OBJECT_17", {0, 250},
                   {{Layer::OBSTACLE, {48, 49, 50, 59, 61, 70, 71, 72, 81, 82, 83}},
                    LitCells::Range(Layer::OBSTACLE, 91, 95),
                    LitCells::Range(Layer::OBSTACLE, 102, 106)})},
    {118, Obstacle("TUTO_OBJECT_TITLE_18", "TUTO_OBJECT_18", {0, 250},
                   {{Layer::BLOCK, {71, 81, 82, 83}},
                    LitCells::Range(Layer::BLOCK, 91, 95),
                    LitCells::Range(Layer::BLOCK, 102, 106)})},
    {119, Obstacle("TUTO_OBJECT_TITLE_19", "TUTO_OBJECT_19", {0, -230}, {{Layer::OBSTACLE, {14, 36, 38}}})},
    {120, Obstacle("TUTO_OBJECT_TITLE_20", "TUTO_OBJECT_20", {0, 250}, {})},
    {121, Obstacle("TUTO_OBJECT_TITLE_21", "TUTO_OBJECT_21", {0, 400}, {})},
};

// The value itself is not needed: its initializer runs the loop once when the program sets up its
// static objects. It must stay below OBSTACLES, since objects of one file are initialized from top
// to bottom and the loop would otherwise read a map that isn't built yet.
[[maybe_unused]] const bool JOIN_OBSTACLES = []
{
    // A new entry in the map is joined without further code. Ids must differ, because a map keeps
    // one entry for a key. The lambda holds a reference to the lesson inside the map, and
    // LessonScript keeps a reference as well. Both stay valid because the map is const and static;
    // a loop over copies would leave them dangling.
    for (const auto& [id, lesson] : OBSTACLES)
        TutorialScripts::Join(id, [&lesson](platform::Object& object) -> TutorialScript&
                              { return object.Add<LessonScript>(lesson); });
    return true;
}();
}
}
