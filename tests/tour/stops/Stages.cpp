/*
 * Enters one stage after another and takes a picture of each board without playing it. Between two
 * stages the books are moved on by one and the hearts refilled. The stages are shared out among
 * stops of ten, and the stop that reaches the last stage also shows what comes after it.
 */
#include "server/statics/Statics.h"
#include "tests/tour/Visitor.h"

#include <algorithm>

namespace tour
{
namespace
{
// Short, since several phones share the stops.
constexpr int STAGES_A_STOP = 10;

void Boards(Visitor& visitor, int first)
{
    visitor.Arrive(first);
    const int count = game::Statics::Instance().GetStageCount();
    // The end is one past the last stage to see. With 55 stages, the stop from 51 gets min(61, 56)
    // = 56 and sees 51 to 55.
    const int end = std::min(first + STAGES_A_STOP, count + 1);
    for (int stage = first; stage < end; ++stage)
    {
        visitor.player.EnterStage();
        // The missions are shown for the first stage of the stop and for the very last one, not
        // for each.
        if (stage == first || stage == count)
            visitor.LookAt("PopupGameMissionInfo", std::to_string(stage) + "-missions", 0.9);
        visitor.AwaitBoard();
        visitor.Look(std::to_string(stage), 0.5);
        visitor.ComeBack(
            [stage](standin::Player& books)
            {
                books.SkipTo(stage + 1);
                books.hearts = 5;
            });
    }
    // More stages follow, so not all are cleared yet. With 60 of them, the stop from 41 ends at 51
    // and returns; the one from 51 ends at 61 and goes on.
    if (end <= count)
        return;
    visitor.Look("all-cleared").Tap("BTN_Stage");
    visitor.Look("more-to-come");
}

// The first stages are 10 apart, as STAGES_A_STOP has it. They reach up to stage 60; more stages
// need another entry.
const Stop STAGES[] = {
    {"stages-1", [](Visitor& visitor) { Boards(visitor, 1); }},
    {"stages-11", [](Visitor& visitor) { Boards(visitor, 11); }},
    {"stages-21", [](Visitor& visitor) { Boards(visitor, 21); }},
    {"stages-31", [](Visitor& visitor) { Boards(visitor, 31); }},
    {"stages-41", [](Visitor& visitor) { Boards(visitor, 41); }},
    {"stages-51", [](Visitor& visitor) { Boards(visitor, 51); }},
};
}
}
