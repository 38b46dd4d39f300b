/*
 * Releases a fixed series of singletons, one for each step, in the order of the list. Every
 * release is a plain call wrapped in a task, so the steps fit the base class's run with its
 * progress and pauses, while RunAtOnce goes through the same list within one call.
 */
#include "app/steps/ProcessMachine_Release.h"

#include "account/AccountManager.h"
#include "analytics/QelFootPrint.h"
#include "analytics/errors/LogCollector.h"
#include "app/session/yad/SessionManager.h"
#include "app/startup/Context.h"
#include "framework/core/bytes/AES.h"
#include "framework/core/controllers/QelAppController.h"
#include "framework/core/files/LocalCache.h"
#include "server/statics/locale/LocaleUrl.h"

namespace game
{
namespace
{
platform::Task<bool> Run(std::function<void()> release)
{
    release();
    co_return true;
}

ProcessMachine_Base::ProcFunc Step(std::string_view name, const std::function<void()>& release)
{
    // The lambda copies the function, since the step is started after this reference has gone.
    return {name, [release] { return Run(release); }};
}
}

std::vector<ProcessMachine_Base::ProcFunc> ProcessMachine_Release::CollectProcFunctions()
{
    // ProcFunc holds only a view of its name, so the names must outlive the list, as literals do.
    return {
        Step("Release_YadSessionManager", [] { QELYAD::SessionManager::Instance().Release(); }),
        Step("Release_AppController", [] { QelAppController::Instance().Release(); }),
        Step("Release_Account", [] { AccountManager::Instance().Release(); }),
        Step("Release_AES", [] { AES::Instance().Release(); }),
        Step("Release_FootPrint", [] { QEL_FootPrint::QelFootPrint::Instance().Release(); }),
        Step("Release_LocalCache", [this] { Release_LocalCache(); }),
        Step("Release_LogCollector", [] { QelLogCollector::LogCollector::Instance().Release(); }),
    };
}

void ProcessMachine_Release::RunAtOnce()
{
    // The tasks aren't awaited: this relies on a task running at once up to its first wait, and
    // Run has none.
    for (const ProcFunc& step : CollectProcFunctions())
        step.start();
}

void ProcessMachine_Release::Release_LocalCache() const
{
    // The && binds before the ?:, so a missing context and an unset getter both give null. The
    // cache below is released either way.
    if (LocaleUrl* locale = HasContext() && Context().GetLocaleUrl ? Context().GetLocaleUrl() : nullptr)
        locale->Release();
    LocalCache::Instance().Release();
}
}
