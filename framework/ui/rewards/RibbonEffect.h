#pragma once

#include "framework/core/behaviours/QELBehaviour.h"
#include "platform/data/NamedEnum.h"
#include "platform/motion/Skeleton.h"
#include "platform/ui/UiRect.h"

namespace game
{
// A title ribbon that unrolls. The text goes with its bone "text".
class RibbonEffect final : public QELBehaviour
{
public:
    // Named like the skeleton's skins.
    NAMED_MEMBER_ENUM(RibbonShoadwSkinType, int, Normal, Hard, SuperHard, blue);

    // Has to come before its first frame.
    void SetData(platform::UiRect* text, RibbonShoadwSkinType skinType, float textGapY);

    void OnFirstFrame() override;
    void OnLateFrame() override;

private:
    platform::Ref<platform::Skeleton> ANI_Ribbon;
    RibbonShoadwSkinType _skinType = RibbonShoadwSkinType::blue;
    platform::OptionalRef<platform::UiRect> RTS_Text;
    float _textGapY = -8;
    bool isEvent = false; // Waves when it has unrolled.
};
}
