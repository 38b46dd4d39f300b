#include "standin/phone/PhoneScreen.h"

#include "app/navigation/AndroidBackKeyManager.h"
#include "platform/input/Input.h"

namespace standin
{
void PhoneScreen::OnCreated()
{
    game::AndroidBackKeyManager::Switch(false);
}

// The screen closes late in a frame. Earlier, the game would hear the same press.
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
