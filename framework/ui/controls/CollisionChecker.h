#pragma once

#include "framework/core/behaviours/QELBehaviour.h"
#include "platform/data/NamedEnum.h"
#include "platform/motion/Body.h"

#include <string>

namespace game
{
// Reports what the body on its object bumps into: each time, or only the first time until Reset.
class CollisionChecker final : public QELBehaviour
{
public:
    NAMED_MEMBER_ENUM(ECheckType, int, Ignore, Once, All);

    std::string ColliderName = "Collider";
    ECheckType CheckType = ECheckType::Once;
    bool IsCollided = false;

    const platform::Stream<platform::Collision>& CollideStream() const { return _CollideStream; }
    void Reset() { IsCollided = false; }

    void OnCreated() override;

private:
    void OnCollision(const platform::Collision& collision);

    platform::Subject<platform::Collision> _CollideStream;
};
}
