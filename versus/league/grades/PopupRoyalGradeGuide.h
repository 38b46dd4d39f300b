#pragma once

#include "framework/ui/popups/QelPopup.h"

#include <vector>

namespace game
{
// Which league points bring which badge.
class PopupRoyalGradeGuide final : public QelPopup
{
public:
    void PrevOpen() override;

private:
    void Init();

    std::vector<platform::Ref<platform::Object>> OBJ_Grade; // Five colours of medals, then the wings.
};
}
