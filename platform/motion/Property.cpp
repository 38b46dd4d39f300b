#include "platform/motion/Property.h"

#include <unordered_map>
#include <vector>

namespace platform
{
namespace
{
// Several classes may offer a property of one name.
std::unordered_map<std::string_view, std::vector<const Property*>>& Registered()
{
    static std::unordered_map<std::string_view, std::vector<const Property*>> properties;
    return properties;
}

template <int Axis>
float Coordinate(const Object& object)
{
    return ToValues(object.Position())[Axis];
}

template <int Axis>
void SetCoordinate(Object& object, float value)
{
    Values position = ToValues(object.Position());
    position[Axis] = value;
    object.SetPosition(FromValues<Vec3>(position));
}

// In the plane; the depth stays.
Vec2 PlaneOf(const Object& object)
{
    return object.Position();
}

void SetPlane(Object& object, Vec2 place)
{
    object.SetPosition({place.x, place.y, object.Position().z});
}

void SetScaleOf(Object& object, Vec2 scale)
{
    object.SetScale(scale);
}

const PropertyOf<Object, PlaneOf, SetPlane> POSITION("position");
// With the depth, in the parent and in the world.
const PropertyOf<Object, &Object::Position, &Object::SetPosition> PLACE("place");
const PropertyOf<Object, &Object::WorldPosition, &Object::SetWorldPosition> WORLD_PLACE("worldPlace");
const PropertyOf<Object, Coordinate<0>, SetCoordinate<0>> X("x");
const PropertyOf<Object, Coordinate<1>, SetCoordinate<1>> Y("y");
const PropertyOf<Object, Coordinate<2>, SetCoordinate<2>> Z("z");
const PropertyOf<Object, &Object::Rotation, &Object::SetRotation> ROTATION("rotation");
const PropertyOf<Object, &Object::Scale, SetScaleOf> SCALE("scale");
const PropertyOf<Object, &Object::IsActiveSelf, &Object::SetActive> ACTIVE("active");
}

Property::Property(std::string_view name)
{
    Registered()[name].push_back(this);
}

BoundProperty::BoundProperty(Object& object, const Property& property) : _property(&property)
{
    const Property::Holder holder = property.Find(object);
    _life = holder.life;
    _target = holder.target;
}

BoundProperty::BoundProperty(Object& object, std::string_view name)
{
    const auto found = Registered().find(name);
    if (found == Registered().end())
        return;
    for (const Property* property : found->second)
    {
        *this = BoundProperty(object, *property);
        if (*this)
            return;
    }
}
}
