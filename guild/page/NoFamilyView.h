#pragma once

#include "framework/core/behaviours/QelUI.h"

namespace platform
{
class UiRect;
}

namespace game
{
// The eaves over the tabs of a player without a guild.
class NoFamilyView final : public QelUI
{
public:
    void OnFirstFrame() override;

private:
    platform::Ref<platform::UiRect> BG;
};
}
