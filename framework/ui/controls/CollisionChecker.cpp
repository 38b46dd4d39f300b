/*
 * Gives its object a body and passes that body's collisions on to a stream, as far as CheckType
 * lets them through.
 */
#include "framework/ui/controls/CollisionChecker.h"

#include "platform/device/Log.h"
#include "platform/scene/template/Fields.h"

namespace game
{
using platform::Collision;

FIELDS(CollisionChecker, ColliderName, CheckType)

void CollisionChecker::OnCreated()
{
    AddComponent<platform::Body>().Collisions().Subscribe(*this, [this](const Collision& collision)
                                                          { OnCollision(collision); });
}

void CollisionChecker::OnCollision(const Collision& collision)
{
    if (CheckType == ECheckType::Ignore || (CheckType == ECheckType::Once && IsCollided))
        return;
    platform::Log::Warning("[CollisionChecker] " + ColliderName + " has collided");
    // Set before sending, so a subscriber can call Reset in its handler and the next collision
    // counts again.
    IsCollided = true;
    _CollideStream.Send(collision);
}
}
