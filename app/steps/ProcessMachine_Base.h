#pragma once

#include "app/startup/QelApplication.h"
#include "platform/time/Task.h"

namespace game
{
class IQelServerBase;
class IQelServerModelBase;
class IQelStaticsBase;

// Runs a list of steps one after the other, until one of them fails or throws. It is held by a
// shared_ptr, for a run keeps it alive.
class ProcessMachine_Base : public std::enable_shared_from_this<ProcessMachine_Base>
{
public:
    using Result = platform::Task<bool>;
    static constexpr int PAUSE_MS = 33; // A pause after each step lets the screen go on moving.

    struct ProcFunc
    {
        std::string_view name;
        std::function<Result()> start;
    };

    virtual ~ProcessMachine_Base() = default;

    bool Init(QelApplication& owner);
    void Release(); // A run that is under way fails before its next step.

    platform::Task<> RunProcess(QelApplication::OnProcDone onProcDone,
                                QelApplication::OnChangeProgress onChangeProgress = {},
                                std::shared_ptr<StopSignal> stopSignal = {});

    // ---- Given by the interface, not used by the game
    bool IsInited() const { return _isInited; }

protected:
    using Group = std::vector<std::function<Result()>>;

    virtual bool _Init() { return true; }
    virtual std::vector<ProcFunc> CollectProcFunctions() = 0;

    // Runs the groups one after the other. The members of one start together, and all of them are waited for,
    // also when one has failed.
    static Result RunGroups(std::vector<Group> groups);

    // Adds the code, and gives the step's result.
    bool Fail(ErrorCode code);
    bool IsOffline() const;

    QelApplication& Owner() const { return *_owner; }
    bool HasContext() const { return _context != nullptr; }
    QelApplication::Context& Context() const { return *_context; }
    IQelStaticsBase* Statics() const;
    IQelServerModelBase* ServerModel() const;
    IQelServerBase* Server() const;

    // The default also stands in for what is no number.
    int GetSystemsValue(std::string_view key, int defaultValue) const;
    std::string GetVersions() const; // The versions of the tables, as JSON text.

private:
    static Result Watch(Result step);
    Result RunSteps(QelApplication::OnChangeProgress onChangeProgress,
                    std::shared_ptr<StopSignal> stopSignal);
    void Log(std::string_view message) const;

    QelApplication* _owner = nullptr;
    std::shared_ptr<QelApplication::Context> _context; // The run's own, as it may outlast the owner's.
    std::shared_ptr<StopSignal> _stopSignal;
    ErrorCodeList _errorCodes;
    bool _isInited = false;
};

std::string NamesOf(const ErrorCodeList& codes); // Puts commas between them.
}
