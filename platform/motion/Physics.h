#pragma once

#include "platform/scene/FrameSystem.h"
#include "platform/scene/Vec.h"

#include <box2d/box2d.h>

#include <utility>
#include <vector>

namespace platform
{
class Body;

// Steps all bodies, 60 times a second of game time, before the frame callbacks.
class Physics final : public FrameSystem, private b2ContactListener
{
public:
    static constexpr FramePhase PHASE = FramePhase::TASKS;
    static constexpr float UNITS = 100; // The units in one of the solver's metres.

    Physics();

    b2World& Solver() { return _world; }
    void Run() override;

    static b2Vec2 ToSolver(Vec2 v) { return {v.x / UNITS, v.y / UNITS}; }
    static Vec2 FromSolver(b2Vec2 v) { return {v.x * UNITS, v.y * UNITS}; }

private:
    void BeginContact(b2Contact* contact) override;
    void Report();
    template <class Call>
    void ForEachBody(Call call);

    b2World _world{{0, -9.81f}};
    float _rest = 0; // The time not yet stepped.
    std::vector<std::pair<Body*, Body*>> _begun;
};
}
