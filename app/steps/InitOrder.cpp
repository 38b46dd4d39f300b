/*
 * Lays down the order of the start as a list of named steps, in which the game's own hooks
 * alternate with the built-in ones. A built-in step is made of groups of routines, which are
 * wrapped into starters and handed to RunGroups. A hook is called on the context's ExtensionProc,
 * which _Init checks beforehand. Building the list runs nothing yet; both kinds of step record
 * their beacon, if they have one, before their work.
 */
#include "analytics/QelFootPrint.h"
#include "app/startup/Context.h"
#include "app/startup/IExtensionProc.h"
#include "app/startup/OutsideRun.h"
#include "app/steps/ProcessMachine_Init.h"
#include "platform/device/Log.h"

namespace game
{
using QEL_FootPrint::EApplicationStep;
using Result = ProcessMachine_Init::Result;

namespace
{
// The steps up to ProcConcreteStep2 pass no beacon, because Init_FootPrint runs in the last group
// of that step and nothing can be recorded before it.
void Record(std::optional<EApplicationStep> beacon)
{
    if (beacon)
        OutsideRun([&] { QEL_FootPrint::QelFootPrint::Instance().PrintQelApplication(*beacon); });
}

// Stands last in the list, so its beacon marks a start that went through.
Result End_Init()
{
    Record(EApplicationStep::End_Init);
    co_return true;
}
}

// Must hold before the steps run: ProcCustomStep uses ExtensionProc without checking it again.
bool ProcessMachine_Init::_Init()
{
    if (HasContext() && Context().ExtensionProc)
        return true;
    platform::Log::Error("[QelApplication.Init] ExtensionProc is null.");
    return false;
}

// The names are for telling the steps apart; what counts is the order. A hook has its own error
// code, while the routines of a built-in step report theirs themselves.
std::vector<ProcessMachine_Base::ProcFunc> ProcessMachine_Init::CollectProcFunctions()
{
    using enum ErrorCode;
    using Step = EApplicationStep;
    // Beacon and groups are copied into the closure, since it runs after this function has
    // returned and its locals are gone.
    const auto concrete = [this](std::string_view name, Beacon beacon, const Groups& groups)
    { return ProcFunc{name, [=, this] { return ProcConcreteStep(beacon, groups); }}; };

// Makes the logged name and the pointer from one word, so that they can't drift apart.
#define RUN(routine)                                                                                         \
    Member                                                                                                   \
    {                                                                                                        \
        #routine, &ProcessMachine_Init::routine                                                              \
    }
// The hook is kept as a pointer to member and looked up on ExtensionProc when the step runs, not
// while the list is built.
#define HOOK(hook, beacon, code)                                                                             \
    ProcFunc                                                                                                 \
    {                                                                                                        \
        #hook, [this] { return ProcCustomStep(beacon, &IExtensionProc::hook, code); }                        \
    }
    // Inner braces are groups. Routines that need another's outcome stand in a later one:
    // Login_GameServer comes before the checks that read the user, Update_CoreGameData before
    // Update_UserProfile, which reads _hasProfile. Keep that when adding or moving a routine.
    return {
        HOOK(ProcCustomStepBegan, {}, FAILED_CUSTOM_PROCESS_BEGAN),
        concrete("ProcConcreteStep1", {}, {{RUN(Check_ServerStatus)}}),
        HOOK(ProcCustomStep1, {}, FAILED_CUSTOM_PROCESS_STEP_1),
        concrete(
            "ProcConcreteStep2", {},
            {{RUN(Init_MorvelantNativeExtension), RUN(Init_AES), RUN(Init_LocaleUrl), RUN(Init_FCM),
              RUN(Load_LocalStatics)},
             {RUN(Load_LocalLocale), RUN(Init_ServerUrl), RUN(Init_UrlImageLoader), RUN(Init_ServerModel)},
             {RUN(Init_LogCollector), RUN(Init_FootPrint), RUN(Init_ServerRequestManager)}}),
        HOOK(ProcCustomStep2, Step::Custom_2, FAILED_CUSTOM_PROCESS_STEP_2),
        concrete("ProcConcreteStep3", Step::Concrete_3, {{RUN(Login_Account)}}),
        HOOK(ProcCustomStep3, Step::Custom_3, FAILED_CUSTOM_PROCESS_STEP_3),
        concrete("ProcConcreteStep4", Step::Concrete_4,
                 {{RUN(Login_GameServer)},
                  {RUN(CheckAndHandling_BannedUser), RUN(CheckAndHandling_UnregisterUser)},
                  {RUN(Update_Locale), RUN(Subscribe_Push)},
                  {RUN(Init_AppController)}}),
        HOOK(ProcCustomStep4, Step::Custom_4, FAILED_CUSTOM_PROCESS_STEP_4),
        concrete("ProcConcreteStep5", Step::Concrete_5,
                 {{RUN(Update_PushToken), RUN(Update_CoreGameData)}, {RUN(Update_UserProfile)}}),
        HOOK(ProcCustomStep5, Step::Custom_5, FAILED_CUSTOM_PROCESS_STEP_5),
        concrete("ProcConcreteStep6", Step::Concrete_6, {{RUN(Show_AgeGate)}}),
        HOOK(ProcCustomStep6, Step::Custom_6, FAILED_CUSTOM_PROCESS_STEP_6),
        concrete("ProcConcreteStep7", Step::Concrete_7,
                 {{RUN(Init_PublicNotification)}, {RUN(Show_PublicNotification_1)}}),
        HOOK(ProcCustomStep7, Step::Custom_7, FAILED_CUSTOM_PROCESS_STEP_7),
        concrete("ProcConcreteStep8", Step::Concrete_8, {{RUN(Show_PublicNotification_2)}}),
        HOOK(ProcCustomStepEnded, Step::Custom_End, FAILED_CUSTOM_PROCESS_STEP_ENDED),
        {"End_Init", End_Init},
    };
#undef HOOK
#undef RUN
}

// Takes the groups by value, so the coroutine owns them while it waits.
Result ProcessMachine_Init::ProcConcreteStep(Beacon beacon, Groups groups)
{
    Record(beacon);
    // Keeps the shape of the groups but starts nothing. ProcConcreteStep5, for example, gives one
    // group of two starters and one of a single starter.
    std::vector<Group> starts;
    for (const auto& members : groups)
    {
        Group& group = starts.emplace_back();
        for (const Member& member : members)
            group.emplace_back([this, member] { return RunMember(member); });
    }
    co_return co_await RunGroups(std::move(starts));
}

// A routine with "Begin." but no "End." in the log has failed or is still waiting.
Result ProcessMachine_Init::RunMember(Member member)
{
    Verbose(member.name, "Begin.");
    const bool success = co_await (this->*member.routine)();
    if (success) // What went wrong is for the routine to say.
        Verbose(member.name, "End.");
    co_return success;
}

Result ProcessMachine_Init::ProcCustomStep(Beacon beacon, Hook hook, ErrorCode code)
{
    Record(beacon);
    // This copy of the pointer keeps the hooks alive while one of them waits, even if the context
    // lets go of them.
    const std::shared_ptr<IExtensionProc> hooks = Context().ExtensionProc;
    if (co_await (*hooks.*hook)())
        co_return true;
    // A hook says just yes or no; the code given in the list tells which one refused.
    co_return Fail(code);
}

void ProcessMachine_Init::Verbose(std::string_view function, std::string_view message) const
{
    Owner().Verbose("Machine_Init", function, message);
}
}
