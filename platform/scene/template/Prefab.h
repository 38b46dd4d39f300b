#pragma once

#include "platform/scene/template/Template.h"

#include <memory>
#include <string>

namespace platform
{
class BundleFiles;
struct TemplateNode;

// A template as a value. One from a bundle reads as none once that is unloaded.
class Prefab
{
public:
    Prefab() = default;
    // Takes the path without ending. Both throw if the template is missing or faulty.
    static Prefab Load(std::string_view path);
    static Prefab Load(BundleFiles& bundle, std::string_view path);

    explicit operator bool() const;
    // Works like platform::Instantiate; throws for none.
    Object& Instantiate(Object* parent = nullptr, const MakeOptions& options = {}) const;

private:
    std::string _path;
    std::weak_ptr<const TemplateNode> _tree; // Only set for a template of a certain bundle.
};

// The path for Prefab::Load; empty for none.
bool FromText(std::string_view text, Prefab& prefab);
}
