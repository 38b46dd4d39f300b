#pragma once

#include "platform/scene/Behaviour.h"
#include "platform/scene/Vec.h"

#include <concepts>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

namespace platform
{
// Decides an object's local position from outside, such as a rectangle that keeps to its
// parent's edges.
class Placement
{
public:
    virtual void Place() = 0; // Called before the position is read. It answers with Object::PlaceAt.
    virtual void Moved(const Vec3& position) = 0; // Somebody has set the position.
    // The object has another parent or other behaviours, or its canvas another size.
    virtual void Changed() {}
    // Children came, went, or changed their order or activity.
    virtual void ChildrenChanged() {}

protected:
    ~Placement() = default;
};

// A named thing in the scene's tree. Objects belong to the world: they are made with Create and
// end with Destroy, and their children with them.
class Object final : public Mortal
{
public:
    // Without a parent it stands at the top of the scene. A child begins on its parent's layer.
    static Object& Create(std::string name, Object* parent = nullptr, bool active = true);
    // Every reference reads as none when this returns; callbacks, routines and subscriptions have
    // ended. The memory stays until the end of the frame, for code of the object that still runs.
    void Destroy();

    const std::string& Name() const { return _name; }
    void SetName(std::string name) { _name = std::move(name); }

    // ---- Tree
    Object* Parent() const { return _parent; }
    // It becomes the parent's last child, and keeps its local place, or its place in the world. Under a
    // destroyed parent it is destroyed too.
    void SetParent(Object* parent, bool keepWorldPlace = false);
    int ChildCount() const { return static_cast<int>(_children.size()); }
    Object& Child(int index) const { return *_children[index]; }
    const std::vector<Object*>& Children() const { return _children; }
    int SiblingIndex() const;
    void SetSiblingIndex(int index); // An index beyond the ends is clamped.
    void SetAsFirstSibling() { SetSiblingIndex(0); }
    void SetAsLastSibling();
    bool IsInside(const Object& ancestor) const; // Also true for the object itself.
    // Searches by slash path from here ("Background/Label"), hidden ones too; none if there is none.
    Object* Find(std::string_view path) const;
    // The first of that name anywhere below, depth first.
    Object* FindBelow(std::string_view name) const;

    // ---- Activity
    bool IsActiveSelf() const { return _activeSelf; }
    bool IsActive() const { return _active; } // True if it and all above it are active.
    void SetActive(bool active);
    bool SurvivesSceneLoad() const { return _survives; }
    void KeepOnSceneLoad(); // Moves it to the top of the tree.

    // ---- Place
    const Vec3& Position() const;
    void SetPosition(const Vec3& position);
    float Rotation() const { return _rotation; } // Degrees, counter-clockwise.
    void SetRotation(float degrees);
    Vec2 Scale() const { return _scale; }
    void SetScale(Vec2 scale);
    void SetScale(float scale) { SetScale({scale, scale}); }
    const Affine& World() const; // Leads from its own coordinates to the world's.
    Vec3 WorldPosition() const { return World().origin; }
    void SetWorldPosition(const Vec3& position);
    // Grows when the object's place in the world changes after World was last asked.
    uint32_t PlaceVersion() const { return _placeVersion; }

    // Called by the one that places it; null ends that. A behaviour that is a Placement takes over from
    // when it is added until it is removed.
    void SetPlacement(Placement* placement);
    Placement* GetPlacement() const { return _placement; }
    void PlaceAt(const Vec3& position); // Works like SetPosition, without telling the placement.
    void PlaceChanged();                // There is news: the position is asked for again.

    // ---- Layer: which cameras see it
    int Layer() const { return _layer; }
    void SetLayer(int layer); // Also sets it for everything below.

    // ---- Behaviours
    // A class that needs others beside it has a `static void Prepare(Object& object)` to add them;
    // it is called first.
    template <class T, class... Args>
    T& Add(Args&&... args);
    // The first that is a T (a base class or interface will do); none if there is none.
    template <class T>
    T* Get() const;
    template <class T>
    T* GetInParents() const; // Searches from here upwards.
    template <class T>
    T* GetInChildren(bool hiddenToo = false) const; // Searches from here downwards.
    template <class T>
    std::vector<T*> GetAllInChildren(bool hiddenToo = false) const;
    const std::vector<Behaviour*>& Behaviours() const { return _behaviours; }
    void Remove(Behaviour& behaviour);

private:
    friend class World;
    friend class Behaviour;

    explicit Object(std::string name) : _name(std::move(name)) {}
    ~Object() override;

    void Attach(Behaviour& behaviour, const Behaviour::Hooks& hooks);
    void RefreshActive();
    std::vector<Object*>& Siblings() const;
    void Detach();
    void TellPlacement() const;
    void TellParent() const; // Tells that its children have changed.
    void EndTree();
    bool IsInDestroyedTree() const;
    template <class T>
    void Collect(std::vector<T*>& found, bool hiddenToo) const;

    std::string _name;
    Object* _parent = nullptr;
    std::vector<Object*> _children;
    std::vector<Behaviour*> _behaviours;

    mutable Affine _world;
    Vec3 _position;
    Vec2 _scale{1, 1};
    float _rotation = 0;
    Placement* _placement = nullptr;
    uint32_t _placeVersion = 1;
    mutable bool _worldIsOld = true;

    int _layer = 0;
    bool _activeSelf = true;
    bool _active = false;
    bool _survives = false;
    bool _ending = false;
};

template <class T, class... Args>
T& Object::Add(Args&&... args)
{
    static_assert(std::derived_from<T, Behaviour>);
    if constexpr (requires { T::Prepare(*this); })
        T::Prepare(*this);
    T* behaviour = new T(std::forward<Args>(args)...);
    if constexpr (std::derived_from<T, Placement>)
        SetPlacement(behaviour);
    Attach(*behaviour, Behaviour::HooksOf<T>());
    return *behaviour;
}

template <class T>
T* Object::Get() const
{
    for (Behaviour* behaviour : _behaviours)
    {
        if (auto* found = dynamic_cast<T*>(behaviour))
            return found;
    }
    return nullptr;
}

template <class T>
T* Object::GetInParents() const
{
    for (const Object* object = this; object; object = object->_parent)
    {
        if (T* found = object->Get<T>())
            return found;
    }
    return nullptr;
}

template <class T>
T* Object::GetInChildren(bool hiddenToo) const
{
    if (!hiddenToo && !_active)
        return nullptr;
    if (T* found = Get<T>())
        return found;
    for (const Object* child : _children)
    {
        if (T* found = child->GetInChildren<T>(hiddenToo))
            return found;
    }
    return nullptr;
}

template <class T>
std::vector<T*> Object::GetAllInChildren(bool hiddenToo) const
{
    std::vector<T*> found;
    Collect(found, hiddenToo);
    return found;
}

template <class T>
void Object::Collect(std::vector<T*>& found, bool hiddenToo) const
{
    if (!hiddenToo && !_active)
        return;
    for (Behaviour* behaviour : _behaviours)
    {
        if (auto* match = dynamic_cast<T*>(behaviour))
            found.push_back(match);
    }
    for (const Object* child : _children)
        child->Collect(found, hiddenToo);
}

template <class T>
T* Behaviour::Get() const
{
    return _object->Get<T>();
}
}
