/*
 * Applies a template's attributes to an object by name. Attributes registered by static
 * ObjectAttribute instances form a list that is asked first; the built-in table OWN comes after
 * it. A registered attribute may decline an object by giving false, and the search then goes on.
 */
#include "platform/scene/template/ObjectAttribute.h"

#include "platform/scene/Layers.h"
#include "platform/scene/Object.h"
#include "platform/scene/template/FromText.h"

#include <stdexcept>

namespace platform
{
namespace
{
// Holds the addresses of the registered attributes, and nothing here takes one out again, so each
// must live as long as lookups are made.
constinit const ObjectAttribute* firstAttribute = nullptr;

Vec2 ScaleOf(std::string_view text)
{
    std::array<float, 2> numbers;
    // One number serves both axes: "2" gives 2, 2 and "2 3" gives 2, 3. Empty text (0), a third
    // number or anything unreadable (-1) ends in the error.
    switch (NumbersFromText(text, numbers))
    {
    case 1:
        return {numbers[0], numbers[0]};
    case 2:
        return {numbers[0], numbers[1]};
    default:
        throw std::invalid_argument("bad scale \"" + std::string(text) + '"');
    }
}

int LayerOf(std::string_view name)
{
    if (const std::optional<int> layer = Layers::FindDefined(name))
        return *layer;
    throw std::invalid_argument("there is no layer " + std::string(name));
}

// What every object has. Asked after those of other layers.
struct OwnAttribute
{
    std::string_view name;
    void (*set)(Object& object, std::string_view text);
};
constexpr OwnAttribute OWN[] = {
    {"at", [](Object& object, std::string_view text) { object.SetPosition(ValueOf<Vec3>(text)); }},
    {"rotation", [](Object& object, std::string_view text) { object.SetRotation(ValueOf<float>(text)); }},
    {"scale", [](Object& object, std::string_view text) { object.SetScale(ScaleOf(text)); }},
    {"layer", [](Object& object, std::string_view text) { object.SetLayer(LayerOf(text)); }},
};
}

ObjectAttribute::ObjectAttribute(std::string_view name, Apply apply)
    : _name(name), _apply(apply), _next(firstAttribute)
{
    firstAttribute = this;
}

// Knows only the name: Set can still throw for it if every registered attribute declines the
// object and OWN lacks it.
bool ObjectAttribute::Exists(std::string_view name)
{
    for (const ObjectAttribute* attribute = firstAttribute; attribute; attribute = attribute->_next)
    {
        if (attribute->_name == name)
            return true;
    }
    return std::ranges::find(OWN, name, &OwnAttribute::name) != std::end(OWN);
}

void ObjectAttribute::Set(Object& object, std::string_view name, std::string_view text)
{
    for (const ObjectAttribute* attribute = firstAttribute; attribute; attribute = attribute->_next)
    {
        // Several attributes may share a name, each for its own kind of object. The one registered
        // last is asked first, and the first to accept ends the search.
        if (attribute->_name == name && attribute->_apply(object, text))
            return;
    }
    const auto* own = std::ranges::find(OWN, name, &OwnAttribute::name);
    if (own == std::end(OWN))
        throw std::invalid_argument('"' + std::string(name) + "\" isn't meant for this object");
    own->set(object, text);
}
}
