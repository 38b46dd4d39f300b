/*
 * Destroys the application's former controller before storing its own object, as the reverse order
 * would destroy the new one. Each frame it forwards a back key press, provided that a context and
 * a handler exist.
 */
#include "app/startup/BackKeyController.h"

#include "app/startup/Context.h"
#include "platform/input/Input.h"
#include "platform/scene/Object.h"

namespace game
{
using platform::Input;

void QelApplication::BackKeyController::OnCreated()
{
    Instance().DestroyBackKeyController();
    Instance()._backKeyController = &GetObject();
}

void QelApplication::BackKeyController::OnFrame()
{
    const auto context = Instance().GetContext();
    if (context && context->OnClickBackKey && Input::WasPressed(platform::Key::BACK))
        context->OnClickBackKey();
}
}
