#pragma once

#include "puzzle/hud/IGBaseUI.h"

namespace game
{
// A bubble with the coins of the bonus time.
class IGClearCoinUI final : public IGBaseUI
{
public:
    static constexpr IGBaseUIAttribute ATTRIBUTE{"Prefab/InGame/UI/IGClearCoinUI"};

    // ---- Given by the interface, not used by the game
    void Refresh() { SetText("0"); }
    void SetText(std::string text);

private:
    platform::Ref<platform::Label> _txtCount;
};
}
