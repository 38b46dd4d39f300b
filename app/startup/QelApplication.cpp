/*
 * Owns the context and the machine that runs the start-up steps, and keeps the flag that tells
 * whether they have succeeded. Init checks the context, gives up a waiting run and starts a new
 * one; its callback sets the flag and then tells the caller. Release runs a machine of its own and
 * then clears the state, whatever the result. Device queries go through the context and have
 * answers for the time without one.
 */
#include "app/startup/QelApplication.h"

#include "app/startup/Context.h"
#include "app/startup/OutsideRun.h"
#include "app/steps/ProcessMachine_Init.h"
#include "app/steps/ProcessMachine_Release.h"
#include "framework/core/log/QelPluginLogger.h"
#include "native/IDeviceData.h"
#include "native/IMorvelantNativeExtension.h"
#include "platform/data/Format.h"
#include "platform/device/DeviceInfo.h"
#include "platform/device/Log.h"
#include "platform/scene/Global.h"
#include "platform/scene/Object.h"

namespace game
{
namespace
{
constexpr std::string_view NAME = "QelApplication";
constexpr const char* HOME_COUNTRY = "kr";

void Tell(const QelApplication::OnProcDone& done, bool success, const ErrorCodeList& codes)
{
    if (done)
        done(success, codes);
}

void Refuse(const QelApplication::OnProcDone& done, std::string_view why, ErrorCode code)
{
    platform::Log::Error(why);
    Tell(done, false, {code});
}
}

QelApplication& QelApplication::Instance()
{
    static platform::Global<QelApplication> instance;
    return *instance;
}

QelApplication::QelApplication()
{
    QelPluginLogger::RegisterColor(NAME, "#ffAA55");
}

void QelApplication::Init(const std::shared_ptr<Context>& context, const OnProcDone& onProcDone,
                          const OnChangeProgress& onChangeProgress,
                          const std::shared_ptr<StopSignal>& stopSignal)
{
    // Reports success at once, without looking at the new context or storing it. Whoever wants to
    // run the steps again must call Release first and wait for its callback.
    if (_isInited)
        return Tell(onProcDone, true, {});
    if (!context)
        return Refuse(onProcDone, "[QelApplication.Init] Context is null.", ErrorCode::CONTEXT_IS_NULL);
    if (context->IsInvalidContextMember())
        return Refuse(onProcDone, "[QelApplicationInit] Invalid context.", ErrorCode::CONTEXT_INVALID_MEMBER);

    // Follows the checks, so a refused context leaves a waiting run and its context as they were.
    // It precedes the change of context, so that the old run doesn't go on with the new one.
    GiveUp();
    _context = context;
    // Kept after a failed run and used again by the next Init. Clear drops it.
    if (!_initMachine)
    {
        _initMachine = std::make_shared<ProcessMachine_Init>();
        _initMachine->Init(*this);
    }
    const auto done = [this, onProcDone](bool success, const ErrorCodeList& codes)
    {
        // Set before the caller is told, so IsInited already gives the new answer inside the
        // callback. After a failure the context stays, and another Init runs the steps again.
        _isInited = success;
        Tell(onProcDone, success, codes);
    };
    _run.Start([&] { return _initMachine->RunProcess(done, onChangeProgress, stopSignal); });
}

void QelApplication::Release(const OnProcDone& onProcDone)
{
    Verbose(NAME, "Release", "Begin");
    Verbose(NAME, "Release", "alloc ReleaseMachine.");
    const auto machine = std::make_shared<ProcessMachine_Release>();
    machine->Init(*this);

    const auto done = [this, onProcDone](bool success, const ErrorCodeList& codes)
    {
        Verbose(NAME, "Release", platform::Format("Release processe done. success:{0}", success));
        // Precedes the callback, because the callback may call Init, which would return early
        // while the flag is still set.
        Clear();
        Verbose(NAME, "Release", "End.");
        Tell(onProcDone, success, codes);
    };
    Verbose(NAME, "Release", "Run release processe.");
    // Release may be called from a task of the start-up itself. Outside its run, the release goes
    // on when that run is given up.
    OutsideRun([&] { machine->RunProcess(done); });
}

void QelApplication::ReleaseAtOnce()
{
    ProcessMachine_Release machine;
    machine.Init(*this);
    machine.RunAtOnce();
    Clear();
}

void QelApplication::Clear()
{
    _isInited = false;
    // The member is emptied before the machine's Release runs, so a nested Clear would find none.
    // The context is dropped last and is still there meanwhile.
    if (_initMachine)
        std::exchange(_initMachine, nullptr)->Release();
    DestroyBackKeyController();
    _context = nullptr;
}

void QelApplication::DestroyBackKeyController()
{
    if (_backKeyController)
        _backKeyController->Destroy();
}

// On iOS the id comes from the native extension, and is empty if that has no device data.
// Elsewhere, or without a context, it is the platform's unique id.
std::string QelApplication::DeviceId() const
{
    if (!_context || _context->PlatformType != EPlatformType::iOS)
        return platform::DeviceInfo::Current().uniqueId;
    const auto* device = _context->GetQelNativeExtension()->DeviceData();
    return device ? device->UUID() : "";
}

EOSKey QelApplication::OSKey() const
{
    return _context ? _context->OSKey : EOSKey::a;
}

// The device's own country wins, except in the editor. With a DefaultCountry of "kr", a phone that
// reports "us" gives "us", while the editor or a phone that reports nothing gives "kr".
std::string QelApplication::Country() const
{
    if (!_context)
        return HOME_COUNTRY;
    const auto* device = _context->GetQelNativeExtension()->DeviceData();
    if (_context->PlatformType != EPlatformType::Editor && device && !device->Country().empty())
        return device->Country();
    return _context->DefaultCountry.empty() ? HOME_COUNTRY : _context->DefaultCountry;
}

void QelApplication::Verbose(std::string_view className, std::string_view function,
                             std::string_view message) const
{
    if (EnableLog)
        QelPluginLogger::Verbose(NAME, className, function, message);
}
}
