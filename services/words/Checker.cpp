/*
 * Passes the word checks and list updates on to one machine, which exists only between a
 * successful Init and Release. Each public entry first asks RequireInit, which logs the refused
 * call. The callback versions wrap the awaitable ones, so both take the same path. Running tasks
 * hold their own share of the machine, so that Release can drop it at any moment.
 */
#include "services/words/Checker.h"

#include "platform/scene/Global.h"
#include "services/words/Machine_Default.h"
#include "services/words/WordLog.h"

namespace game::QelBannedWords
{
using platform::Format;
using platform::Task;

namespace
{
bool RequirePack(const std::optional<VersionDataPack>& pack, std::string_view function)
{
    if (!pack)
        Warn(Format("Checker.{0}", function), "versionDataPack 파라메터가 null 입니다.");
    return pack.has_value();
}

// The callback is taken by value because the coroutine may go on after CheckVersion has returned
// and its caller's function object is gone.
Task<> CallAfterCheck(Task<std::optional<VersionDataPack>> check,
                      std::function<void(const VersionDataPack&)> callback)
{
    const auto pack = co_await check;
    // A check without a result still calls back, with a default pack that announces no new
    // version.
    if (callback)
        callback(pack.value_or(VersionDataPack{}));
}

Task<> CallAfterUpdate(Task<> update, std::function<void()> callback)
{
    co_await std::move(update);
    if (callback)
        callback();
}
}

Checker& Checker::Instance()
{
    static platform::Global<Checker> instance;
    return *instance;
}

bool Checker::Init(const InitParam& param)
{
    // The old machine goes first, so a failed Init leaves the checker uninitialised rather than
    // with its former lists.
    Release();
    if (param.MachineStyle != EMachineStyle::DEFAULT) // The second machine has a name, and nothing more.
    {
        platform::Log::Error(Format("[QelBannedWords.Checker.Init] Unsupport machineStyle. {0}",
                                    static_cast<int>(param.MachineStyle)));
        return false;
    }
    auto machine = std::make_shared<Machine_Default>();
    // The machine is kept only once its own Init has succeeded; IsInited can then simply test the
    // pointer.
    if (machine->Init(param))
        _machine = std::move(machine);
    return IsInited();
}

void Checker::Release()
{
    if (const auto machine = std::exchange(_machine, nullptr))
        machine->Release();
}

bool Checker::RequireInit(std::string_view function) const
{
    if (!IsInited())
        platform::Log::Error(
            Format("[QelBannedWords.Checker.{0}] Checker 가 초기화되지 않았습니다.", function));
    return IsInited();
}

void Checker::CheckVersion(const std::function<void(const VersionDataPack&)>& callback)
{
    if (RequireInit(__func__))
        CallAfterCheck(CheckVersionAsync(), callback);
}

void Checker::UpdateVersion(const std::optional<VersionDataPack>& pack, const std::function<void()>& callback)
{
    if (RequireInit(__func__) && RequirePack(pack, __func__))
        CallAfterUpdate(UpdateVersionAsync(pack), callback);
}

Task<std::optional<VersionDataPack>> Checker::CheckVersionAsync()
{
    if (!RequireInit("CheckVersionAsync"))
        co_return std::nullopt;
    // The local share keeps the machine alive while the task is suspended, even if Release empties
    // the member.
    const auto machine = _machine;
    co_return co_await machine->CheckVersionAsync();
}

Task<> Checker::UpdateVersionAsync(std::optional<VersionDataPack> pack)
{
    // This may copy a null pointer, but RequireInit then refuses before it is used.
    const auto machine = _machine;
    if (RequireInit("UpdateVersionAsync") && RequirePack(pack, "UpdateVersionAsync"))
        co_await machine->UpdateVersionAsync(*pack);
}

bool Checker::Check(ECheckStyle style, bool withSpecialWords, std::string_view input)
{
    return RequireInit(__func__) && _machine->Check(style, withSpecialWords, input);
}

bool Checker::CheckAndReplace(ECheckStyle style, bool withSpecialWords, std::string_view input,
                              std::string_view replacement, std::string& output)
{
    std::string masked; // The input may be a view of the output.
    const bool found = RequireInit(__func__) &&
                       _machine->CheckAndReplace(style, withSpecialWords, input, replacement, masked);
    output = std::move(masked);
    return found;
}
}
