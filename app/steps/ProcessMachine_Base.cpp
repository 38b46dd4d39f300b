/*
 * Runs a list of named asynchronous steps in order and reports one success flag, with the error
 * codes gathered on the way. Init ties the machine to its application and must come before
 * RunProcess. A run takes its steps from CollectProcFunctions and awaits them through Watch, which
 * turns an exception into false; it ends at the first false or once the stop signal is set. Steps
 * tell why they failed through Fail, and RunProcess hands those codes to the callback. The
 * accessors give derived steps the tables, the model and the server through the stored context.
 */
#include "app/steps/ProcessMachine_Base.h"

#include "app/startup/Context.h"
#include "app/startup/StopSignal.h"
#include "framework/core/text/QELCommon.h"
#include "framework/core/text/QelExtensionMethod.h"
#include "native/IMorvelantNativeExtension.h"
#include "platform/data/Format.h"
#include "platform/data/JsonNode.h"
#include "platform/data/Numbers.h"
#include "platform/device/Log.h"
#include "platform/device/NetworkState.h"
#include "server/statics/IQelStaticsBase.h"

namespace game
{
using platform::Delay;
using platform::Format;

bool ProcessMachine_Base::Init(QelApplication& owner)
{
    _owner = &owner;
    _context = owner.GetContext();
    // Owner and context are stored first, so that an override of _Init can already use them.
    return _isInited = _Init();
}

void ProcessMachine_Base::Release()
{
    // The member is emptied before Stop is called, so a second Release finds nothing to stop. The
    // run still sees the signal, for RunSteps holds a pointer of its own.
    if (_stopSignal)
        std::exchange(_stopSignal, nullptr)->Stop();
    _isInited = false;
}

// ---- Running

platform::Task<> ProcessMachine_Base::RunProcess(QelApplication::OnProcDone onProcDone,
                                                 QelApplication::OnChangeProgress onChangeProgress,
                                                 std::shared_ptr<StopSignal> stopSignal)
{
    // Throws std::bad_weak_ptr when no shared_ptr owns the machine.
    const auto keptAlive = shared_from_this();
    _errorCodes.clear();
    bool result = false;
    if (_isInited)
    {
        Log("Begin.");
        _context = _owner->GetContext();
        // A run without a signal from the caller makes one, so RunSteps can ask it without a null
        // check and Release has something to stop.
        _stopSignal = stopSignal ? stopSignal : std::make_shared<StopSignal>();
        result = co_await RunSteps(onChangeProgress, _stopSignal);
        Log(Format("End. result: {0}, errorCodes: {1}", result, NamesOf(_errorCodes)));
    }
    else
    {
        platform::Log::Error("[QelApplication.ProcessMachine_Base.RunProcesses] Not initialized.");
        // The callback is still called below, with false and this one code, as the list was
        // cleared above.
        Fail(ErrorCode::MACHINE_IS_NOT_INITED);
    }
    if (onProcDone)
        // The callback gets a copy, for it may start the next run.
        onProcDone(result, ErrorCodeList(_errorCodes));
}

ProcessMachine_Base::Result ProcessMachine_Base::RunSteps(QelApplication::OnChangeProgress onChangeProgress,
                                                          std::shared_ptr<StopSignal> stopSignal)
{
    Log("Collect proc functions.");
    // The list lives in the coroutine's frame, so the steps and what their callables capture stay
    // valid across each co_await.
    const std::vector<ProcFunc> steps = CollectProcFunctions();
    Log("Run processes.");
    const int count = static_cast<int>(steps.size());
    for (int number = 1; const ProcFunc& step : steps)
    {
        const std::string head = Format("{0:00} / {1:00} | {2} | ", number, count, step.name);
        // Progress is told before the work: the third of four steps reports 3 and 4 when it
        // begins, and the last reports a full count while still to be done.
        if (onChangeProgress)
            onChangeProgress(number, count, step.name);
        ++number;
        Log(head + "BEGIN");
        // A stop during the step before or its pause is noticed here. The loop doesn't interrupt a
        // step that has begun.
        if (stopSignal->IsStop())
            co_return false;
        if (!co_await Watch(step.start()))
        {
            Log(head + "CANCELLED");
            // Asked only after a failure, so this code follows those the step has added itself.
            if (IsOffline())
                Fail(ErrorCode::NETWORK_IS_OFFLINE);
            co_return false;
        }
        Log(head + "END");
        co_await Delay(PAUSE_MS);
    }
    // Covers a stop that came during the last step or its pause. An empty list succeeds unless
    // stopped.
    co_return !stopSignal->IsStop();
}

ProcessMachine_Base::Result ProcessMachine_Base::RunGroups(std::vector<Group> groups)
{
    for (const Group& group : groups)
    {
        std::vector<Result> members;
        // Through Watch a member that throws yields false, so its exception can't end the loop
        // below while others are still running.
        for (const auto& start : group)
            members.push_back(Watch(start()));
        bool success = true;
        // The &= doesn't short-circuit: with true, false, true all three are awaited, success ends
        // as false, and the next group isn't started.
        for (const Result& member : members)
            success &= co_await member;
        if (!success)
            co_return false;
    }
    co_return true;
}

// What a step throws is logged, and counts as its failure.
ProcessMachine_Base::Result ProcessMachine_Base::Watch(Result step)
{
    try
    {
        // Awaited inside the try, for that is where the step's exception surfaces; handing on the
        // task itself would carry it past the handler.
        co_return co_await step;
    }
    catch (...)
    {
        platform::Log::Exception("QelApplication::ProcFunc");
    }
    co_return false;
}

bool ProcessMachine_Base::Fail(ErrorCode code)
{
    // Codes keep their order and may repeat; they stay until the next RunProcess clears them.
    _errorCodes.push_back(code);
    return false;
}

void ProcessMachine_Base::Log(std::string_view message) const
{
    _owner->Verbose("Machine_Base", "RunProcess", message);
}

std::string NamesOf(const ErrorCodeList& codes)
{
    std::vector<std::string> names;
    for (const ErrorCode code : codes)
        names.emplace_back(platform::EnumName(code));
    return QELCommon::ListToString(names);
}

// ---- What the steps read

bool ProcessMachine_Base::IsOffline() const
{
    // Without a context or a getter for the extension the answer is false, so a failure isn't put
    // down to the network on no evidence.
    return _context && _context->GetQelNativeExtension &&
           _context->GetQelNativeExtension()->GetNetworkStatus() == platform::NetworkState::NOT_CONNECTED;
}

// This accessor and the two after it use the context unchecked, so a step that may run without one
// must ask HasContext first.
IQelStaticsBase* ProcessMachine_Base::Statics() const
{
    return _context->GetStatics();
}

IQelServerModelBase* ProcessMachine_Base::ServerModel() const
{
    return _context->GetServerModel();
}

IQelServerBase* ProcessMachine_Base::Server() const
{
    return _context->GetServer();
}

int ProcessMachine_Base::GetSystemsValue(std::string_view key, int defaultValue) const
{
    // With a default of 5, the text "12" gives 12 and "abc" gives 5.
    return platform::ParseNumber<int>(Statics()->GetSystemsValue(key)).value_or(defaultValue);
}

std::string ProcessMachine_Base::GetVersions() const
{
    platform::JsonNode versions = platform::JsonNode::Object();
    for (const auto& [table, version] : Statics()->VersionSet())
    {
        // Tables without a name are left out, as the name is the key in the JSON object.
        if (!QelExtensionMethod::IsNullOrEmpty(table))
            versions.Set(table, version);
    }
    return versions.ToText();
}
}
