#include "platform/scene/template/Prefab.h"

#include "platform/scene/template/TemplateTree.h"

namespace platform
{
Prefab Prefab::Load(std::string_view path)
{
    return Prefab(TemplateNode::Share(path));
}

Prefab Prefab::Load(BundleFiles& bundle, std::string_view path)
{
    return Prefab(TemplateNode::Share(bundle, path));
}

Object& Prefab::Instantiate(Object* parent, const MakeOptions& options) const
{
    const std::shared_ptr<const TemplateNode> tree = _tree.lock();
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
