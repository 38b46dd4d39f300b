/*
 * Copies a tree of objects in three passes: first all objects and behaviours, then the fields,
 * then the state that no field holds. The first pass records who is whose twin, and the later ones
 * rely on that record being complete. The root stays inactive and without a parent until all
 * passes have succeeded.
 */
#include "platform/scene/template/ClassInfo.h"
#include "platform/scene/template/Setting.h"

namespace platform
{
namespace
{
struct Pair
{
    const Behaviour& source;
    Behaviour& copy;
    const ClassInfo& type;
};

void CopyTree(const Object& source, Object& copy, Twins& twins, std::vector<Pair>& behaviours)
{
    copy.SetLayer(source.Layer());
    copy.SetRotation(source.Rotation());
    copy.SetScale(source.Scale());
    copy.SetPosition(source.Position());
    twins.Add(source, copy);

    for (Behaviour* behaviour : source.Behaviours())
    {
        const ClassInfo& type = ClassInfo::Of(typeid(*behaviour));
        Behaviour& twin = type.Add(copy);
        twin.SetEnabled(behaviour->IsEnabled());
        twins.Add(*behaviour, twin);
        // Fields have to wait: one may refer to an object or behaviour further on in the tree,
        // whose twin doesn't exist yet.
        behaviours.push_back({*behaviour, twin, type});
    }
    for (const Object* child : source.Children())
        CopyTree(*child, Object::Create(child->Name(), &copy, child->IsActiveSelf()), twins, behaviours);
}

void CopyAll(const Object& source, Object& root)
{
    Twins twins;
    std::vector<Pair> behaviours;
    CopyTree(source, root, twins, behaviours);
    for (const auto& [from, to, type] : behaviours)
        type.CopyFields(dynamic_cast<const void*>(&from), dynamic_cast<void*>(&to), twins);
    // A separate loop, so that CopyState finds the fields of every behaviour in the clone already
    // copied.
    for (const auto& [from, to, type] : behaviours)
        type.CopyState(dynamic_cast<void*>(&to), dynamic_cast<const void*>(&from));
}
}

// It joins its parent only when it is whole: the parent may lie in the source.
Object& Clone(const Object& source, Object* parent, const MakeOptions& options)
{
    Object& root = Object::Create(source.Name() + std::string(options.suffix), nullptr, false);
    try
    {
        CopyAll(source, root);
    }
    catch (...)
    {
        // Reached, for example, when a behaviour's class has no FIELDS line and Add throws; the
        // half-made tree goes before the error travels on.
        root.Destroy();
        throw;
    }
    root.SetParent(parent);
    root.SetActive(options.active.value_or(source.IsActiveSelf()));
    return root;
}
}
