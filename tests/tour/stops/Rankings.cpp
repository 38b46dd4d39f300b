/*
 * Walks through the tabs of the ranking page. The first stop takes what the server answers and
 * links an account on the way, since a guest's friends tab offers just that. The second lets the
 * server fail after the arrival and writes rows straight into the model, so that guild names and
 * grades are known beforehand. There the tabs are opened once before the rows are written, and
 * again to see them.
 */
#include "tests/server/FillModel.h"
#include "tests/server/FillTable.h"
#include "tests/tour/Visitor.h"

namespace tour
{
namespace
{
constexpr int SILENT_ERROR = 4711;

void Rankings(Visitor& visitor)
{
    visitor.Arrive().Tap("RankButton");
    visitor.Look("players", 2).Tap("BTN_Fam/Off");
    visitor.Look("guilds").Tap("BTN_Royal/Off");
    visitor.Look("league").Tap("BTN_Friend/Off");
    // Linking leads away from the page, so he goes home and opens it again for the friends.
    visitor.Look("guest").Tap("BTN_LinkAccount").Tap("BTN_Account1").Wait(3).ReachHome();
    visitor.player.Tap("RankButton").Wait(1).Tap("BTN_Friend/Off");
    visitor.Look("friends", 2);
}

// The server doesn't answer here, so that guilds and leagues of any look can be written into the model.
void Leagues(Visitor& visitor)
{
    visitor.Arrive();
    // Comes after Arrive, so that the sign-in still gets its answers.
    visitor.server.Spoil({.kind = standin::Fault::ERROR_CODE, .code = SILENT_ERROR});
    visitor.player.Tap("RankButton");
    visitor.Look("unanswered", 2).Tap("BTN_Royal/Off").Wait(1).Tap("BTN_Player/Off").Wait(1);

    // 60000 milliseconds are a minute. For so long the tabs don't ask again, and the rows written
    // below stay.
    game::FillTable("systems", R"({key: req_page_info_cooltime_msec, value: "60000"})");
    // The id 7 ties the guild to the first row of each ranking. The other rows have no guild, so
    // Acorns is there to be tapped once in a tab.
    game::FillModel(R"(family_info_set: {7: {id: "7", name: Acorns}},
                       ranking_info_set: {1: {stage: 16, top_league_stage: 120, family_info_id: "7"},
                                          2: {stage: 16, top_league_stage: 4}},
                       royal_ranking_info: {grade: 2, score: 340},
                       royal_ranking_info_set: {1: {grade: 5, score: 12400, family_info_id: "7"},
                                                2: {grade: 4, score: 8200}, 3: {grade: 3, score: 950},
                                                4: {grade: 1, score: 20}})");
    visitor.player.Tap("BTN_Royal/Off");
    visitor.Look("versus").Tap("Acorns");
    visitor.Look("versus-guild").Tap("BTN_Player/Off").Tap("Acorns");
    visitor.Look("guild-button");
}

const Stop RANKINGS("rank", Rankings);
const Stop LEAGUES("rank-leagues", Leagues);
}
}
