#pragma once

#include "framework/core/controllers/BaseController.h"
#include "framework/core/controllers/IFocusUpdatable.h"
#include "framework/core/controllers/IInGamePlayable.h"

namespace game
{
// Tells the cross-promotion what the player does. There is nothing to promote.
class XPromoController final : public BaseController, public IFocusUpdatable, public IInGamePlayable
{
public:
    void Init() override {}
    void Release() override {}
    void OnReadyToEnterLobby() override {}
    void OnEnterLobby() override {}
    void OnLeaveLobby() override {}
    void OnEnterFocus(float inElapsedTime) override {}
    void OnLeaveFocus() override {}
    void OnStartGame() override {}
    void OnFailedGame() override {}
    void OnClearedGame(bool isFirstClear) override {}
    void OnFinishGame() override {}
};
}
