#pragma once

#include "platform/scene/template/Setting.h"

#include <memory>
#include <string>
#include <string_view>
#include <vector>

namespace platform
{
class BundleFiles;
class ClassInfo;

// A behaviour in a template.
struct TemplatePart
{
    const ClassInfo* type;
    std::vector<Setting> fields;
    bool isEnabled = true;
    Place place;
};

// An object in a template. What it takes from other templates is already in it.
struct TemplateNode
{
    std::string name;
    bool isActive = true;
    bool isLaidUnder = false; // Comes from another template. Elements of its name change it.
    bool isNested = false;    // The root of another template.
    std::vector<Setting> attributes;
    std::vector<TemplatePart> parts;
    std::vector<TemplateNode> children;
    Place place;

    // The whole template; read once and kept. Throws TemplateError.
    static std::shared_ptr<const TemplateNode> Share(std::string_view path);
    static std::shared_ptr<const TemplateNode> Share(BundleFiles& bundle, std::string_view path);

    Object& Instantiate(Object* parent, const MakeOptions& options) const;
};
}
