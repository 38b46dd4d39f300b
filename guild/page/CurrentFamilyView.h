#pragma once

#include "framework/core/behaviours/QelUI.h"
#include "platform/scene/Vec.h"

namespace platform
{
class Button;
class Label;
class Picture;
class UiRect;
}

namespace game
{
// The eaves over a member's tabs: his guild, who is there, and his contribution points.
class CurrentFamilyView final : public QelUI
{
public:
    void SetFamilyView(bool inEnable);
    platform::Vec2 cpPos() const; // Where points fly to, in the world.

    void OnFirstFrame() override;

private:
    void OnUpdateOnlineMember();
    void OnClickInfo();

    platform::Ref<platform::Object> CNV_Family;
    platform::Ref<platform::Label> TXT_FamilyName;
    platform::Ref<platform::Picture> IMG_FamilyIcon;
    platform::Ref<platform::Label> TXT_MemberCnt; // "3/12" members are online.
    platform::Ref<platform::Label> TXT_CP;
    platform::Ref<platform::Button> BTN_FamInfo;
    platform::Ref<platform::UiRect> BG;

    int _online = 1;
};
}
