#pragma once

#include "framework/core/behaviours/QELBehaviour.h"

namespace game
{
// The one place that turns the phone's back key into an action. Whoever wants the key for himself
// switches this off meanwhile.
class AndroidBackKeyManager final : public QELBehaviour
{
public:
    // Made when first asked for; none once it has been destroyed.
    static AndroidBackKeyManager* it();
    void Initialize() {}
    static void Switch(bool isOn);

    void ShowExitPopup();      // asks whether to quit the app
    void ShowExitRoyalPopup(); // asks whether to leave the versus game

    void OnFrame() override;

private:
    bool HandleInScene();
    bool HandleInLobby();
};
}
