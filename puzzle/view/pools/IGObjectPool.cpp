/*
 * Fills itself with instances of one prefab and lends them out, making more when it runs dry. Idle
 * ones are inactive and hang below a shelf named after the prefab.
 */
#include "puzzle/view/pools/IGObjectPool.h"

#include "platform/device/Log.h"
#include "platform/scene/template/Template.h"
#include "puzzle/view/ESortingLayer.h"
#include "puzzle/view/IGBaseObject.h"

namespace game
{
// The shelf takes what follows the last slash: a/b/Block gives Block. Without a slash, npos + 1
// wraps to 0 and the whole path is kept.
IGObjectPool::IGObjectPool(const IGResources& resources, platform::Object& parking)
    : _resources(resources),
      _createCount(resources.CreateCount),
      _parking(parking),
      _shelf(platform::Object::Create(
          std::string(resources.PrefabPath.substr(resources.PrefabPath.rfind('/') + 1)), &parking, false))
{
    constexpr int REFILL = 5;
    Create();
    // The first fill is the full count, later ones at most 5: 20 becomes 5, 3 stays 3.
    SetCreateCount(std::min(_createCount, REFILL));
}

void IGObjectPool::Create()
{
    for (int i = 0; i < _createCount; ++i)
    {
        // A failure sets the count to 0, which ends this loop and makes later refills do nothing.
        if (IGBaseObject* made = Make())
            Enqueue(*made);
        else
            _createCount = 0;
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
    if (_pool.empty())
        Create();
    // Still empty after a refill, so callers must expect null.
    if (_pool.empty())
        return nullptr;
    IGBaseObject* object = _pool.back();
    _pool.pop_back();
    // Handed out still inactive and below the shelf; activating it is left to the caller.
    return object;
}

void IGObjectPool::Enqueue(IGBaseObject& object)
{
    object.GetObject().SetActive(false);
    object.GetObject().SetParent(&_shelf);
    _pool.push_back(&object);
}

void IGObjectPool::Clear()
{
    // Only idle objects are destroyed, not those on loan.
    for (const IGBaseObject* object : std::exchange(_pool, {}))
        object->GetObject().Destroy();
}

bool IGObjectPool::Contains(const IGBaseObject& object) const
{
    return std::ranges::find(_pool, &object) != _pool.end();
}
}
