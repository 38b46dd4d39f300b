/*
 * Keeps inactive effects of one class for reuse, growing by one when it is empty. Dequeue
 * activates an effect and drops it from the pool; Enqueue reverses both.
 */
#include "puzzle/view/pools/IGEffectObjectPool.h"

#include "framework/core/behaviours/ClassNames.h"
#include "puzzle/effects/IGBaseEffect.h"

namespace game
{
std::vector<const IGEffectObjectPool::EffectClass*>& IGEffectObjectPool::Entered()
{
    // Built on first use, so it exists whichever source file's entry registers first before main.
    static std::vector<const EffectClass*> classes;
    return classes;
}

IGEffectObjectPool::IGEffectObjectPool(const EffectClass& effectClass, platform::Object& parking)
    : _type(effectClass), _parking(parking), _name(ShortClassName(effectClass.type))
{
    Create();
}

void IGEffectObjectPool::Create()
{
    Enqueue(_type.add(platform::Object::Create(_name, &_parking)));
}

IGBaseEffect& IGEffectObjectPool::Dequeue()
{
    if (_pool.empty())
        Create();
    // The effect given back last goes out first.
    IGBaseEffect& effect = *_pool.back();
    _pool.pop_back();
    effect.GetObject().SetActive(true);
    return effect;
}

void IGEffectObjectPool::Enqueue(IGBaseEffect& effect)
{
    effect.GetObject().SetActive(false);
    _pool.push_back(&effect);
}

void IGEffectObjectPool::Clear()
{
    // Effects that are out are not in the list and so survive.
    for (const IGBaseEffect* effect : std::exchange(_pool, {}))
        effect->GetObject().Destroy();
}

bool IGEffectObjectPool::Contains(const IGBaseEffect& effect) const
{
    return std::ranges::find(_pool, &effect) != _pool.end();
}
}
