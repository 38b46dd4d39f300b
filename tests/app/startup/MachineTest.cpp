/*
 * Checks how a run of startup steps goes from one step to the next and how it ends. Some tests
 * give a step machine steps that write to a trace; others start and release the app itself, with
 * hooks that hold the run until the test answers them. Frames have to be run for a waiting run to
 * go on, and its result arrives through done, which gathers the outcomes in order.
 */
#include "app/startup/Context.h"
#include "app/startup/GameContext.h"
#include "app/startup/IExtensionProc.h"
#include "app/startup/StopSignal.h"
#include "app/steps/ProcessMachine_Base.h"
#include "framework/core/waits/Answer.h"
#include "tests/platform/FreshStart.h"
#include "tests/server/FillModel.h"

#include <gmock/gmock.h>

using namespace game;
using enum ErrorCode;
using platform::Task;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

namespace
{
struct Outcome
{
    bool success;
    ErrorCodeList codes;
    bool operator==(const Outcome&) const = default;
};

class ListedSteps final : public ProcessMachine_Base
{
public:
    using ProcessMachine_Base::RunGroups;
    std::vector<ProcFunc> steps;

private:
    std::vector<ProcFunc> CollectProcFunctions() override { return steps; }
};

// Its first hook ends when it is told how.
struct WaitingHooks final : IExtensionProc
{
    Task<bool> ProcCustomStepBegan() override { return began.WaitForGame(); }
    Task<bool> ProcCustomStepEnded() override { co_return true; }
    Answer<bool> began;
};

class MachineTest : public FreshStart
{
protected:
    enum Ending
    {
        SUCCEEDS,
        FAILS,
        THROWS,
    };

    // The name is taken by value, because the coroutine uses it again after the delay, when the
    // caller's string may be gone.
    Task<bool> Work(std::string name, int milliseconds, Ending ending)
    {
        trace.push_back(name + " began");
        co_await platform::Delay(milliseconds);
        trace.push_back(name + " ended");
        if (ending == THROWS)
            throw std::runtime_error(name + " broke");
        co_return ending == SUCCEEDS;
    }

    std::function<Task<bool>()> Step(const std::string& name, int milliseconds, Ending ending = SUCCEEDS)
    {
        // Captures copies, as the step is begun after Step has returned.
        return [=, this] { return Work(name, milliseconds, ending); };
    }

    std::shared_ptr<WaitingHooks> InitWithWaitingHooks()
    {
        const auto context = MakeGameContext({});
        const auto hooks = std::make_shared<WaitingHooks>();
        context->ExtensionProc = hooks;
        app.Init(context, done);
        return hooks;
    }

    QelApplication& app = QelApplication::Instance();
    const std::shared_ptr<ListedSteps> machine = std::make_shared<ListedSteps>();
    std::vector<std::string> trace;
    std::vector<Outcome> outcomes;
    const QelApplication::OnProcDone done = [this](bool success, const ErrorCodeList& codes)
    { outcomes.push_back({success, codes}); };
};

TEST_F(MachineTest, AGroupIsWaitedForAsAWholeAndItsFailureEndsTheRun)
{
    for (const Ending ending : {FAILS, THROWS})
    {
        trace.clear();
        // The lambda refers to ending, which lives for this round only, so the run has to be over
        // before the round ends. The frames below see to that.
        const auto groups = [&]
        { return ListedSteps::RunGroups({{Step("a", 50, ending), Step("b", 200)}, {Step("c", 0)}}); };
        machine->steps = {{"groups", groups}, {"next", Step("d", 0)}};
        machine->Init(app);
        machine->RunProcess(done);
        Frames(60);
        // b goes on to its end although a has failed after 50 ms, but neither the second group nor
        // the next step begins. That holds for both endings; only the thrown one is logged as an
        // error.
        EXPECT_THAT(trace, ElementsAre("a began", "b began", "a ended", "b ended"));
    }
    EXPECT_THAT(outcomes, ElementsAre(Outcome{false, {}}, Outcome{false, {}}));
    EXPECT_THAT(errors, ElementsAre(HasSubstr("a broke")));
}

TEST_F(MachineTest, AStoppedRunAnnouncesItsNextStepButDoesNotBeginIt)
{
    const auto stop = std::make_shared<StopSignal>();
    const auto progress = [this](int current, int max, std::string_view name)
    { trace.push_back(std::to_string(current) + "/" + std::to_string(max) + " " + std::string(name)); };
    machine->steps = {{"first", Step("a", 50)}, {"second", Step("b", 0)}};
    machine->Init(app);
    machine->RunProcess(done, progress, stop);
    // The first step has begun and is waiting by now. Stopping doesn't break it off: it ends, the
    // second is announced, and the run ends unsuccessful without a code.
    stop->Stop();
    Frames(60);
    EXPECT_THAT(trace, ElementsAre("1/2 first", "a began", "a ended", "2/2 second"));
    EXPECT_THAT(outcomes, ElementsAre(Outcome{false, {}}));
}

TEST_F(MachineTest, AFaultyContextIsRefusedForItsFirstFault)
{
    const auto context = MakeGameContext({});
    context->PlatformType = EPlatformType::Unknown;
    context->ExtensionProc = nullptr;
    context->SupportedLocaleCodes.clear(); // no fault where the game loads its own texts
    context->GetLocaleUrl = nullptr;
    context->GetLocaleText = [](std::string_view key, auto) { return std::string(key); };

    app.Init(context, done);
    app.Init(nullptr, done);
    machine->RunProcess(done);
    // No frame was run, so the three refusals have to come before the calls return.
    EXPECT_THAT(outcomes,
                ElementsAre(Outcome{false, {CONTEXT_INVALID_MEMBER}}, Outcome{false, {CONTEXT_IS_NULL}},
                            Outcome{false, {MACHINE_IS_NOT_INITED}}));
    EXPECT_EQ(errors.front(),
              "[QelApplication.Init.CheckContext] PlatformType is EQelPlatformType.Unknown .");
}

TEST_F(MachineTest, PushedMessagesWaitForTheServerToTellThatThePlayerWantsThem)
{
    // The same function is asked three times, so it has to look at the player's data anew at each
    // call. Without any data the answer is no.
    const auto wantsPush = MakeGameContext({})->IsPushSubscribable;
    EXPECT_FALSE(wantsPush());
    FillModel("user_data: {}");
    EXPECT_TRUE(wantsPush());
    FillModel("user_data: {push_disabled: 1}");
    EXPECT_FALSE(wantsPush());
}

// The bridge to the phone isn't open yet, so the device counts as offline.
TEST_F(MachineTest, ARunThatWasGivenUpLeavesTheNextOneAlone)
{
    const auto first = InitWithWaitingHooks();
    // The second Init takes the place of the first, whose hook is still waiting. The late answer
    // to that hook must not reach done.
    const auto second = InitWithWaitingHooks();
    first->began(false);
    Frames(30);
    EXPECT_THAT(outcomes, IsEmpty());

    second->began(false);
    Frames(30);
    EXPECT_THAT(outcomes, ElementsAre(Outcome{false, {FAILED_CUSTOM_PROCESS_BEGAN, NETWORK_IS_OFFLINE}}));
    EXPECT_FALSE(app.IsInited());
}

TEST_F(MachineTest, AReleaseMayComeAtAnyTimeAndEndsTheRunAtItsNextStep)
{
    app.Release(done);
    Frames(30);
    const auto hooks = InitWithWaitingHooks();
    app.Release(done);
    Frames(30);
    EXPECT_FALSE(app.GetContext());

    // The hooks outlive the release because the test holds them. The answer lets the released run
    // go on, which then ends as the third outcome, unsuccessful but without an error.
    hooks->began(true);
    Frames(30);
    EXPECT_THAT(outcomes, ElementsAre(Outcome{true, {}}, Outcome{true, {}}, Outcome{false, {}}));
    EXPECT_THAT(errors, IsEmpty());
}
}
