/*
 * Shows the tips on the loading curtain, drawn ones in Tips and those tied to a stage in
 * TipsOfStages. MAX_LOADING_COUNT parts the two: numbers below it are collected by chance, and
 * rows at or above it are visited stage by stage.
 */
#include "framework/core/text/ProjectExtensions.h"
#include "server/statics/Statics.h"
#include "server/statics/story/Tutorial.h"
#include "shell/curtain/SceneLoading.h"
#include "tests/tour/Visitor.h"

namespace tour
{
namespace
{
using game::SceneLoading;

constexpr int MOST_LOADINGS = 200;
constexpr int WITHOUT_TIP = 9; // a stage with none of its own

// Chance picks the tip, so the curtain closes until all have come.
void Tips(Visitor& visitor)
{
    // Keyed by the text on the screen, since that is all the curtain gives away; the value is the
    // number that names the picture.
    std::map<std::string, int> unseen;
    visitor.Arrive(WITHOUT_TIP);
    for (int tip = 1; tip < SceneLoading::MAX_LOADING_COUNT; ++tip)
        unseen[game::ProjectExtensions::Locale("LOADING_TIP_" + std::to_string(tip))] = tip;

    for (int loading = 0; !unseen.empty(); ++loading)
    {
        // Rounds 0 to 199 may run; the next one fails instead of looping for ever on a tip that
        // doesn't come.
        if (loading == MOST_LOADINGS)
            visitor.player.Fail("never read all tips");
        SceneLoading::ShowAsync();
        if (loading == 0)
            visitor.Look("curtain", 0.25);
        visitor.player.WaitFor("TXT_Info");
        // The extracted node is empty for a text already seen, so a repeated tip gets no second
        // picture.
        if (const auto tip = unseen.extract(player::Sight::WordsIn(*player::Sight::Find("TXT_Info").at(0))))
            visitor.Look(std::to_string(tip.mapped()), 0.5);
        SceneLoading::HideAsync();
        visitor.player.LeaveFor(3).WaitUntil("the lobby", [] { return !SceneLoading::IsActive(); });
    }
}

// Each greets the player on his way to its stage.
void TipsOfStages(Visitor& visitor)
{
    visitor.Arrive(1);
    // A set, so a stage with several such rows is visited once.
    std::set<int> stages;
    for (const auto& row : game::Statics::Instance().tutorial)
    {
        if (row->tip >= SceneLoading::MAX_LOADING_COUNT)
            stages.insert(row->sub_type);
    }
    for (const int stage : stages)
    {
        visitor.ComeBack([stage](standin::Player& books) { books.SkipTo(stage); });
        SceneLoading::ShowAsync();
        visitor.player.WaitFor("TXT_Info");
        visitor.Look(std::to_string(stage), 0.5);
    }
}

const Stop TIPS("tips", Tips);
const Stop TIPS_OF_STAGES("stage-tips", TipsOfStages);
}
}
