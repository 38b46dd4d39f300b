#include "server/statics/Statics.h"
#include "tests/tour/Visitor.h"

namespace tour
{
namespace
{
void Boards(Visitor& visitor)
{
    visitor.Arrive(1);
    const int count = game::Statics::Instance().GetStageCount();
    for (int stage = 1; stage <= count; ++stage)
    {
        visitor.player.EnterStage();
        if (stage == 1 || stage == count)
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
    visitor.Look("all-cleared").Tap("BTN_Stage");
    visitor.Look("more-to-come");
}

const Stop STAGES("stage", Boards);
}
}
