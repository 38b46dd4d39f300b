#pragma once

#include "framework/ui/popups/QelPopup.h"

namespace game
{
// Stands between the stage button and the stage. It answers "exit", "itemEquippedData" and "winData".
class PopupGameStart final : public QelPopup
{
public:
    void StartGame()
    {
        SetParam("exit", false);
        Close();
    }
};
}
