/*
 * Joins set-up and release with the lobby hooks, all empty until overridden.
 */
#pragma once

#include "framework/core/controllers/IControllable.h"
#include "framework/core/controllers/ILobbyUpdatable.h"
#include "platform/scene/Guard.h"

namespace game
{
// The base of the app's controllers.
class BaseController : public IControllable, public ILobbyUpdatable
{
public:
    // typeid looks at the object's run-time class, so a subclass reports its own name.
    virtual std::string ControllerId() const { return platform::ClassName(typeid(*this)); }
};
}
