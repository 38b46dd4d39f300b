#pragma once

#include "framework/core/controllers/BaseController.h"

namespace game
{
// The boost that the player has drawn for his next game against others. He has none.
class RoyalBoostController final : public BaseController
{
public:
    void Init() override {}
    void Release() override {}
    void OnReadyToEnterLobby() override {}
    void OnEnterLobby() override {}
    void OnLeaveLobby() override {}
};
}
