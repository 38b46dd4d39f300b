#include "puzzle/view/pools/IGObjectPool.h"

#include "platform/device/Log.h"
#include "platform/scene/template/Template.h"
#include "puzzle/view/ESortingLayer.h"
#include "puzzle/view/IGBaseObject.h"

namespace game
{
IGObjectPool::IGObjectPool(const IGResources& resources, platform::Object& parking)
    : _resources(resources),
      _parking(parking),
      _shelf(platform::Object::Create(
          std::string(resources.PrefabPath.substr(resources.PrefabPath.rfind('/') + 1)), &parking, false))
{
    Create(_resources.CreateCount);
}

void IGObjectPool::Create(int count)
{
    for (int i = 0; i < std::min(count, _resources.CreateCount); ++i)
    {
        if (IGBaseObject* made = Make())
            Enqueue(*made);
        else
            _resources.CreateCount = 0;
    }
}

// Active at first, so that its behaviours are created here and not when the game shows.
IGBaseObject* IGObjectPool::Make()
{
    constexpr platform::Vec3 HIDE_POSITION{-1000, -1000};
    try
    {
        auto& made = platform::Instantiate<IGBaseObject>(_resources.PrefabPath, &_parking, {.active = true});
        made.GetObject().SetPosition(HIDE_POSITION);
        // What flies over the HUD is seen by the HUD's camera.
        if (_resources.SortingOrder >= ESortingOrder::UI && made.GetObject().Layer() == _parking.Layer())
            made.SetLayer(ESortingLayer::L_INGAME_UI);
        return &made;
    }
    catch (const std::exception& error)
    {
        platform::Log::Error(error.what());
        return nullptr;
    }
}

IGBaseObject* IGObjectPool::Dequeue()
{
    constexpr int REFILL = 5;
    if (_pool.empty())
        Create(REFILL);
    if (_pool.empty())
        return nullptr;
    IGBaseObject* object = _pool.back();
    _pool.pop_back();
    return object;
}

void IGObjectPool::Enqueue(IGBaseObject& object)
{
    object.GetObject().SetActive(false);
    object.GetObject().SetParent(&_shelf);
    _pool.push_back(&object);
}
}
