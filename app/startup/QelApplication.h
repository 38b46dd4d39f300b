#pragma once

#include "app/startup/ErrorCode.h"
#include "framework/core/settings/BuildEnums.h"
#include "platform/scene/Ref.h"
#include "platform/time/TaskRun.h"

#include <functional>
#include <memory>
#include <string>

namespace platform
{
class Object;
}

namespace game
{
class ProcessMachine_Init;
class StopSignal;

// Brings the services up, step by step, and takes them down again. All that it knows of the game
// comes with the context.
class QelApplication
{
public:
    class BackKeyController;
    struct Context;
    using OnProcDone = std::function<void(bool success, const ErrorCodeList& errorCodes)>;
    using OnChangeProgress = std::function<void(int currentProc, int maxProc, std::string_view procName)>;

    static QelApplication& Instance();
    QelApplication();

    // Runs all steps from the first, unless the last run has succeeded. A run that still waits is given up.
    void Init(const std::shared_ptr<Context>& context, const OnProcDone& onProcDone = {},
              const OnChangeProgress& onChangeProgress = {},
              const std::shared_ptr<StopSignal>& stopSignal = {});
    // A run that still waits never goes on, and nobody hears of it.
    void GiveUp() { _run.Abandon(); }
    // May be called at any time. However it ends, the next Init begins anew.
    void Release(const OnProcDone& onProcDone = {});
    void ReleaseAtOnce(); // Called as the program ends, when no frame follows.
    bool IsInited() const { return _isInited; }

    // None before Init and after Release.
    const std::shared_ptr<Context>& GetContext() const { return _context; }
    std::string DeviceId() const;
    std::string Country() const;

    // Lets developers follow the start-up in the log.
    void Verbose(std::string_view className, std::string_view function, std::string_view message) const;
    bool EnableLog = true;

    // ---- Given by the interface, not used by the game
    EOSKey OSKey() const;

private:
    void Clear();
    void DestroyBackKeyController();

    platform::Ref<platform::Object> _backKeyController;
    std::shared_ptr<Context> _context;
    std::shared_ptr<ProcessMachine_Init> _initMachine;
    platform::TaskRun _run;
    bool _isInited = false;
};
}
