#pragma once

#include "framework/core/waits/AwaitedCallbacks.h"
#include "puzzle/effects/IGBaseEffect.h"
#include "puzzle/effects/controllers/IGViewController.h"
#include "puzzle/view/pools/IGObjectPoolManager.h"

namespace game
{
// Shows, finds and cancels effects.
//
//     effects.ShowEffect<IGSwapEffect>(this, {}, from, to);
class IGEffectController : public IGViewController
{
public:
    // `data` goes to the effect's Co_PlayEffect, which runs at once to its first wait. One that has nothing
    // to show is back in its pool, and has called `onComplete`, when this returns.
    template <class T, class... Data>
    T& ShowEffect(platform::Behaviour* refObject, IGBaseEffect::Callback onComplete, Data&&... data)
    {
        T& effect = IGObjectPoolManager::it().DequeueEffect<T>();
        AddEffect(effect, refObject, std::move(onComplete));
        Play(effect, effect.Co_PlayEffect(std::forward<Data>(data)...));
        return effect;
    }
    // Does the same for a routine, which goes on when the effect has ended.
    template <class T, class... Data>
    platform::Routine Co_ShowEffect(platform::Behaviour* refObject, Data... data)
    {
        AwaitedCallbacks ended;
        ShowEffect<T>(refObject, ended.Expect(), std::move(data)...);
        co_await ended.WaitForGame();
    }

    // The first that plays of exactly this class; none if there is none.
    template <class T>
    T* FindEffect() const
    {
        return static_cast<T*>(Find(typeid(T)));
    }
    std::vector<IGBaseEffect*> FindEffect(const std::function<bool(IGBaseEffect&)>& predicate) const;

    // A cancelled effect never calls back.
    template <class T>
    void RemoveEffect()
    {
        while (IGBaseEffect* effect = Find(typeid(T)))
            RemoveEffect(effect);
    }
    void RemoveEffect(IGBaseEffect* effect);

    int ActivedEffectCount() const { return static_cast<int>(_activeEffects.size()); }
    bool IsStabled() const override { return _activeEffects.empty(); }

    // Cancels all effects. What they were removing is gone at once.
    void OnSkipController() override;
    void ClearController() override;
    // Hands out what the player has brought along.
    platform::Routine Co_PlayIntroAnimation(ControllerData data = {}) override;

private:
    void AddEffect(IGBaseEffect& effect, platform::Behaviour* refObject, IGBaseEffect::Callback onComplete);
    static void Play(IGBaseEffect& effect, platform::Routine steps);
    IGBaseEffect* Find(const std::type_info& type) const;

    std::vector<IGBaseEffect*> _activeEffects; // In the order in which they were shown.
};
}
