/*
 * Lends scene objects from one pool per entry and takes them back for reuse. DefineTemplate
 * registers how an entry's objects are made; Take pops a parked one, filling the pool first when
 * it is empty, and lists it in _used; Enqueue and Clear park it again below the manager's own
 * object. The pools are static and outlive the manager, while the objects parked below it are
 * destroyed with it.
 */
#include "puzzle/view/IGObjectPoolManager.h"

#include <algorithm>

namespace game
{
namespace
{
platform::Ref<IGObjectPoolManager> _instance;
constexpr platform::Vec3 HIDE_POSITION{-1000, -1000};
}

void IGObjectPool::Create(platform::Object& parking)
{
    const std::string_view path = _resources.PrefabPath;
    const std::string name(path.substr(path.rfind('/') + 1));
    for (int i = 0; i < CREATE_COUNT; ++i)
    {
        // Active at first, so that its behaviours are created here and not when the game shows.
        platform::Object& object = platform::Object::Create(name, &parking);
        object.SetPosition(HIDE_POSITION);
        IGBaseObject& pooled = _make(object);
        object.SetActive(false);
        pooled._parked = true;
        _parked.push_back(&pooled);
    }
}

IGObjectPoolManager& IGObjectPoolManager::it()
{
    if (!_instance)
    {
        platform::Object& object = platform::Object::Create("[SINGLETON] InGameObjectPoolManager");
        object.KeepOnSceneLoad();
        // The pools may still point to objects that went with an earlier manager.
        for (const auto& pool : Pools())
            pool->_parked.clear();
        _instance = &object.Add<IGObjectPoolManager>();
    }
    return *_instance;
}

std::vector<std::unique_ptr<IGObjectPool>>& IGObjectPoolManager::Pools()
{
    // Made on first use, so that it is there for a DefineTemplate call at program start.
    static std::vector<std::unique_ptr<IGObjectPool>> pools;
    return pools;
}

IGObjectPool* IGObjectPoolManager::FindPool(const IGResources& resources)
{
    for (const auto& pool : Pools())
    {
        if (pool->Resources() == resources)
            return pool.get();
    }
    return nullptr;
}

// A second call for the same entry affects only objects made from then on; parked ones stay. The
// constant answer lets a static variable's initializer make the call.
bool IGObjectPoolManager::DefineTemplate(const IGResources& resources, IGObjectPool::Template make)
{
    if (IGObjectPool* pool = FindPool(resources))
        pool->SetTemplate(std::move(make));
    else
        Pools().push_back(std::make_unique<IGObjectPool>(resources, std::move(make)));
    return true;
}

IGBaseObject* IGObjectPoolManager::Take(const IGResources& resources, platform::Object* parent)
{
    IGObjectPool* pool = FindPool(resources);
    if (!pool)
        return nullptr;
    if (pool->_parked.empty())
        pool->Create(GetObject());

    IGBaseObject& taken = *pool->_parked.back();
    pool->_parked.pop_back();
    // Parent, scale and rotation are set anew, but not the position: the caller has to place it.
    platform::Object& object = taken.GetObject();
    object.SetParent(parent);
    object.SetScale(1);
    object.SetRotation(0);
    if (parent)
        object.SetLayer(parent->Layer());
    object.SetActive(true);
    taken.SetSortingOrder(resources.SortingOrder);

    taken._parked = false;
    taken._layer = object.Layer();
    taken._usedFrom = pool;
    taken._usedPlace = static_cast<int>(_used.size());
    _used.push_back(&taken);
    return &taken;
}

void IGObjectPoolManager::Enqueue(const IGResources& resources, IGBaseObject* object)
{
    // The object is parked in the pool of the entry given here, so it must be the entry it was
    // taken with.
    IGObjectPool* pool = FindPool(resources);
    if (!object || !pool || object->_parked)
        return;
    if (object->_usedFrom)
        Forget(*object);
    Park(*pool, *object);
}

// The last one takes its place in the list.
void IGObjectPoolManager::Forget(IGBaseObject& object)
{
    // With A, B, C, D out, forgetting B at place 1 moves D there and leaves A, D, C. For the last
    // one itself this only pops.
    IGBaseObject* last = _used.back();
    _used[object._usedPlace] = last;
    last->_usedPlace = object._usedPlace;
    _used.pop_back();
    object._usedFrom = nullptr;
}

void IGObjectPoolManager::Park(IGObjectPool& pool, IGBaseObject& pooled)
{
    platform::Object& object = pooled.GetObject();
    // Undoes a change of layer made while it was out.
    if (object.Layer() != pooled._layer)
        object.SetLayer(pooled._layer);
    pooled.Clear();
    object.SetActive(false);
    object.SetParent(&GetObject());
    pooled._parked = true;
    pool._parked.push_back(&pooled);
}

void IGObjectPoolManager::Clear()
{
    for (IGBaseObject* object : std::exchange(_used, {}))
        Park(*std::exchange(object->_usedFrom, nullptr), *object);
}

void IGObjectPoolManager::FinalizeController()
{
    if (!_instance)
        return;
    // What is out stands elsewhere in the tree.
    _instance->Clear();
    // Clear has brought the lent objects back below the manager, so this destroys them too.
    _instance->GetObject().Destroy();
}

std::vector<TileObject*> IGObjectPoolManager::DequeueTileList()
{
    if (_tileLists.empty())
        return {};
    std::vector<TileObject*> list = std::move(_tileLists.back());
    _tileLists.pop_back();
    return list;
}

void IGObjectPoolManager::EnqueueTileList(std::vector<TileObject*> list)
{
    // Emptying keeps the storage, which is what makes the list worth reusing.
    list.clear();
    _tileLists.push_back(std::move(list));
}
}
