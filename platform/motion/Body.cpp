/*
 * Keeps a Box2D body and its object in step, in both directions. The body exists from OnEnabled to
 * OnDisabled; in between, FollowObject carries the object's place and scale to it, and MoveObject
 * carries back what the solver did. MoveObject notes the version of the place it has set, so the
 * next FollowObject doesn't take that for a move from outside.
 */
#include "platform/motion/Body.h"

#include "platform/motion/Physics.h"
#include "platform/scene/World.h"
#include "platform/scene/template/Fields.h"

#include <cmath>
#include <numbers>

namespace platform
{
FIELDS(Body, kind, radius, size, center, density, friction, bounce, damping, gravity, turns)

namespace
{
constexpr float DEGREES = 180 / std::numbers::pi_v<float>;
}

Body::Body() = default;
Body::~Body() = default;

void Body::OnEnabled()
{
    b2BodyDef definition;
    definition.type = kind == BodyKind::FIXED ? b2_staticBody : b2_dynamicBody;
    definition.linearDamping = damping;
    definition.gravityScale = gravity;
    definition.fixedRotation = !turns;
    // Without this, Box2D checks fast dynamic bodies continuously only against those that don't
    // move, not against each other.
    definition.bullet = true;
    definition.enabled = !_frozen;
    definition.userData.pointer = reinterpret_cast<uintptr_t>(this);
    b2World& solver = World::Current().System<Physics>().Solver();
    solver.SetContinuousPhysics(true); // Never passes through another, however fast.
    _body = solver.CreateBody(&definition);
    // Forgets what an earlier body was given, so that FollowObject takes place and scale as new
    // and builds the shape.
    _scale = {};
    _placeVersion = 0;
    FollowObject();
}

void Body::OnDisabled()
{
    World::Current().System<Physics>().Solver().DestroyBody(_body);
    _body = nullptr;
}

// Changes the shape in place, so that a touch goes on while the object grows.
void Body::Shape()
{
    // The sign of the scale counts here but not in the sizes: at scale -2, a centre at x 10 goes
    // to -20, while a radius of 50 becomes 100.
    const b2Vec2 middle = Physics::ToSolver(center * _scale);
    b2CircleShape circle;
    circle.m_radius = radius * std::abs(_scale.x) / Physics::UNITS;
    circle.m_p = middle;
    b2PolygonShape box;
    const b2Vec2 half = Physics::ToSolver({size.x * std::abs(_scale.x) / 2, size.y * std::abs(_scale.y) / 2});
    // SetAsBox takes half the sides. The lower limit keeps a box that is scaled to nothing from
    // becoming a shape without area.
    box.SetAsBox(std::max(half.x, b2_linearSlop), std::max(half.y, b2_linearSlop), middle, 0);

    if (b2Fixture* fixture = _body->GetFixtureList())
    {
        // The casts need the kind of shape that the fixture was made with, so radius must not
        // change between 0 and more while the body exists.
        if (radius > 0)
            *static_cast<b2CircleShape*>(fixture->GetShape()) = circle;
        else
            *static_cast<b2PolygonShape*>(fixture->GetShape()) = box;
        // Box2D doesn't notice a shape that is changed through its pointer; mass and inertia have
        // to be asked for.
        _body->ResetMassData();
        _body->SetAwake(true);
        return;
    }
    b2FixtureDef definition;
    definition.shape = radius > 0 ? static_cast<const b2Shape*>(&circle) : &box;
    definition.density = density;
    definition.friction = friction;
    definition.restitution = bounce;
    _body->CreateFixture(&definition);
}

void Body::FollowObject()
{
    const Object& object = GetObject();
    if (object.PlaceVersion() == _placeVersion)
        return;
    _placeVersion = object.PlaceVersion();
    const Affine& place = object.World();
    if (place.Scale() != _scale)
    {
        _scale = place.Scale();
        Shape();
    }
    _angle = place.Degrees();
    _body->SetTransform(Physics::ToSolver(place.origin), _angle / DEGREES);
    // SetTransform leaves a sleeping body asleep, and it would hang where its support has gone.
    _body->SetAwake(true);
}

void Body::MoveObject()
{
    if (kind != BodyKind::DYNAMIC || _frozen || !_body->IsAwake())
        return;
    Object& object = GetObject();
    const Vec2 place = Physics::FromSolver(_body->GetPosition());
    object.SetWorldPosition({place.x, place.y, object.WorldPosition().z});
    const float angle = _body->GetAngle() * DEGREES;
    // Adds only the turn since last time, as the object's rotation is its own and the body's angle
    // is the world's. From 30 to 35 in the world, a rotation of 10 becomes 15.
    object.SetRotation(object.Rotation() + angle - _angle);
    _angle = angle;
    object.World(); // Changes of the place count from here on.
    _placeVersion = object.PlaceVersion();
}

void Body::SetFrozen(bool frozen)
{
    // Kept even without a body; OnEnabled then creates it disabled.
    _frozen = frozen;
    if (!_body)
        return;
    _body->SetEnabled(!frozen);
    // All take simple steps until another body appears. In continuous ones, those that have grown into each
    // other meanwhile would leap apart or get stuck.
    World::Current().System<Physics>().Solver().SetContinuousPhysics(false);
}
}
