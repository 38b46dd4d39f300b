/*
 * Gives the tests of the tables a client with a fixed version, clock and stage, and plays the part
 * of the ports that the look-ups ask. A test sets the fields of the one Surroundings object, calls
 * a look-up, and reads what it set off from the string that the object keeps. Helpers turn rows
 * and versions into plain containers and run frames until a task has ended.
 */
#pragma once

#include "framework/core/settings/QelBuildSettings.h"
#include "framework/core/settings/QelPaymentSettings.h"
#include "server/statics/ports/PlayedStagePort.h"
#include "server/statics/ports/RunningEventsPort.h"
#include "server/statics/ports/UpdatePopupPort.h"
#include "tests/platform/FreshStart.h"
#include "tests/platform/StepUntil.h"
#include "tests/server/FillModel.h"
#include "tests/server/FillTable.h"

#include <gmock/gmock.h>

namespace game::ServerStatics
{
// All that the tables' look-ups ask of the floors above.
struct Surroundings final : PlayedStagePort, RunningEventsPort, UpdatePopupPort
{
    // The one event that counts as running; any other id is answered with false.
    int runningEvent = 0;
    std::string group;
    bool isVersus = false, hasLeagueEnded = true, agreesToUpdate = false;
    std::optional<int> leagueMap;
    std::string shown;

    std::string PickedGroup() const override { return group; }
    bool IsVersusJoined() const override { return isVersus; }
    std::optional<int> TopLeagueMapNumber() const override { return leagueMap; }
    bool IsEventRunning(int eventId) const override { return eventId == runningEvent; }
    bool IsEndTopLeague() const override { return hasLeagueEnded; }
    void ShowComingSoon() override { shown += "soon"; }
    void GotoMarket() override { shown += " market"; }
    void Quit() override { shown += " quit"; }
    void AskForUpdate(std::function<void()> agreed) override
    {
        // Written before the callback runs, so that the string keeps the order of the calls: a
        // callback that goes to the market leaves "update market".
        shown += "update";
        if (agreesToUpdate)
            agreed();
    }
};

// A client of version 1.9.5 without any tables.
class StaticsFixture : public FreshStart
{
protected:
    StaticsFixture()
    {
        platform::Log::SetConsole(platform::LogType::ERROR);
        ServerModel::Instance().timeSimulator().SetGMT(0);
        SetLocalServerTime({2021, 3, 10, 12});
        ReachStage(1);
        // One object answers for all three ports. It exists by now although it is declared last,
        // because members are initialised before this body runs.
        PlayedStagePort::Use(around);
        RunningEventsPort::Use(around);
        UpdatePopupPort::Use(around);
        build().devVersion = build().serviceGoogleVersion = "1.9.5";
    }

    static Statics& statics() { return Statics::Instance(); }
    static QelBuildSettings& build() { return QelBuildSettings::Instance(); }
    static platform::JsonNode Json(std::string_view text) { return platform::JsonNode::ParseRelaxed(text); }
    static std::map<std::string, int> Versions()
    {
        // A copy sorted by name, which stays as it is when the tables change their versions later.
        return {statics().VersionSet().begin(), statics().VersionSet().end()};
    }
    template <class Rows>
    static std::vector<int> Ids(const Rows& rows)
    {
        std::vector<int> ids;
        for (const auto& row : rows)
            ids.push_back(row->id);
        return ids;
    }

    // Runs frames while files and answers come in from the network's thread.
    template <class Task>
    auto Finish(Task task)
    {
        // The result is asked for only once the task is done. A wait that fails throws, because
        // gtest's ASSERT macros can't be used in a function that returns a value.
        if (!StepUntil([&] { return task.IsDone(); }, [this] { Frames(1, 0.001); }))
            throw std::runtime_error("the task doesn't end");
        return task.Result();
    }

    const std::shared_ptr<Surroundings> around = std::make_shared<Surroundings>();
};
}
