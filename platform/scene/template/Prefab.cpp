/*
 * Holds a template either as a path, looked up anew at each use, or as a weak reference to the
 * tree of one bundle; an empty `_path` selects the reference.
 */
#include "platform/scene/template/Prefab.h"

#include "platform/scene/template/TemplateTree.h"

namespace platform
{
Prefab Prefab::Load(std::string_view path)
{
    // Discards the tree: the call only makes a missing or faulty template throw here instead of at
    // `Instantiate`.
    TemplateNode::Share(path);
    Prefab prefab;
    prefab._path = path;
    return prefab;
}

Prefab Prefab::Load(BundleFiles& bundle, std::string_view path)
{
    Prefab prefab;
    prefab._tree = TemplateNode::Share(bundle, path);
    return prefab;
}

Prefab::operator bool() const
{
    return _path.empty() ? !_tree.expired() : TemplateExists(_path);
}

Object& Prefab::Instantiate(Object* parent, const MakeOptions& options) const
{
    const std::shared_ptr<const TemplateNode> tree =
        _path.empty() ? _tree.lock() : TemplateNode::Share(_path);
    if (!tree)
        throw TemplateError("there is no template, or its bundle has been unloaded");
    return tree->Instantiate(parent, options);
}

bool FromText(std::string_view text, Prefab& prefab)
{
    prefab = text.empty() ? Prefab() : Prefab::Load(text);
    return true;
}
}
