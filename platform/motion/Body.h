#pragma once

#include "platform/data/NamedEnum.h"
#include "platform/scene/Behaviour.h"
#include "platform/scene/Vec.h"
#include "platform/time/Subject.h"

class b2Body;

namespace platform
{
class Body;

NAMED_ENUM(BodyKind, uint8_t,
           DYNAMIC, // Falls and is pushed.
           FIXED);

struct Collision
{
    Body& other;
};

// A solid circle or box. While its object is active it takes part in the world's physics, in the
// size that the object's scale gives it at the moment. Who moves the object moves the body.
class Body final : public Behaviour
{
public:
    // ---- Set in templates, or before the object appears
    BodyKind kind = BodyKind::DYNAMIC;
    float radius = 0; // The radius of a circle. At 0 it is a box.
    Vec2 size{100, 100};
    Vec2 center; // The middle of the shape, from the object's place.
    float density = 1;
    float friction = 0.4f;
    float bounce = 0;
    float damping = 0; // How fast it loses speed by itself.
    float gravity = 1; // A share of the world's.
    bool turns = true;

    Body();
    ~Body() override;

    // A frozen body stays where it is, and others pass through it.
    void SetFrozen(bool frozen);
    bool IsFrozen() const { return _frozen; }

    // Tells of each touch that begins, after the step in which it did.
    const Stream<Collision>& Collisions() const { return _collisions; }

    void OnEnabled() override;
    void OnDisabled() override;

private:
    friend class Physics;

    void Shape();
    void FollowObject();
    void MoveObject();

    b2Body* _body = nullptr;
    float _angle = 0; // The object's angle in the world, as last seen.
    Vec2 _scale;
    uint32_t _placeVersion = 0;
    bool _frozen = false;
    Subject<Collision> _collisions;
};
}
