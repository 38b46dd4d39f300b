#pragma once

#include "platform/scene/template/Template.h"

#include <functional>
#include <vector>

namespace game
{
// Keeps components of one kind that aren't needed now, hidden with their objects. What is popped
// belongs to the caller until it is pushed back.
// Given by the interface, not used by the game.
template <class T>
class SimplePool
{
public:
    using Create = std::function<T*(T* poolObject)>;
    using Hook = std::function<void(T&)>;

    explicit SimplePool(Create createFunction = {}, Hook onPush = {}, Hook onPop = {})
        : SimplePool(nullptr, nullptr, std::move(createFunction), std::move(onPush), std::move(onPop))
    {
    }
    explicit SimplePool(T* poolObject, Create createFunction = {}, Hook onPush = {}, Hook onPop = {})
        : SimplePool(nullptr, poolObject, std::move(createFunction), std::move(onPush), std::move(onPop))
    {
    }
    SimplePool(platform::Object* container, T* poolObject, Create createFunction = {}, Hook onPush = {},
               Hook onPop = {})
        : PoolObject(poolObject),
          CreateFunction(std::move(createFunction)),
          OnPush(std::move(onPush)),
          OnPop(std::move(onPop)),
          _container(container)
    {
    }

    platform::Ref<T> PoolObject; // Copied if there is no function that creates.
    Create CreateFunction;
    Hook OnPush;
    Hook OnPop;

    // False if not even one can be made.
    bool PreLoad(int count) { return PreLoad(PoolObject.Get(), count); }
    bool PreLoad(T* poolObject, int count)
    {
        if (!PoolObject)
            PoolObject = poolObject;
        for (int i = 0; i < count; ++i)
        {
            T* made = NewObject(poolObject);
            if (!made && i == 0)
                return false;
            Push(made);
        }
        return true;
    }

    // Null if there is nothing to make one from.
    T* Pop()
    {
        T* object = nullptr;
        while (!object && !_pool.empty())
        {
            object = _pool.back().Get(); // Null if it was destroyed meanwhile.
            _pool.pop_back();
        }
        if (!object)
            object = NewObject(PoolObject.Get());
        if (!object)
            return nullptr;
        object->GetObject().SetActive(true);
        if (OnPop)
            OnPop(*object);
        return object;
    }
    std::vector<T*> Pop(int count)
    {
        std::vector<T*> objects(static_cast<size_t>(std::max(count, 0)));
        for (T*& object : objects)
            object = Pop();
        return objects;
    }

    void Push(T* object)
    {
        if (!object)
            return;
        if (OnPush)
            OnPush(*object);
        object->GetObject().SetActive(false);
        if (_container)
            object->GetObject().SetParent(_container.Get(), true);
        _pool.push_back(object);
    }
    void Push(const std::vector<T*>& objects)
    {
        for (T* object : objects)
            Push(object);
    }

    // Forgets the pooled ones, or destroys them together with the container.
    void Clear(bool isDestroyObjects)
    {
        for (const platform::Ref<T>& object : std::exchange(_pool, {}))
        {
            if (isDestroyObjects && object)
                object->GetObject().Destroy();
        }
        if (isDestroyObjects && _container)
            _container->Destroy();
    }

    T* NewObject(T* poolObject)
    {
        if (CreateFunction)
            return CreateFunction(poolObject);
        return poolObject ? &platform::Clone(*poolObject) : nullptr;
    }

private:
    platform::Ref<platform::Object> _container;
    std::vector<platform::Ref<T>> _pool;
};
}
