/*
 * Lends pooled board objects and effects and takes them back, with one pool for each template path
 * and each effect class, made when first asked for. Take and TakeEffect enter what they lend in a
 * list of active ones; Enqueue and EnqueueEffect strike it off before its pool gets it back. A
 * lent object carries its pool and its index in the list, so its return needs no search.
 * FinalizeController returns everything before it destroys the manager's object.
 */
#include "puzzle/view/pools/IGObjectPoolManager.h"

#include "platform/device/Log.h"
#include "platform/motion/Tween.h"
#include "platform/scene/Layers.h"
#include "puzzle/effects/IGBaseEffect.h"
#include "puzzle/view/ESortingLayer.h"

#include <algorithm>

namespace game
{
namespace
{
platform::Ref<IGObjectPoolManager> _instance;
}

IGObjectPoolManager& IGObjectPoolManager::it()
{
    if (!_instance)
    {
        platform::Object& object = platform::Object::Create("[SINGLETON] InGameObjectPoolManager");
        object.KeepOnSceneLoad();
        object.SetLayer(platform::Layers::Number(ESortingLayer::L_INGAME));
        _instance = &object.Add<IGObjectPoolManager>();
    }
    return *_instance;
}

platform::Task<> IGObjectPoolManager::Initialize()
{
    constexpr int BATCH = 10;
    constexpr int PAUSE_MS = 33;
    if (_isInitialize)
        co_return;
    // The manager may be destroyed during a pause, so the routine tests this reference after each
    // one, before it touches a member again.
    const platform::Ref<IGObjectPoolManager> self = this;
    int made = 0;
    for (const IGResources& resources : IGResources::All())
    {
        PoolOf(resources);
        // The pause follows the pool that reaches the limit: counts of 4, 4 and 4 make 12 and give
        // one pause, after the third.
        made += resources.CreateCount;
        if (made < BATCH)
            continue;
        made = 0;
        co_await platform::Delay(PAUSE_MS);
        if (!self)
            co_return;
    }
    for (const IGEffectObjectPool::EffectClass* effectClass : IGEffectObjectPool::Classes())
        PoolOf(*effectClass);
    _isInitialize = true;
}

void IGObjectPoolManager::Clear()
{
    // Each call removes the entry it is given, which ends the loop. Taken from the back, no other
    // entry has to move.
    while (!_activeObjectsData.empty())
        Enqueue(_activeObjectsData.back());
    while (!_activeEffectObjectsData.empty())
        EnqueueEffect(_activeEffectObjectsData.front());
}

platform::Routine IGObjectPoolManager::Co_Refill()
{
    constexpr int BATCH = 100;
    for (const IGEffectObjectPool::EffectClass* effectClass : IGEffectObjectPool::Classes())
        PoolOf(*effectClass);
    int made = 0;
    for (const IGResources& resources : IGResources::All())
    {
        // Skipped before it is counted, so only pools made here lead to a pause.
        if (_objectsPool.contains(resources.PrefabPath))
            continue;
        PoolOf(resources);
        made += resources.CreateCount;
        if (made < BATCH)
            continue;
        made = 0;
        co_await platform::NextFrame();
    }
}

void IGObjectPoolManager::FinalizeController()
{
    // Asks the reference itself, since it() would build a manager just to have it destroyed.
    if (!_instance)
        return;
    // What is out stands elsewhere in the tree.
    _instance->Clear();
    _instance->GetObject().Destroy();
}

// ---- Templates

IGObjectPool* IGObjectPoolManager::PoolOf(const IGResources& resources)
{
    if (resources.CreateCount == 0)
        return nullptr;
    // Builds a pool only for a new path. The map never moves its elements, so the address kept in
    // _usedFrom holds while other pools are added.
    return &_objectsPool.try_emplace(resources.PrefabPath, resources, GetObject()).first->second;
}

IGBaseObject* IGObjectPoolManager::Take(const IGResources& resources, platform::Object* parent)
{
    IGObjectPool* pool = PoolOf(resources);
    IGBaseObject* taken = pool ? pool->Dequeue() : nullptr;
    if (!taken)
        return nullptr;

    platform::Object& object = taken->GetObject();
    object.SetParent(parent);
    object.SetScale(1);
    object.SetRotation(0);
    object.SetActive(true);
    taken->SetSortingOrder(resources.SortingOrder);

    // Noted so that Enqueue can undo a change of layer made while the object was out.
    taken->_layer = object.Layer();
    taken->_usedFrom = pool;
    taken->_usedPlace = static_cast<int>(_activeObjectsData.size());
    _activeObjectsData.push_back(taken);
    return taken;
}

void IGObjectPoolManager::Enqueue(IGBaseObject* pooled)
{
    // Emptying _usedFrom marks the object as parked, so a second return stops here, as does the
    // null that Dequeue passes on when Take found nothing.
    IGObjectPool* pool = pooled ? std::exchange(pooled->_usedFrom, nullptr) : nullptr;
    if (!pool)
        return;
    // The last one takes its place in the list.
    IGBaseObject* last = _activeObjectsData.back();
    // With A, B and C out, returning A leaves C, B, and C's place becomes 0. The order of taking
    // is not kept.
    _activeObjectsData[pooled->_usedPlace] = last;
    last->_usedPlace = pooled->_usedPlace;
    _activeObjectsData.pop_back();

    platform::Object& object = pooled->GetObject();
    if (object.Layer() != pooled->_layer)
        object.SetLayer(pooled->_layer);
    platform::Tween::Kill(object);
    ++pooled->_lending;
    pooled->Clear();
    pool->Enqueue(*pooled);
}

// ---- Effects

IGEffectObjectPool& IGObjectPoolManager::PoolOf(const IGEffectObjectPool::EffectClass& effectClass)
{
    return _effectObjectsPool.try_emplace(effectClass.type, effectClass, GetObject()).first->second;
}

IGBaseEffect& IGObjectPoolManager::TakeEffect(const IGEffectObjectPool::EffectClass& effectClass)
{
    return *_activeEffectObjectsData.emplace_back(&PoolOf(effectClass).Dequeue());
}

void IGObjectPoolManager::EnqueueEffect(IGBaseEffect* effect)
{
    // The effect's actual class selects the pool, so null has to be ruled out before typeid looks
    // at it.
    const auto found = effect ? _effectObjectsPool.find(typeid(*effect)) : _effectObjectsPool.end();
    if (found == _effectObjectsPool.end())
        return;
    IGEffectObjectPool& pool = found->second;
    // Only an effect that was out is disposed of and parked; one returned twice is logged and left
    // as it is.
    if (std::erase(_activeEffectObjectsData, effect) > 0)
    {
        effect->Dispose();
        pool.Enqueue(*effect);
        return;
    }
    const char* fault = pool.Contains(*effect) ? "이미 이펙트 오브젝트 풀에 동일한 컴퍼넌트가 존재합니다. "
                                               : "맵에 활성화 된 이펙트 오브젝트가 존재하지 않습니다. ";
    platform::Log::Error(fault + effect->GetObject().Name());
}
}
