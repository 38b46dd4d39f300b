/*
 * Lets a value on an object be read and written by name, as up to four floats. Static property
 * objects enter themselves in a map while they are constructed. Binding asks those of the wanted
 * name, one after another, whether the object has them, and falls back to float, int and bool
 * fields of its behaviours. The binding keeps the holder, a raw address and the accessor together,
 * because only that accessor knows which type to cast the address back to.
 */
#include "platform/motion/Property.h"

#include "platform/scene/template/ClassInfo.h"
#include "platform/scene/template/Fields.h"

#include <unordered_map>
#include <vector>

namespace platform
{
namespace
{
// Several classes may offer a property of one name.
std::unordered_map<std::string_view, std::vector<const Property*>>& Registered()
{
    // Made at the first call, so a property in another source file can register before this file's
    // own statics exist.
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
    // The whole position is read first so that the other axes survive: setting y to 5 at (1, 2, 3)
    // writes (1, 5, 3).
    Values position = ToValues(object.Position());
    position[Axis] = value;
    object.SetPosition(FromValues<Vec3>(position));
}

// The place in the plane. Setting it keeps the depth.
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

template <class T>
class FieldAccessor final : public Accessor
{
    Values Read(const void* target) const override
    {
        return ToValues(static_cast<float>(*static_cast<const T*>(target)));
    }
    // An int loses its fraction, so 2.9 is stored as 2, and a bool is true from 0.5 on.
    void Write(void* target, const Values& values) const override
    {
        *static_cast<T*>(target) = FromValues<T>(values);
    }
};

const FieldAccessor<float> FLOAT_FIELD;
const FieldAccessor<int> INT_FIELD;
const FieldAccessor<bool> BOOL_FIELD;

const PropertyOf<Object, PlaneOf, SetPlane> POSITION("position");
// These have the depth, in the parent and in the world.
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
    // The map keeps this address and a view of the name, so both must outlive the lookups. Statics
    // named by literals do.
    Registered()[name].push_back(this);
}

BoundProperty::BoundProperty(Object& object, std::string_view name)
{
    const auto found = Registered().find(name);
    if (found != Registered().end())
    {
        for (const Property* property : found->second)
        {
            const Property::Holder holder = property->Find(object);
            if (holder.life)
            {
                *this = BoundProperty(holder.life, holder.target, property);
                return;
            }
        }
    }
    *this = ToField(object, name);
}

BoundProperty BoundProperty::ToField(Object& object, std::string_view name)
{
    for (Behaviour* behaviour : object.Behaviours())
    {
        for (const Field& field : ClassInfo::Of(typeid(*behaviour)).Members())
        {
            if (field.name != name || field.IsMethod())
                continue;
            // The cast to void* gives the start of the complete object, whose class typeid named
            // above. The Behaviour part may lie elsewhere in it.
            void* target = field.In(dynamic_cast<void*>(behaviour));
            if (field.member->type == &TypeOf<float>::VALUE)
                return {behaviour, target, &FLOAT_FIELD};
            if (field.member->type == &TypeOf<int>::VALUE)
                return {behaviour, target, &INT_FIELD};
            // A field of another type is passed over, and a later behaviour may still have a
            // fitting one.
            if (field.member->type == &TypeOf<bool>::VALUE)
                return {behaviour, target, &BOOL_FIELD};
        }
    }
    return {};
}
}
