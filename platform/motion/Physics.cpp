/*
 * Runs the physics world in fixed steps. Run saves up frame time, calls FollowObject on each body
 * before the steps and MoveObject after them. BeginContact collects touches meanwhile, and Report
 * sends them at the end.
 */
#include "platform/motion/Physics.h"

#include "platform/motion/Body.h"
#include "platform/time/Time.h"

namespace platform
{
namespace
{
constexpr float STEP = 1 / 60.f;
constexpr float STEP_ROUNDING = 1e-4f;

Body& BodyOf(b2Body& body)
{
    // This holds only if each body of the world carries the address of its Body as user data.
    return *reinterpret_cast<Body*>(body.GetUserData().pointer);
}
}

Physics::Physics()
{
    _world.SetContactListener(this);
}

template <class Call>
void Physics::ForEachBody(Call call)
{
    for (b2Body* body = _world.GetBodyList(); body; body = body->GetNext())
        call(BodyOf(*body));
}

void Physics::Run()
{
    _rest += Time::Delta();
    if (_rest + STEP_ROUNDING < STEP)
        return;
    ForEachBody([](Body& body) { body.FollowObject(); });
    // A frame of 0.04 s makes two steps and leaves about 0.0067 s for later.
    for (; _rest + STEP_ROUNDING >= STEP; _rest -= STEP)
        _world.Step(STEP, 8, 3);
    ForEachBody([](Body& body) { body.MoveObject(); });
    Report();
}

void Physics::BeginContact(b2Contact* contact)
{
    _begun.emplace_back(&BodyOf(*contact->GetFixtureA()->GetBody()),
                        &BodyOf(*contact->GetFixtureB()->GetBody()));
}

// The solver is locked while it steps, and whoever hears of a touch may end a body.
void Physics::Report()
{
    for (size_t i = 0; i < _begun.size(); ++i)
    {
        const auto [a, b] = _begun[i];
        if (a->IsAlive() && b->IsAlive())
            a->_collisions.Send({*b});
        // Asked again, since the first call may have ended either body.
        if (a->IsAlive() && b->IsAlive())
            b->_collisions.Send({*a});
    }
    _begun.clear();
}
}
