#include "standin/phone/PhoneScreen.h"

#include "app/navigation/AndroidBackKeyManager.h"
#include "platform/input/Input.h"

namespace standin
{
void PhoneScreen::OnCreated()
{
    game::AndroidBackKeyManager::Switch(false);
}

// Late, so that the game doesn't get the same press.
void PhoneScreen::OnLateFrame()
{
    if (platform::Input::WasPressed(platform::Key::BACK))
        OnBack();
}

void PhoneScreen::OnDestroyed()
{
    game::AndroidBackKeyManager::Switch(true);
}
}
