#pragma once

#include <memory>

namespace platform
{
// All tasks that were started inside one call, with those that they start. It can be abandoned
// as a whole: none of them resumes again, and none of their code runs but destructors. Tasks that
// routines, the waking hooks of behaviours and the constructors of globals start are no part of it.
//
//   _startUp.Start([this] { return Co_StartUp(); });
//   _startUp.Abandon();
class TaskRun
{
public:
    struct State
    {
        bool abandoned = false;
    };

    // After Abandon, a new start begins a new run.
    template <class Call>
    auto Start(Call call)
    {
        if (!_state || _state->abandoned)
            _state = std::make_shared<State>();
        const Scope scope(_state);
        return call();
    }
    void Abandon();

    // While it lives, new tasks belong to the run, or to none.
    class Scope
    {
    public:
        explicit Scope(std::shared_ptr<State> run = nullptr);
        ~Scope();

    private:
        std::shared_ptr<State> _outer;
    };

private:
    friend class TaskFrame;
    static std::shared_ptr<State>& Current();

    std::shared_ptr<State> _state;
};
}
