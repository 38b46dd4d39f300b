#pragma once

#include "platform/scene/Behaviour.h"
#include "puzzle/model/IMatch3GameController.h"
#include "puzzle/model/containers/BitFlags.h"

#include <any>
#include <vector>

namespace game
{
// What an owner hands to its controllers; each knows what it expects at which place.
using ControllerData = std::vector<std::any>;

// The base of the engine, the view, the HUD and of every controller within them.
//
// A controller's life: InitializeController once; for each game ReadyToStartGame, its part of the
// intro, AdvanceTime once a frame while it is active, ClearController; FinalizeController at last.
// The owner drives it all and ticks only those that are activated.
class IGController : public platform::Behaviour, public IMatch3GameController
{
public:
    struct State
    {
        static constexpr uint32_t NONE = 0;
        static constexpr uint32_t STABLED = 1; // Everything of this controller has settled.
    };

    bool IsActivated() const override { return _isActived; }
    // Stores the parent. Controllers that override it call this first, then build what they own.
    void InitializeController(IMatch3GameController* parent) override { _parentController = parent; }
    // The game skips to its end: drop whatever is animated or awaited.
    virtual void OnSkipController() = 0;
    // ClearController forgets the game and keeps what InitializeController built;
    // FinalizeController releases that too.

    // The stage is installed. Prepare a new game.
    virtual void ReadyToStartGame(const ControllerData& data = {}) = 0;
    virtual platform::Routine Co_ReadyToViewChange(ControllerData data = {}) = 0;
    virtual platform::Routine Co_PlayIntroAnimation(ControllerData data = {}) = 0;

    // The owner as the class asked for; none when it is another. Keep the answer where it is asked often.
    template <class T>
    T* GetParentController() const
    {
        return dynamic_cast<T*>(_parentController);
    }

    void SetActiveController(bool active) { _isActived = active; }

    void AddState(uint32_t bits) { _state.Add(bits); }
    // Does nothing unless all of them are set.
    void RemoveState(uint32_t bits)
    {
        if (_state.Has(bits))
            _state.Remove(bits);
    }
    void ClearState() { _state.Clear(); }

    virtual bool IsStabled() const { return HasState(State::STABLED); }
    virtual void SetStabled(bool stabled)
    {
        if (stabled)
            AddState(State::STABLED);
        else
            RemoveState(State::STABLED);
    }

protected:
    bool HasState(uint32_t bits) const { return _state.Has(bits); }

private:
    bool _isActived = false;
    IMatch3GameController* _parentController = nullptr;
    BitFlags _state;
};
}
