/*
 * Keeps the scene's tree of objects, and with it their activity, places and behaviours. Changes to
 * the tree go through Siblings, which is the parent's children or the world's roots, and are then
 * told to the parent's placement. Activity is stored per object and pushed down the tree when it
 * changes, whereas world places are only marked old and worked out when World is asked. Ending has
 * two stages: hooks run and references go dead at once, while the memory waits in the world's
 * lists until FreeDestroyed.
 */
#include "platform/scene/Object.h"

#include "platform/scene/World.h"

#include <algorithm>

namespace platform
{
Object& Object::Create(std::string name, Object* parent, bool active)
{
    auto* object = new Object(std::move(name));
    object->_activeSelf = active;
    object->_parent = parent;
    // The parent is set before this, since Siblings picks the list by it. The object starts
    // inactive, and RefreshActive below switches it on if its surroundings allow.
    object->Siblings().push_back(object);
    if (parent)
        object->_layer = parent->_layer;
    object->TellParent();
    object->RefreshActive();
    return *object;
}

Object::~Object()
{
    for (Behaviour* behaviour : _behaviours)
        delete behaviour;
    for (Object* child : _children)
        delete child;
}

void Object::Destroy()
{
    if (_ending)
        return;
    // EndTree runs while the object still hangs on its parent, so hooks find it in its place;
    // Detach then takes it out of the list. Its children stay attached and are deleted by the
    // destructor.
    EndTree();
    Detach();
    World::Current()._destroyed.push_back(this);
}

// Behaviours first, then children. The hooks of both may add or destroy either, so each round looks afresh.
void Object::EndTree()
{
    // Set before any hook runs, so a Destroy from within returns at once and the parent's search
    // doesn't pick this object again.
    _ending = true;
    const auto goesOn = [](const auto* part) { return !part->_ending; };
    while (true)
    {
        if (const auto behaviour = std::ranges::find_if(_behaviours, goesOn); behaviour != _behaviours.end())
            (*behaviour)->End();
        else if (const auto child = std::ranges::find_if(_children, goesOn); child != _children.end())
            (*child)->EndTree();
        else
            break;
    }
    _active = false; // What is added from here on never begins.
    EndLife();
}

// ---- Tree

std::vector<Object*>& Object::Siblings() const
{
    return _parent ? _parent->_children : World::Current()._roots;
}

void Object::Detach()
{
    std::erase(Siblings(), this);
    TellParent();
    // Cleared last, as both lines above still go by it.
    _parent = nullptr;
}

void Object::TellPlacement() const
{
    if (_placement)
        _placement->Changed();
}

void Object::TellParent() const
{
    if (_parent && _parent->_placement)
        _parent->_placement->ChildrenChanged();
}

void Object::SetParent(Object* parent, bool keepWorldPlace)
{
    // A parent inside this object's own tree would close a ring, so it is refused.
    if (parent == _parent || _ending || (parent && parent->IsInside(*this)))
        return;
    if (parent && parent->IsInDestroyedTree())
        return Destroy();

    // Taken before the move, because World goes by the old parent until then.
    const Affine place = keepWorldPlace ? World() : Affine{};
    Detach();
    _parent = parent;
    Siblings().push_back(this);
    PlaceChanged();
    TellPlacement();
    TellParent();
    if (keepWorldPlace)
    {
        // Under a parent at x 10 with scale 2, an object at world x 14 with scale 1 gets local x
        // (14 - 10) / 2 = 2 and scale 0.5.
        const Affine local = parent ? parent->World().Inverse() * place : place;
        _rotation = local.Degrees();
        _scale = local.Scale();
        SetPosition(local.origin);
    }
    RefreshActive();
}

int Object::SiblingIndex() const
{
    const auto& siblings = Siblings();
    return static_cast<int>(std::ranges::find(siblings, this) - siblings.begin());
}

void Object::SetSiblingIndex(int index)
{
    if (_ending)
        return;
    auto& siblings = Siblings();
    siblings.erase(siblings.begin() + SiblingIndex());
    // Clamped to the list without the object: of three siblings, SetAsLastSibling passes 3, which
    // becomes 2, the end of the remaining two.
    siblings.insert(siblings.begin() + std::clamp(index, 0, static_cast<int>(siblings.size())), this);
    TellParent();
}

void Object::SetAsLastSibling()
{
    SetSiblingIndex(static_cast<int>(Siblings().size()));
}

bool Object::IsInside(const Object& ancestor) const
{
    for (const Object* object = this; object; object = object->_parent)
    {
        if (object == &ancestor)
            return true;
    }
    return false;
}

bool Object::IsInDestroyedTree() const
{
    return !IsAlive() || (_parent && _parent->IsInDestroyedTree());
}

Object* Object::Find(std::string_view path) const
{
    const size_t slash = path.find('/');
    const std::string_view name = path.substr(0, slash);
    for (Object* child : _children)
    {
        if (child->_name != name)
            continue;
        if (slash == path.npos)
            return child;
        // If the rest of the path fails here, the search goes on with the next child of the same
        // name.
        if (Object* found = child->Find(path.substr(slash + 1)))
            return found;
    }
    return nullptr;
}

Object* Object::FindBelow(std::string_view name) const
{
    for (Object* child : _children)
    {
        if (child->_name == name)
            return child;
        if (Object* found = child->FindBelow(name))
            return found;
    }
    return nullptr;
}

// ---- Activity

void Object::SetActive(bool active)
{
    if (active != std::exchange(_activeSelf, active))
        TellParent();
    RefreshActive();
}

// Flags first, hooks after: each hook already sees the whole tree as it will be, and may change it.
void Object::RefreshActive()
{
    // An ending world lets no inactive root become active; one that is active stays so until it
    // ends.
    const bool isAllowed = _parent ? _parent->_active : _active || !World::Current()._ending;
    const bool active = _activeSelf && !_ending && isAllowed;
    if (active == _active)
        return;

    // Held as Refs, since a hook may end behaviours that come later in the list.
    std::vector<Ref<Behaviour>> concerned;
    const auto mark = [&concerned](auto& self, Object& object, bool isActive) -> void
    {
        object._active = isActive;
        concerned.insert(concerned.end(), object._behaviours.begin(), object._behaviours.end());
        for (Object* child : object._children)
        {
            // A child hidden by its own flag doesn't change, so its whole branch is left out.
            const bool childIsActive = isActive && child->_activeSelf && !child->_ending;
            if (childIsActive != child->_active)
                self(self, *child, childIsActive);
        }
    };
    mark(mark, *this, active);

    for (const Ref<Behaviour>& behaviour : concerned)
    {
        if (behaviour)
            behaviour->Refresh();
    }
}

void Object::KeepOnSceneLoad()
{
    SetParent(nullptr, true);
    // World::ChangeScene asks only the roots for this flag, hence the move to the top.
    _survives = true;
}

// ---- Place

const Vec3& Object::Position() const
{
    if (_placement)
        _placement->Place();
    return _position;
}

void Object::SetPosition(const Vec3& position)
{
    PlaceAt(position);
    if (_placement)
        _placement->Moved(position);
}

void Object::PlaceAt(const Vec3& position)
{
    if (position == _position)
        return;
    _position = position;
    PlaceChanged();
}

void Object::SetRotation(float degrees)
{
    if (degrees == _rotation)
        return;
    _rotation = degrees;
    PlaceChanged();
}

void Object::SetScale(Vec2 scale)
{
    if (scale == _scale)
        return;
    _scale = scale;
    PlaceChanged();
}

const Affine& Object::World() const
{
    if (_worldIsOld)
    {
        const Affine local = Affine::Make(Position(), _rotation, _scale);
        _world = _parent ? _parent->World() * local : local;
        // Cleared last: a placement that calls PlaceAt during Position above finds the place still
        // old, so PlaceChanged stops there.
        _worldIsOld = false;
    }
    return _world;
}

void Object::SetWorldPosition(const Vec3& position)
{
    SetPosition(_parent ? _parent->World().Inverse() * position : position);
}

void Object::SetPlacement(Placement* placement)
{
    _placement = placement;
    PlaceChanged();
}

// An object whose place is old has only such objects below it, so the walk can stop there.
void Object::PlaceChanged()
{
    if (_worldIsOld)
        return;
    _worldIsOld = true;
    ++_placeVersion;
    for (Object* child : _children)
        child->PlaceChanged();
}

void Object::SetLayer(int layer)
{
    _layer = layer;
    for (Object* child : _children)
        child->SetLayer(layer);
}

// ---- Behaviours

void Object::Attach(Behaviour& behaviour, const Behaviour::Hooks& hooks)
{
    behaviour._object = this;
    behaviour._hooks = &hooks;
    _behaviours.push_back(&behaviour);
    TellPlacement();
    behaviour.Refresh();
}

void Object::Remove(Behaviour& behaviour)
{
    if (behaviour._object != this || behaviour._ending)
        return;
    behaviour.End();
    std::erase(_behaviours, &behaviour);
    if (_placement && dynamic_cast<Placement*>(&behaviour) == _placement)
        SetPlacement(nullptr);
    TellPlacement();
    // Only queued: the behaviour's own code may be what called Remove, and the memory must last
    // until that returns.
    World::Current()._removed.push_back(&behaviour);
}
}
