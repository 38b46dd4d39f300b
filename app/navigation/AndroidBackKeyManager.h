#pragma once

#include "framework/core/behaviours/QELBehaviour.h"

namespace game
{
// The one place that turns the phone's back key into an action. Whoever wants the key for himself
// switches this off meanwhile.
class AndroidBackKeyManager final : public QELBehaviour
{
public:
    // It is made when first asked for. None once it has been destroyed.
    static AndroidBackKeyManager* it();
    void Initialize() {}
    static void Switch(bool isOn);

    void ShowExitPopup();      // Asks whether to quit the app.
    void ShowExitRoyalPopup(); // Asks whether to leave the versus game.

    void OnFrame() override;

private:
    bool HandleInScene();
    bool HandleInLobby();
};
}
