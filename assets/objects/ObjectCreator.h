#pragma once

#include "assets/objects/InGameAssetsPort.h"
#include "framework/core/behaviours/ClassNames.h"
#include "framework/core/behaviours/QELBehaviour.h"
#include "platform/scene/template/Template.h"

#include <functional>

namespace game
{
// Makes objects of the scene and puts them in their place. Positions are those in the world.
class ObjectCreator final : public QELBehaviour
{
public:
    template <class T>
    using Callback = std::function<void(T& component)>;

    // Makes it from a template. Throws if there is none, or if its root is no T.
    template <class T>
    static T& CreateObj(std::string_view inPath, platform::Object* inParent,
                        const platform::Vec3& inPosition = {}, bool isActive = true)
    {
        T& made = platform::Instantiate<T>(inPath);
        Place(made.GetObject(), inParent, inPosition, isActive);
        return made;
    }
    // Makes a copy at scale 1. Null if it has no T.
    template <class T>
    static T* CreateObj(const platform::Object& InSourceObj, platform::Object* inParent,
                        const platform::Vec3& inPosition = {}, bool isActive = true)
    {
        platform::Object& made = platform::Clone(InSourceObj);
        Attach(made, inParent, inPosition);
        made.SetScale(1);
        made.SetActive(isActive);
        return made.Get<T>();
    }
    // Makes it on an empty, active object that is named after the class.
    template <class T>
    static T& CreateObj(platform::Object* inParent, std::string_view inLayerName)
    {
        return CreateEmpty(ShortClassName(typeid(T)), inParent, inLayerName).template Add<T>();
    }
    // Makes it from one of the puzzle's templates, by its bare name. Null without such a template or a T.
    template <class T>
    static T* CreateObjFromAssetBundle(std::string_view inPath, platform::Object* inParent,
                                       const platform::Vec3& inPosition = {}, bool isActive = true)
    {
        platform::Object* made = InGameAssetsPort::Current().Instantiate(inPath);
        if (!made)
            return nullptr;
        Place(*made, inParent, inPosition, isActive);
        return made->Get<T>();
    }

    // ---- Given by the interface, not used by the game
    static ObjectCreator& Instance();

    // Makes it in the next frame. The callback comes only if the template has a T.
    template <class T>
    void CreateObjectAsync(std::string_view inPath, platform::Object* inParent,
                           const platform::Vec3& inPosition, Callback<T> inCallback, bool isActive = true)
    {
        const auto made = [callback = std::move(inCallback)](platform::Object& object)
        {
            if (T* component = object.Get<T>())
                callback(*component);
        };
        StartRoutine(Co_CreateObjectAsync(std::string(inPath), inParent, inPosition, made, isActive));
    }

private:
    static void Attach(platform::Object& object, platform::Object* parent, const platform::Vec3& position);
    static void Place(platform::Object& object, platform::Object* parent, const platform::Vec3& position,
                      bool isActive);
    static platform::Object& CreateEmpty(std::string name, platform::Object* parent,
                                         std::string_view layerName);
    static platform::Routine Co_CreateObjectAsync(std::string path, platform::Ref<platform::Object> parent,
                                                  platform::Vec3 position, Callback<platform::Object> made,
                                                  bool isActive);
};
}
